import { Component, inject } from '@angular/core';
import type { PostedJob } from '@domains/jobs/jobs.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { SingleFlight } from '@core/util/single-flight';
import { ButtonComponent } from '@shared/button/button.component';
import { IonIcon } from '@shared/icons/icon.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { CancellationPolicyComponent } from '../pieces/cancellation-policy.component';
import { HourlyRatePipe } from '../pieces/hourly-rate.pipe';
import { MessageButtonComponent } from '../pieces/message-button.component';
import { FlexJobSummaryComponent } from '../summary/flex-job-summary.component';
import { injectBookedJob } from './booked-job';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';

/** The worker's page of a job for which they are booked. */
@Component({
  selector: 'app-carer-booked-job',
  imports: [
    NotLoadedComponent,
    ButtonComponent,
    CancellationPolicyComponent,
    FlexJobSummaryComponent,
    HourlyRatePipe,
    IonIcon,
    MessageButtonComponent,
    StepFrame,
  ],
  templateUrl: './carer-booked-job.page.html',
  styleUrls: ['../flex-job.scss', './booked-job.scss'],
})
export class CarerBookedJobPage {
  private readonly overlays = inject(OverlaysService);
  private readonly flight = new SingleFlight();
  protected readonly record = injectBookedJob();

  protected readonly channelOf = ({ workerFields }: PostedJob) =>
    workerFields?.conversation?.sendbirdChannelDetail?.channelUrl;

  protected cancelBooking(job: PostedJob): Promise<void> {
    return this.flight.run(async () => {
      const { CancelBookingComponent } = await import('../cancel/cancel-booking.component');
      await this.overlays.modal({
        component: CancelBookingComponent,
        cssClass: 'fullpage-modal',
        showBackdrop: true,
        componentProps: { userId: job.client?.id, channelUrl: this.channelOf(job) },
      });
    });
  }
}
