import { inject, Service } from '@angular/core';
import type { PostedJobStatusAction } from '@core/api/schema.generated';
import { OverlaysService } from '@core/overlays/overlays.service';
import { question } from '@core/overlays/plain-alerts';
import { actionFailed } from '@core/overlays/texts';
import { SingleFlight } from '@core/util/single-flight';
import { JobsService } from './jobs.service';

export type Closing = 'filled' | 'cancelled';
type Job = Parameters<JobsService['updatePostedJobStatus']>[0];
type Change = Parameters<JobsService['updatePostedJobStatus']>[1];

const actions: Record<Closing, PostedJobStatusAction> = { filled: 'fulfil', cancelled: 'cancel' };

/** Ends a client's job, once they are sure. Each gives whether the job has changed. */
@Service()
export class CloseJobService {
  private readonly jobsService = inject(JobsService);
  private readonly overlays = inject(OverlaysService);
  private readonly closing = new SingleFlight<boolean>();
  /** The page offers it as soon as the job is closed, while the word about that is still on the screen. */
  private readonly archiving = new SingleFlight<boolean>();

  markAsFilledOrCancelJob(job: Job, closing: Closing): Promise<boolean> {
    return this.closing.run(async () => {
      const message = `The job will be marked as ${closing}. You will no longer receive new enquiries.`;
      if (!(await this.isSure(message, closing === 'filled' ? 'Cancel' : 'Don’t cancel'))) return false;
      const reason = await this.askForReason(closing);
      return !!reason && this.change(job, { action: actions[closing], reason });
    });
  }

  archive(job: Job): Promise<boolean> {
    return this.archiving.run(
      async () =>
        (await this.isSure('Job will be marked as archived', 'Cancel')) && this.change(job, { action: 'archive' }),
    );
  }

  private async isSure(message: string, no: string): Promise<boolean> {
    const alert = await this.overlays.alert({
      ...question(message, () => undefined),
      buttons: [
        { text: no, role: 'cancel' },
        { text: 'Ok', role: 'confirm' },
      ],
    });
    return (await alert.closed).role === 'confirm';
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

  private async change(job: Job, change: Change): Promise<boolean> {
    try {
      return !!(await this.overlays.busy('Loading...', () => this.jobsService.updatePostedJobStatus(job, change)));
    } catch (failure) {
      await this.overlays.tellFailure(failure, actionFailed);
      return false;
    }
  }
}
