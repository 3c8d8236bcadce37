import { Component, computed, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { asWritten, now } from '@core/dates';
import { days, eachMonthOptions, weekOptions } from '@domains/scheduling/session-choices';
import { ordinal } from '@domains/scheduling/session-summary';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { InputComponent } from '@shared/input/input.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { startWith, switchMap } from 'rxjs';
import { type PlannedTimes, removeRow } from './planned-times';
import { SessionRecurrenceTimesComponent } from './session-recurrence-times.component';

/** The day of each month on which sessions take place, and its times. */
@Component({
  selector: 'app-session-recurrence-monthly-rule',
  imports: [
    InputComponent,
    IonSelect,
    IonSelectOption,
    RadioGroupComponent,
    ReactiveFormsModule,
    SessionRecurrenceTimesComponent,
  ],
  template: `
    @let controls = rules().controls;
    <zelvo-input noBorder label="Which days will it repeat?">
      <zv-radio-group [formControl]="controls.monthOptionSelection" [options]="options()" />
      <p class="warn">Monthly option can't be blank</p>
    </zelvo-input>
    @if (isOnWeekday()) {
      <div class="pair">
        <zelvo-input>
          <ion-select aria-label="Range" placeholder="Select range" [formControl]="controls.monthlyWeekOptions">
            @for (week of weeks; track week.value) {
              <ion-select-option [value]="week.value">{{ week.name }}</ion-select-option>
            }
          </ion-select>
          <p class="warn">Range can't be blank</p>
        </zelvo-input>
        <zelvo-input>
          <ion-select aria-label="Weekday" placeholder="Select Weekday" [formControl]="controls.monthlyDay">
            @for (day of days; track day) {
              <ion-select-option [value]="day">{{ day }}</ion-select-option>
            }
          </ion-select>
          <p class="warn">Week day can't be blank</p>
        </zelvo-input>
      </div>
    }
    <section>
      <h3 class="form-label">What times suit you?</h3>
      <app-session-recurrence-times
        labelHeader="Sessions"
        [times]="controls.times"
        (deleteTime)="removeRow(controls.times, $event)"
      />
    </section>
  `,
  styles: `
    .pair {
      display: flex;
      flex-wrap: wrap;
      column-gap: 0.75rem;
    }
    .pair > zelvo-input {
      --zv-input-margin-top: 0;
      flex: 1 1 9rem;
    }
    h3 {
      margin: 0;
    }
  `,
})
export class SessionRecurrenceMonthlyRuleComponent {
  readonly plan = input.required<PlannedTimes>();

  protected readonly weeks = weekOptions;
  protected readonly days = days;
  protected readonly removeRow = removeRow;
  protected readonly rules = computed(() => this.plan().rules.monthlyRules);
  private readonly value = toSignal(
    toObservable(this.plan).pipe(switchMap(({ form }) => form.valueChanges.pipe(startWith(null)))),
  );
  protected readonly isOnWeekday = computed(() => {
    this.value();
    return this.rules().controls.monthOptionSelection.value === 'each_month_on_the';
  });
  private readonly startDate = computed(() => {
    this.value();
    return this.plan().form.controls.startDate.value;
  });
  /** The first names the day of the month on which the sessions start. */
  protected readonly options = computed(() => {
    const start = this.startDate();
    const [onDate, onWeekday] = eachMonthOptions;
    const day = ordinal((start ? asWritten(start) : now()).day);
    return [{ ...onDate!, name: `${onWeekday!.name} ${day}` }, onWeekday!];
  });
}
