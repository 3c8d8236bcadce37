/*
 * Lets a client mark a job as filled, cancel it or archive it. Each path asks for confirmation
 * first; filling and cancelling also need a reason from a modal. Both public methods run through
 * the same SingleFlight and end in one shared step that sends the change, tells of a failure and
 * loads the job again.
 */
import { inject, Service } from '@angular/core';
import type { ShownRecord } from '@core/lists/shown-record';
import { OverlaysService } from '@core/overlays/overlays.service';
import { actionFailed } from '@core/overlays/texts';
import { SingleFlight } from '@core/util/single-flight';
import { JobsService, type PostedJob } from './jobs.service';

export type Closing = 'filled' | 'cancelled';
type Job = ShownRecord<PostedJob>;
type Change = Parameters<JobsService['updatePostedJobStatus']>[1];

/**
 * The two tables chain: "filled" is sent as the action "fulfil", and the job then stands at
 * "fulfilled".
 */
const actions = { filled: 'fulfil', cancelled: 'cancel' } as const;
const statusAfter = { fulfil: 'fulfilled', cancel: 'cancelled', archive: 'archived' } as const;

/** Ends the client's job that a page shows, once they are sure. */
@Service()
export class CloseJobService {
  private readonly jobsService = inject(JobsService);
  private readonly overlays = inject(OverlaysService);
  private readonly flight = new SingleFlight();

  markAsFilledOrCancelJob(job: Job, closing: Closing): Promise<void> {
    return this.flight.run(async () => {
      const message = `The job will be marked as ${closing}. You will no longer receive new enquiries.`;
      // While cancelling a job, a button that reads "Cancel" could be taken for yes, so the
      // refusal gets its own wording.
      if (!(await this.isSure(message, closing === 'filled' ? 'Cancel' : 'Don’t cancel'))) return;
      const reason = await this.askForReason(closing);
      // A modal closed without a reason ends the matter, and the job stays as it was.
      if (reason) await this.change(job, { action: actions[closing], reason });
    });
  }

  archive(job: Job): Promise<void> {
    return this.flight.run(async () => {
      if (await this.isSure('Job will be marked as archived', 'Cancel')) await this.change(job, { action: 'archive' });
    });
  }

  private isSure(message: string, no: string): Promise<boolean> {
    return this.overlays.ask({ header: 'Confirmation', message, no, yes: 'Ok' });
  }

  private async askForReason(action: Closing): Promise<Change['reason']> {
    const { FulfillCancelReasonsModal } = await import('@components/jobs/fulfill-cancel-reasons-modal.component');
    const modal = await this.overlays.modal({
      component: FulfillCancelReasonsModal,
      cssClass: 'fullpage-modal',
      componentProps: { action },
    });
    return (await modal.closed).data;
  }

  /** It may have ended elsewhere: the page shows what has become of it, also after a failure. */
  private async change(job: Job, change: Change): Promise<void> {
    // The job is read when the request is sent, and must have been loaded by then.
    const send = () => this.jobsService.updatePostedJobStatus(job.value()!, change);
    // Compares the job's standing with the status this action leads to; a job without a status
    // counts as not done.
    const isDone = (standing?: PostedJob) => standing?.status?.clientStatus === statusAfter[change.action];
    try {
      await this.overlays.busy('Loading...', () => job.answer(send, isDone));
    } catch (failure) {
      await this.overlays.tellFailure(failure, actionFailed);
    }
    // The catch does not throw again, so a reported failure still gets here.
    await job.load();
  }
}
