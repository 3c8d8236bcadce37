import { computed, inject, Service } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { AccountService } from '@core/account/account.service';
import { isClientTheSelectedParticipant } from '@domains/jobs/greeting';
import { type ConversationToShareJob, JobsService, type PrivateJob } from '@domains/jobs/jobs.service';
import { injectReloadLuggage } from '@core/session';

interface Luggage {
  job: PrivateJob;
  conversation: ConversationToShareJob | null;
}

/** The private job that a client reviews: what one page changes, the others show at once. */
@Service()
export class PrivateJobService {
  private readonly jobsService = inject(JobsService);
  private readonly accountService = inject(AccountService);
  private readonly router = inject(Router);
  private readonly held = toSignal(this.jobsService.getPrivateJobsObject());

  readonly job = computed<PrivateJob>(() => this.held() ?? {});
  /** Of the worker to whom it goes. */
  readonly conversation = computed(
    () => this.jobsService.conversationOfPrivateJob() ?? this.jobsService.conversationToShareJob,
  );
  readonly workersFirstName = computed(() => this.conversation()?.name.split(' ')[0] ?? '');
  readonly isClientTheSelectedParticipant = computed(() =>
    isClientTheSelectedParticipant(this.accountService.user, this.job().participant),
  );

  /** What the page in sight would save if it were left now. */
  saveOpenPage?: () => void;

  constructor() {
    const luggage = injectReloadLuggage('privateJob', () => this.pack());
    if (luggage) this.jobsService.updatePrivateJobsObject(luggage.job, luggage.conversation);
  }

  change(changes: PrivateJob): void {
    this.jobsService.updatePrivateJobsObject({ ...this.job(), ...changes });
  }

  private pack(): Luggage | undefined {
    if (!this.router.url.startsWith('/private-jobs/create/')) return undefined;
    this.saveOpenPage?.();
    return { job: this.job(), conversation: this.conversation() };
  }
}
