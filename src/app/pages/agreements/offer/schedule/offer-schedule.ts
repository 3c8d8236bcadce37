import { FormControl, FormGroup, Validators } from '@angular/forms';
import { WEEK_DAYS } from '@domains/agreements/agreement-record';
import type { OfferedAgreement } from '@domains/agreements/offer';
import type { OfferAttributes } from '@domains/agreements/agreements.service';
import { asWritten, backEndZone, dateText, fromTwelveHours, instantOf, now, toTwelveHours } from '@core/dates';
import { checkWeek, dayForm, type DayForm } from '@shared/week-times/week-times';

export type OfferForm = ReturnType<typeof offerForm>;

/** The day and time that the agreement names, whatever the clock of the phone. */
const written = (text?: string | null) => (text ? dateText(asWritten(text), 'picker') : null);
const present = () => dateText(now(), 'picker');

/** What the worker describes in the first step. */
export function offerForm(agreement: OfferedAgreement) {
  const isAgreed = agreement.agreedOnSchedule !== false;
  const start = written(agreement.expectedStartDate);
  const midnight = dateText(now().plus({ days: 1 }).startOf('day'), 'picker');
  const week = agreement.daysAndTimes;
  const days = WEEK_DAYS.map((day): [string, DayForm] => {
    const { expected = false, expectedSessions = [] } = week?.[day] ?? {};
    const times = expectedSessions.map(({ startAt, endAt }) => ({
      startTime: fromTwelveHours(startAt),
      endTime: fromTwelveHours(endAt),
    }));
    return [day, dayForm(expected ? times : [], expected)];
  });
  return new FormGroup({
    agreedService: new FormControl(agreement.agreedService ?? '', {
      nonNullable: true,
      validators: [Validators.required, Validators.pattern(/\S/)],
    }),
    jobFrequency: new FormControl(agreement.jobFrequency || agreement.job?.frequency || 'once_off', {
      nonNullable: true,
      validators: Validators.required,
    }),
    agreedOnSchedule: new FormControl(isAgreed, { nonNullable: true, validators: Validators.required }),
    expectedEndDate: new FormControl(written(agreement.expectedEndDate)),
    expectedStartDate: new FormControl(start ?? (isAgreed ? present() : null)),
    jobOccurrence: new FormControl<string | null>(
      agreement.jobOccurrence || (isAgreed && agreement.job ? 'weekly' : ''),
    ),
    expectedStartTime: new FormControl(start ?? (isAgreed ? midnight : null)),
    scheduleDescription: new FormControl<string | null>(agreement.scheduleDescription ?? ''),
    daysAndTimes: new FormGroup<Record<string, DayForm>>(Object.fromEntries(days)),
  });
}

const isOngoing = ({ value }: OfferForm) => !!value.agreedOnSchedule && value.jobFrequency === 'ongoing';

/** After the answer whether dates and times are agreed, and after a change of the job's type. */
export function setOrResetValue(form: OfferForm): void {
  const { agreedOnSchedule, jobOccurrence, expectedStartDate, expectedEndDate, expectedStartTime } = form.controls;
  if (!agreedOnSchedule.value) {
    for (const control of [jobOccurrence, expectedStartDate, expectedEndDate, expectedStartTime])
      control.setValue(null);
  } else {
    if (isOngoing(form)) jobOccurrence.setValue(jobOccurrence.value || 'weekly');
    expectedStartDate.setValue(present());
    expectedStartTime.setValue(isOngoing(form) ? null : present());
  }
  toggleValidationScheduleDescription(form);
}

/** Only a weekly pattern has days; any other is described. What no longer shows must not stand in the way. */
export function toggleValidationScheduleDescription(form: OfferForm): void {
  const { jobOccurrence, scheduleDescription, daysAndTimes } = form.controls;
  const isWeekly = isOngoing(form) && jobOccurrence.value === 'weekly';
  const isDescribed = isOngoing(form) && !isWeekly;
  if (!isDescribed) scheduleDescription.setValue(null);
  scheduleDescription.setValidators(isDescribed ? [Validators.required, Validators.pattern(/\S/)] : null);
  scheduleDescription.updateValueAndValidity();
  if (!isWeekly) for (const day of Object.keys(daysAndTimes.controls)) daysAndTimes.setControl(day, dayForm());
}

/** Whether no time ends before it starts, and none overlap. */
export const validateHours = ({ controls }: OfferForm) => checkWeek(controls.daysAndTimes);

type Schedule = Pick<
  OfferAttributes,
  | 'agreedService'
  | 'agreedOnSchedule'
  | 'expectedStartDate'
  | 'expectedEndDate'
  | 'jobFrequency'
  | 'jobOccurrence'
  | 'daysAndTimes'
  | 'scheduleDescription'
>;

/** Both sides read a moment as the back end writes it: by its clock, so that they read what was picked. */
const momentOf = (day: string | null, time = day) => (day ? instantOf(day, time, backEndZone).toISO() : null);

/** The form as the back end takes it; the form stays as it is. */
export function scheduleOf(form: OfferForm): Schedule {
  const { expectedStartDate: day, expectedStartTime: time, jobOccurrence, daysAndTimes, ...rest } = form.getRawValue();
  const days = WEEK_DAYS.map(name => {
    const { weekDaySelected: expected, timeSlots } = daysAndTimes[name]!;
    const expectedSessions = timeSlots.map(({ startTime, endTime }) => ({
      startAt: toTwelveHours(startTime)!,
      endAt: toTwelveHours(endTime)!,
    }));
    return [name, { expected, expectedSessions }];
  });
  return {
    agreedService: rest.agreedService,
    agreedOnSchedule: rest.agreedOnSchedule,
    expectedStartDate: momentOf(day, time || day),
    expectedEndDate: momentOf(rest.expectedEndDate),
    jobFrequency: rest.jobFrequency,
    // Left out when it was never chosen; null says that there is none any more.
    ...(jobOccurrence === '' ? {} : { jobOccurrence }),
    daysAndTimes: Object.fromEntries(days) as Schedule['daysAndTimes'],
    scheduleDescription: rest.scheduleDescription,
  };
}
