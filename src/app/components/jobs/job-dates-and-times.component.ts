import { Component, computed, input } from '@angular/core';
import { asWritten, dateText } from '@core/dates';
import type { JobSessionTimeSlots } from '@domains/jobs/job-sessions';
import { isOngoing } from '@domains/jobs/job-words';
import type { PostedJob } from '@domains/jobs/jobs.service';
import { BannerComponent } from '@shared/banner/banner.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { JobSessionTimeSlotsComponent } from './job-session-time-slots.component';
import { JobTotalsComponent } from './job-totals.component';

/** When support is wanted, and how much, as a worker reads it. */
@Component({
  selector: 'app-job-dates-and-times',
  imports: [BannerComponent, HeadingComponent, JobSessionTimeSlotsComponent, JobTotalsComponent],
  template: `
    <zelvo-heading heading="h3" [color]="headingColor()">Dates and times</zelvo-heading>
    <app-job-totals [job]="job()" />
    @if (start() || job().scheduling === 'flexible') {
      <zelvo-banner category="callout" color="lilac-50">
        <div class="content">
          @if (start(); as start) {
            <div>
              Preferred start date: <b>{{ start }}</b>
            </div>
          }
          @if (job().scheduling === 'flexible') {
            <div>Flexible on timing</div>
          }
        </div>
      </zelvo-banner>
    }
    @if (job().jobSessions?.length) {
      <app-job-session-time-slots
        headingText="Preferred days and times:"
        [jobSessionTimeSlots]="jobSessionTimeSlots()"
      />
    }
    @if (job().timingDescription) {
      <p class="white-space-pre-wrap">{{ job().timingDescription }}</p>
    }
  `,
  styles: `
    zelvo-banner {
      margin: 0 0 0.75rem;
      padding-block: 0.625rem;
    }
    /* It moves to the next line as a whole. */
    b {
      display: inline-block;
    }
    app-job-session-time-slots + p {
      margin-top: 0.75rem;
    }
  `,
})
export class JobDatesAndTimesComponent {
  readonly job = input.required<PostedJob>();
  readonly jobSessionTimeSlots = input<JobSessionTimeSlots>({});
  readonly headingColor = input('grey-500');

  protected readonly start = computed(() => {
    const start = this.job().timestamps?.startTime;
    if (!isOngoing(this.job())) return undefined;
    return start ? dateText(asWritten(start), 'jobStart') : 'As soon as possible';
  });
}
