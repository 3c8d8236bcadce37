import { inject, Service } from '@angular/core';
import { JobsService } from '../jobs/jobs.service';
import { StorageService } from '@core/storage/storage.service';

const key = 'flex_enabled';

/** Whether the signed-in worker is there for Last Minute jobs. */
@Service()
export class LastMinuteAvailabilityService {
  private readonly jobsService = inject(JobsService);
  private readonly storage = inject(StorageService);

  /** What was last set on this device counts before what the account says. Without an account nobody knows. */
  async read(user: { flexEnabledAt?: string | null } | null): Promise<boolean> {
    await this.storage.ready();
    const stored = await this.storage.get<boolean>(key);
    if (stored !== null || !user) return !!stored;
    await this.storage.set(key, !!user.flexEnabledAt);
    return !!user.flexEnabledAt;
  }

  /** Gives what holds from now on, since the back end may refuse; nothing when the request was ended. */
  async change(value: boolean): Promise<boolean | undefined> {
    const answer = await this.jobsService.setUserAvailability(value);
    if (!answer) return undefined;
    const isAvailable = value && answer.response === true;
    await this.storage.set(key, isAvailable);
    return isAvailable;
  }
}
