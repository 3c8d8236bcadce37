import { Component, computed, input, linkedSignal, output } from '@angular/core';
import { dateText, type DateValue, now, onDevice } from '@core/dates';
import { type DayCell, getWeekDays } from '@domains/scheduling/week-days';

/** A week of days to choose from, with what the host shows of the chosen one under it. */
@Component({
  selector: 'app-event-calendar',
  templateUrl: './event-calendar.component.html',
  styleUrl: './event-calendar.component.scss',
})
export class EventCalendarComponent {
  /** The chosen day, whose week is shown; today without one. */
  readonly inputDate = input<DateValue>();
  /** What takes place on each day, by its two-digit day of the month. */
  readonly eventCounts = input<Partial<Record<string, unknown[]>>>();
  readonly selectedDay = output<DayCell>();

  /** What is no date leaves the week standing. */
  private readonly date = linkedSignal<DateValue, DateValue>({
    source: this.inputDate,
    computation: (date, previous) => (onDevice(date).isValid ? date : (previous?.value ?? now().toJSDate())),
  });
  private readonly cells = computed(() =>
    getWeekDays(this.date()).map(cell => ({ ...cell, ariaLabel: dateText(cell.dateString, 'weekDaySpoken') })),
  );
  protected readonly daysOfWeek = computed(() => {
    const counts = this.eventCounts();
    return this.cells().map(cell => {
      const eventsCount = counts?.[cell.date]?.length ?? 0;
      const events = counts ? `${eventsCount || 'No'} events, ` : '';
      return { ...cell, eventsCount, ariaLabel: events + cell.ariaLabel };
    });
  });

  protected choose(cell: DayCell): void {
    this.date.set(cell.dateString);
    this.selectedDay.emit({ ...cell, isActive: true });
  }
}
