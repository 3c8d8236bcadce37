import { computed, linkedSignal, signal } from '@angular/core';
import { FormControl, FormGroup, Validators } from '@angular/forms';
import { asWritten, dateText, now } from '@core/dates';
import type { RecurrenceType } from '@domains/scheduling/scheduling.generated';
import { eachMonthOptions } from '@domains/scheduling/session-choices';
import type { ScheduledEventDetail } from '@domains/scheduling/session-detail';
import { ordinal } from '@domains/scheduling/session-summary';
import { sessionValidators } from '@shared/validators/session.validators';

type Text = string | null;

const text = (value: Text = null) => new FormControl<Text>(value);
const neededText = (value: Text = null) => new FormControl<Text>(value, Validators.required);
const dayOf = (value: Text) => asWritten(value).toISODate();

interface Defaults {
  participantId?: Text;
  timezone?: Text;
}

/** What people fill in to plan a session, to change it or to propose another time. Its clock is that of the session. */
export class SessionForm {
  readonly group;
  /** In the order in which they were ticked; they stay when the session repeats otherwise for a while. */
  readonly selectedRepeatDays = signal<string[]>([]);
  /** Somebody has tried to send it. */
  readonly submitted = signal(false);

  private readonly values;
  /** How often it takes place, as the form shows it. */
  readonly recurrence = computed(() => this.values().recurrence);
  readonly startDate = computed(() => this.values().startDate);
  readonly eachMonthOptions = computed(() => {
    const start = this.startDate() ? asWritten(this.startDate()) : now();
    const [onDate, onWeekday] = eachMonthOptions;
    return [{ ...onDate!, name: `${onWeekday!.name} ${ordinal(start.day)}` }, onWeekday!];
  });
  private readonly isValid = signal(false);
  /** For the summary; nothing while something is missing or wrong. */
  readonly detail = computed((): ScheduledEventDetail | null => {
    const { recurrence, participantId, ...values } = this.values();
    if (!this.isValid()) return null;
    return { ...values, participantId, recurrence: { ...recurrence, days: this.selectedRepeatDays() } };
  });
  /** The same while something is being corrected. */
  readonly lastDetail = linkedSignal<ScheduledEventDetail | null, ScheduledEventDetail | null>({
    source: this.detail,
    computation: (detail, previous) => detail ?? previous?.value ?? null,
  });

  constructor({ participantId, timezone }: Defaults = {}) {
    this.group = new FormGroup(
      {
        participantId: neededText(participantId),
        timezone: neededText(timezone),
        startDate: neededText(),
        startTime: neededText(),
        endDate: neededText(),
        endTime: neededText(),
        recurrence: new FormGroup({
          recurrenceType: new FormControl<RecurrenceType>('one_off', {
            nonNullable: true,
            validators: Validators.required,
          }),
          monthOptionSelection: new FormControl<ScheduledEventDetail['recurrence']['monthOptionSelection']>(null),
          monthlyWeekOptions: text(''),
          monthlyDay: text(''),
          endDate: text(),
        }),
        plannedSupportSession: new FormGroup({ description: new FormControl('', { nonNullable: true }) }),
        creatorReminder: new FormControl(true, { nonNullable: true }),
        notes: new FormControl('', { nonNullable: true }),
      },
      sessionValidators,
    );
    this.values = signal(this.group.getRawValue());
    this.group.valueChanges.subscribe(() => {
      this.values.set(this.group.getRawValue());
      this.isValid.set(this.group.valid);
    });
    this.group.controls.startDate.valueChanges.subscribe(start => this.followStart(start));
  }

  /** Whether it can be sent. If not, every field shows what is wrong with it. */
  check(): boolean {
    this.submitted.set(true);
    if (this.group.valid && !this.areDaysMissing()) return true;
    this.group.markAllAsTouched();
    return false;
  }

  areDaysMissing(): boolean {
    return this.repeatsOnDays() && !this.selectedRepeatDays().length;
  }

  repeatsOnDays(): boolean {
    return ['weekly', 'fortnightly'].includes(this.recurrence().recurrenceType);
  }

  /** As the back end takes them. */
  attributes() {
    const { startDate, startTime, endDate, endTime, timezone, recurrence, ...others } = this.group.getRawValue();
    const { recurrenceType, monthOptionSelection, monthlyWeekOptions, monthlyDay, endDate: until } = recurrence;
    const isOnWeekday = recurrenceType === 'monthly' && monthOptionSelection === 'each_month_on_the';
    const day = (value: Text) => dateText(asWritten(value), 'daySent');
    const time = (value: Text) => dateText(asWritten(value), 'timeSent');
    return {
      startDate: day(startDate),
      startTime: time(startTime),
      endDate: day(endDate),
      endTime: time(endTime),
      timezone,
      recurrence: {
        recurrenceType,
        endDate: until && recurrenceType !== 'one_off' ? day(until) : until,
        ...(this.repeatsOnDays() && { days: this.selectedRepeatDays() }),
        ...(isOnWeekday && { monthlyWeekOptions, monthlyDay }),
      },
      plannedSupportSession: others.plannedSupportSession,
      creatorReminder: others.creatorReminder,
      scheduledAtTzoffset: -now().offset,
      scheduleType: 'PlannedSupportSession',
    };
  }

  /** A session doesn't end before it starts. */
  private followStart(start: Text): void {
    const { endDate } = this.group.controls;
    const [startDay, endDay] = [dayOf(start), dayOf(endDate.value)];
    if (startDay && (!endDay || endDay < startDay)) endDate.setValue(start);
  }
}
