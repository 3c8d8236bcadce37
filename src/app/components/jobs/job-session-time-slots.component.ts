import { Component, computed, inject, input } from '@angular/core';
import { type DateFormat, dateText, fromTwentyFourHours } from '@core/dates';
import type { JobSessionTimeSlots } from '@domains/jobs/job-sessions';
import { JobsService } from '@domains/jobs/jobs.service';
import { IonIcon } from '@shared/icons/icon.component';

/** The week of a job, with the times at which it wants support. */
@Component({
  selector: 'app-job-session-time-slots',
  imports: [IonIcon],
  template: `
    @if (headingText()) {
      <p>{{ headingText() }}</p>
    }
    <ul>
      @for (day of days(); track day.name) {
        <li [class.wanted]="day.isWanted">
          @if (day.isWanted) {
            <ion-icon name="zv-checkmark" color="purple-400" aria-hidden="true" />
          } @else {
            <ion-icon name="zv-close" color="red-500" aria-label="no support on" role="img" />
          }
          <span class="day">{{ day.name }}</span>
          <span class="times">
            @for (time of day.times; track $index) {
              <span>{{ time }}{{ $last ? '' : ',' }}</span>
            }
          </span>
        </li>
      }
    </ul>
  `,
  styles: `
    p {
      margin: 0 0 0.25rem;
    }
    ul {
      margin: 0;
      padding: 0;
      list-style: none;
    }
    li {
      display: flex;
      gap: 0.75rem;
      padding-block: 0.25rem;
      color: var(--zv-grey-400);
    }
    li.wanted {
      color: var(--zv-grey-500);
    }
    .wanted .day {
      font-weight: 700;
    }
    ion-icon {
      flex: none;
      width: 1.25rem;
      height: 1lh;
    }
    .day {
      flex: none;
      min-width: 2.5rem;
    }
    .times {
      display: flex;
      flex-wrap: wrap;
      column-gap: 0.75rem;
    }
    .times span {
      white-space: nowrap;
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
      const times = (sessions ?? []).map(({ period }) => `${clock(period?.startTime)} to ${clock(period?.endTime)}`);
      return { name: shortDay, isWanted: !!sessions, times };
    }),
  );
}
