import { computed, inject, Service, signal } from '@angular/core';
import { Router } from '@angular/router';
import { AccountService } from '@core/account/account.service';
import { forgetAtSignOut, injectReloadLuggage } from '@core/session';
import { isClientTheSelectedParticipant } from '../jobs/greeting';
import { type ConversationToShareJob, firstNameOf, JobSharing } from '../jobs/job-sharing.service';
import type { PrivateJob } from '../jobs/jobs.service';

interface Luggage {
  job: PrivateJob;
  saved: PrivateJob;
  conversation: ConversationToShareJob | null;
}

/** The private job that a client reviews before they share it: what one page changes, the others show at once. */
@Service()
export class PrivateJobService {
  private readonly accountService = inject(AccountService);
  private readonly router = inject(Router);
  private readonly jobSharing = inject(JobSharing);
  private readonly chosenConversation = signal<ConversationToShareJob | null>(null);
  private readonly held = signal<PrivateJob>({});

  readonly job = this.held.asReadonly();
  /** The job as the back end has it. */
  saved: PrivateJob = {};
  /** With the worker to whom it goes. */
  readonly conversation = computed(() => this.chosenConversation() ?? this.jobSharing.conversation());
  readonly workersFirstName = computed(() => firstNameOf(this.conversation()));
  readonly isClientTheSelectedParticipant = computed(() =>
    isClientTheSelectedParticipant(this.accountService.user, this.job().participant),
  );

  constructor() {
    const luggage = injectReloadLuggage('privateJob', () => this.pack());
    if (luggage) {
      this.open(luggage.job, luggage.conversation);
      this.saved = luggage.saved;
    }
    forgetAtSignOut(() => this.open({}, null));
  }

  /** With the conversation from which the client comes. */
  open(job: PrivateJob, conversation: ConversationToShareJob | null): void {
    this.chosenConversation.set(conversation);
    this.held.set(job);
    this.saved = job;
  }

  change(changes: PrivateJob): void {
    this.held.update(job => ({ ...job, ...changes }));
  }

  private pack(): Luggage | undefined {
    if (!this.router.url.startsWith('/private-jobs/create/')) return undefined;
    return { job: this.job(), saved: this.saved, conversation: this.conversation() };
  }
}
