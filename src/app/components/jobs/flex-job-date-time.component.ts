import { Component, computed, input } from '@angular/core';
import { dateText, daysFromToday, onDevice } from '@core/dates';
import { IonIcon } from '@shared/icons/icon.component';

interface TimedJob {
  timestamps?: { startTime?: string | null; endTime?: string | null } | null;
}

const nearDays: Record<string, string> = { '-1': 'Yesterday, ', '0': 'Today, ', '1': 'Tomorrow, ' };

/** When a Last Minute job takes place: the day and its hours, or both ends when it lasts into the next day. */
@Component({
  selector: 'app-flex-job-date-time',
  imports: [IonIcon],
  template: `
    @let text = texts();
    <div class="fact">
      <ion-icon name="zv-calendar-line" aria-hidden="true" />
      @if (text.day) {
        <span>{{ text.day }}</span>
      } @else {
        <span
          >Start time: <span class="end">{{ text.start }}</span><br />End time:
          <span class="end">{{ text.end }}</span></span
        >
      }
    </div>
    @if (text.day) {
      <div class="fact"><ion-icon name="zv-clock-line" aria-hidden="true" />{{ text.start }} - {{ text.end }}</div>
    }
  `,
  // A date moves to the next line as a whole.
  styles: '.end { display: inline-block; }',
})
export class FlexJobDateTimeComponent {
  readonly job = input.required<TimedJob>();

  protected readonly texts = computed(() => {
    const { startTime, endTime } = this.job().timestamps ?? {};
    const [start, end] = [onDevice(startTime), onDevice(endTime)];
    const isOneDay = start.hasSame(end, 'day');
    const format = isOneDay ? 'time' : 'lastMinuteOvernight';
    return {
      day: isOneDay ? (nearDays[daysFromToday(start)] ?? '') + dateText(start, 'lastMinute') : '',
      start: dateText(start, format),
      end: dateText(end, format),
    };
  });
}
