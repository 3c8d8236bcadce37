import { Component, computed, inject, input } from '@angular/core';
import { type DateFormat, dateText, fromTwentyFourHours } from '@core/dates';
import type { JobSessionTimeSlots } from '@domains/jobs/job-sessions';
import { JobsService } from '@domains/jobs/jobs.service';
import { WeekListComponent } from '@shared/week-times/week-list.component';

/** The week of a job, with the times at which it wants support. */
@Component({
  selector: 'app-job-session-time-slots',
  imports: [WeekListComponent],
  template: `
    @if (headingText()) {
      <p>{{ headingText() }}</p>
    }
    <app-week-list offLabel="no support on" [days]="days()" />
  `,
  styles: `
    p {
      margin: 0 0 0.25rem;
    }
  `,
})
export class JobSessionTimeSlotsComponent {
  private readonly weekDays = inject(JobsService).weekDaysOptions;

  readonly headingText = input<string>();
  readonly jobSessionTimeSlots = input<JobSessionTimeSlots>();
  readonly timeFormat = input<DateFormat>('weeklySlot');

  protected readonly days = computed(() =>
    this.weekDays.map(({ day, shortDay }) => {
      const sessions = this.jobSessionTimeSlots()?.[day];
      const clock = (time?: string | null) => dateText(fromTwentyFourHours(time), this.timeFormat());
      const times = (sessions ?? []).map(({ period }) => [clock(period?.startTime), clock(period?.endTime)] as const);
      return { name: shortDay, isOn: !!sessions, times };
    }),
  );
}
