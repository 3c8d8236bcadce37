import { Component, computed, inject, input } from '@angular/core';
import { type AbstractControl, ReactiveFormsModule } from '@angular/forms';
import { dateFormats, dateText, now } from '@core/dates';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { TimezoneUtilityService } from '@domains/scheduling/timezone-utility.service';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { ButtonComponent } from '@shared/button/button.component';
import { CheckboxGroupComponent } from '@shared/checkbox-group/checkbox-group.component';
import { DateComponent } from '@shared/date-fields/date.component';
import { TimeComponent } from '@shared/date-fields/time.component';
import { FieldGroupComponent } from '@shared/field-group/field-group.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import type { SessionForm } from './session-form';

/** When a session takes place and how it repeats. */
@Component({
  selector: 'app-session-fields',
  imports: [
    ButtonComponent,
    CheckboxGroupComponent,
    DateComponent,
    FieldGroupComponent,
    IonSelect,
    IonSelectOption,
    RadioGroupComponent,
    ReactiveFormsModule,
    TimeComponent,
  ],
  templateUrl: './session-fields.component.html',
  styleUrl: './session-fields.component.scss',
})
export class SessionFieldsComponent {
  private readonly schedulingService = inject(SchedulingService);

  readonly form = input.required<SessionForm>();
  /** Not while one session of a series is meant. */
  readonly canRepeat = input(true);
  /** Not for what is to stay a series. */
  readonly canBeOneOff = input(true);
  /** How screen readers call the field for the zone. */
  readonly zoneName = input('Time zone');
  readonly missingRecurrence = input("How often can't be blank");

  protected readonly zones = inject(TimezoneUtilityService).generateTimezoneInfoOptions();
  protected readonly recurrenceTypes = this.schedulingService.recurrenceType;
  protected readonly repeatDays = this.schedulingService.dayGroupData.map(day => ({ ...day }));
  protected readonly weekOptions = this.schedulingService.weekOptions;
  protected readonly days = this.schedulingService.days;
  protected readonly minutes = Array.from({ length: 12 }, (_, index) => index * 5);
  protected readonly timeFormat = dateFormats.sessionTime;
  protected readonly earliest = dateText(now(), 'isoDate');

  protected readonly controls = computed(() => this.form().group.controls);
  protected readonly wrongTimes = computed(() => {
    const { timezone, startDate, startTime, endDate, endTime } = this.controls();
    return [
      wrong(timezone, "Time zone can't be blank"),
      wrong(startDate, "Start date can't be blank"),
      wrong(startTime, "Start time can't be blank", {
        notValidStartTime: 'Start time should be greater than current time',
      }),
      wrong(endDate, "End date can't be blank", { notValidEndDate: 'End date should be greater than start date' }),
      wrong(endTime, "End time can't be blank", { notValidEndTime: 'End time should be greater than start time' }),
    ].filter(text => !!text);
  });
  protected readonly isDayMissing = computed(() => this.form().submitted() && this.form().areDaysMissing());
  protected readonly wrongRepeats = computed(() => {
    const { recurrenceType, monthOptionSelection, monthlyWeekOptions, monthlyDay, endDate } =
      this.controls().recurrence.controls;
    return [
      wrong(recurrenceType, this.missingRecurrence()),
      this.isDayMissing() && 'Please select preferred days.',
      wrong(monthOptionSelection, "Monthly option can't be blank"),
      wrong(monthlyWeekOptions, "Range can't be blank"),
      wrong(monthlyDay, "Week day can't be blank"),
      wrong(endDate, '', { notValidEndDate: 'Repeat until should be greater than End date' }),
    ].filter(text => !!text);
  });

  protected clearRepeatUntil(): void {
    this.controls().recurrence.controls.endDate.setValue(null);
  }
}

/** What is wrong with a field, in the words for that error or else in those for a missing value. */
function wrong(control: AbstractControl, missing: string, words: Record<string, string> = {}): string | false {
  if (!control.showError()) return false;
  return Object.entries(words).find(([error]) => control.hasError(error))?.[1] ?? missing;
}
