import { Component, inject, input, type OnInit, output } from '@angular/core';
import { FlexJobDateTimeComponent } from '@components/jobs/flex-job-date-time.component';
import type { PostedJob } from '@domains/jobs/jobs.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { EventTrackingEnum } from '@core/services/analytics/event-tracking-enum';
import { AuthService } from '@core/session';
import { SingleFlight } from '@core/util/single-flight';
import { ButtonComponent } from '@shared/button/button.component';
import { IonIcon } from '@shared/icons/icon.component';
import { JobStatusChipsComponent } from '@shared/status-chips/job-status-chips.component';
import { TitleCasePipe } from '@shared/words/title-case.pipe';

/** What a Last Minute job asks for, as its client or a worker reads it. */
@Component({
  selector: 'app-flex-job-summary',
  imports: [ButtonComponent, FlexJobDateTimeComponent, IonIcon, JobStatusChipsComponent, TitleCasePipe],
  templateUrl: './flex-job-summary.component.html',
  styleUrl: './flex-job-summary.component.scss',
})
export class FlexJobSummaryComponent implements OnInit {
  private readonly analytics = inject(AnalyticsService);
  private readonly overlays = inject(OverlaysService);
  private readonly flight = new SingleFlight();
  protected readonly isClient = inject(AuthService).userIs('consumer');

  readonly job = input<PostedJob | null>();
  /** The job may have changed. */
  readonly retrieveJob = output();

  ngOnInit(): void {
    if (this.isClient) return;
    const properties = { job_id: String(this.job()?.id) };
    this.analytics.track(EventTrackingEnum.JOB_VIEWED, properties, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
  }

  protected cancel(job: PostedJob): Promise<void> {
    return this.flight.run(async () => {
      const options = { cssClass: 'fullpage-modal', showBackdrop: true };
      if (job.status?.clientStatus === 'open') {
        const { CancelJobComponent: component } = await import('../cancel/cancel-job.component');
        const modal = await this.overlays.modal({ ...options, component, componentProps: { jobId: job.id } });
        if ((await modal.closed).data) this.retrieveJob.emit();
        return;
      }
      const { CancelBookingComponent: component } = await import('../cancel/cancel-booking.component');
      const userId = job.clientFields?.acceptedMatch?.user?.id;
      const channelUrl = job.workerFields?.conversation?.sendbirdChannelDetail?.channelUrl;
      await this.overlays.modal({ ...options, component, componentProps: { userId, channelUrl } });
    });
  }
}
