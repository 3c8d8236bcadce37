import { computed, inject, Service, signal } from '@angular/core';
import { AccountService } from '@core/account/account.service';
import { forgetAtSignOut } from '@core/session';
import { StorageService } from '@core/storage/storage.service';
import { JobsService } from '../jobs/jobs.service';

const key = 'flex_enabled';

/** Whether the signed-in worker is there for Last Minute jobs. Every switch shows this one state. */
@Service()
export class LastMinuteAvailabilityService {
  private readonly accountService = inject(AccountService);
  private readonly jobsService = inject(JobsService);
  private readonly storage = inject(StorageService);
  /** What was last set on this device, null for nothing. */
  private readonly stored = signal<boolean | null | undefined>(undefined);

  /** What was set here counts before what the account says. Undefined until it is known. */
  readonly isAvailable = computed(() => {
    const stored = this.stored();
    const { user } = this.accountService;
    return stored ?? (stored === null && user ? !!user.flexEnabledAt : undefined);
  });

  constructor() {
    forgetAtSignOut(() => this.stored.set(null));
    void this.read();
  }

  /** Rejects when the request fails. The state is then what the back end holds, as far as that can be learnt. */
  async change(value: boolean): Promise<void> {
    try {
      const answer = await this.jobsService.setUserAvailability(value);
      if (answer) await this.keep(value && answer.response === true);
    } catch (failure) {
      const user = await this.accountService.account(true).catch(() => undefined);
      if (user) await this.keep(!!user.flexEnabledAt);
      throw failure;
    }
  }

  private async read(): Promise<void> {
    await this.storage.ready();
    const stored = await this.storage.get<boolean>(key);
    this.stored.update(changed => changed ?? stored);
  }

  private async keep(isAvailable: boolean): Promise<void> {
    this.stored.set(isAvailable);
    await this.storage.set(key, isAvailable);
  }
}
