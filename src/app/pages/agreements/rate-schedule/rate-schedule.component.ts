import { Component, computed, input } from '@angular/core';
import {
  DAY_OF_WEEK_DESCRIPTIONS,
  describeSchedule,
  type PartOfSchedule,
  TIME_OF_DAY_DESCRIPTIONS,
} from '@domains/agreements/agreement-record';
import { IonIcon } from '@shared/icons/icon.component';

/** The days and times for which a rate is. */
@Component({
  selector: 'app-rate-schedule',
  imports: [IonIcon],
  template: `
    @if (dayOfWeek(); as days) {
      <div class="fact">
        <ion-icon name="zv-calendar-line" aria-hidden="true" />
        <div><span class="screen-reader-only">Days this rate is for</span> {{ days }}</div>
      </div>
    }
    @if (timeOfDay(); as times) {
      <div class="fact">
        <ion-icon name="zv-clock-line" aria-hidden="true" />
        <div><span class="screen-reader-only">Times this rate is for</span> {{ times }}</div>
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
      color: var(--zv-grey-400);
    }
  `,
})
export class RateScheduleComponent {
  readonly rateSchedule = input<PartOfSchedule | null>();

  protected readonly dayOfWeek = computed(() => describeSchedule(DAY_OF_WEEK_DESCRIPTIONS, this.rateSchedule()));
  protected readonly timeOfDay = computed(() => describeSchedule(TIME_OF_DAY_DESCRIPTIONS, this.rateSchedule()));
}
