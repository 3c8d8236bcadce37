import { Component, computed, inject, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { dateFormats, dateText, now } from '@core/dates';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { TimezoneUtilityService } from '@domains/scheduling/timezone-utility.service';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { ButtonComponent } from '@shared/button/button.component';
import { CheckboxGroupComponent } from '@shared/checkbox-group/checkbox-group.component';
import { DateComponent } from '@shared/date-fields/date.component';
import { TimeComponent } from '@shared/date-fields/time.component';
import { InputComponent } from '@shared/input/input.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import type { SessionForm } from './session-form';

/** When a session takes place and how it repeats. */
@Component({
  selector: 'app-session-fields',
  imports: [
    ButtonComponent,
    CheckboxGroupComponent,
    DateComponent,
    InputComponent,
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
  protected readonly isDayMissing = computed(() => this.form().submitted() && this.form().areDaysMissing());

  protected clearRepeatUntil(): void {
    this.controls().recurrence.controls.endDate.setValue(null);
  }
}
