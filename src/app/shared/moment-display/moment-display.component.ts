import { Component, DestroyRef, inject, input, signal } from '@angular/core';
import { calendarText, type DateFormat, type DateValue, fromNow, onDevice } from '@core/dates';

/** A date in words that depend on now: "3 hours ago" or, in calendar style, "Tomorrow, 9:05 AM". */
@Component({ selector: 'moment-display', template: '{{ text() }}' })
export class MomentDisplayComponent {
  readonly date = input<DateValue>();
  readonly fromNow = input(true);
  /** Of days that have no name of their own, in calendar style. */
  readonly dateFormat = input<DateFormat>('date');
  private readonly minutes = signal(0);

  constructor() {
    const timer = setInterval(() => this.minutes.update(count => count + 1), 60_000);
    inject(DestroyRef).onDestroy(() => clearInterval(timer));
  }

  /** Worked out at each redraw, at least every minute. */
  protected text(): string {
    this.minutes();
    const time = onDevice(this.date());
    if (!time.isValid) return '';
    return this.fromNow() ? fromNow(time) : calendarText(time, this.dateFormat());
  }
}
