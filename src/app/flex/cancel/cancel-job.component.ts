import { Component, inject, input } from '@angular/core';
import { ShownRecord } from '@core/lists/shown-record';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { actionFailed } from '@core/overlays/texts';
import { SingleFlight } from '@core/util/single-flight';
import { JobsService } from '@domains/jobs/jobs.service';
import { FlexJobsService } from '../flex-jobs.service';
import { LastMinuteDialogComponent } from '../pieces/last-minute-dialog.component';

/** A client takes a job back for which nobody is booked. */
@Component({
  selector: 'app-cancel-job',
  imports: [LastMinuteDialogComponent],
  template: `
    <app-last-minute-dialog heading="Cancel job?" no="Keep job" yes="Cancel job" (agreed)="cancelJob()">
      <p>It will be deleted and workers who have made offers will be notified.</p>
      <p>There is no penalty for cancelling a job before an offer is accepted.</p>
    </app-last-minute-dialog>
  `,
  styles: ':host { display: contents; }',
})
export class CancelJobComponent {
  private readonly flexJobsService = inject(FlexJobsService);
  private readonly jobsService = inject(JobsService);
  private readonly overlays = inject(OverlaysService);
  private readonly closeModal = injectCloseOwnModal();
  private readonly flight = new SingleFlight();

  readonly jobId = input.required<string>();
  private readonly job = new ShownRecord(() => this.jobsService.getPostedJobDetailsById(this.jobId()));

  /** Whoever opened the dialog loads the job again, also after a failure: it may have changed. */
  protected cancelJob(): Promise<void> {
    return this.flight.run(async () => {
      const send = () => this.flexJobsService.flexJobClientAction({ id: this.jobId(), action: 'cancel' });
      try {
        await this.overlays.busy('Loading...', () =>
          this.job.answer(send, job => job?.status?.clientStatus === 'cancelled'),
        );
        await this.closeModal(true);
      } catch (failure) {
        await this.closeModal(true);
        await this.overlays.tellFailure(failure, actionFailed);
      }
    });
  }
}
