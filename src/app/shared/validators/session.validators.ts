/*
 * Validates a session form as a whole, since its rules compare fields with each other. Each
 * validator gives null and puts its errors on single controls through mark, which also takes them
 * back once the rule is kept. Days are compared as ISO texts, and moments are made of a date, a
 * time and the form's time zone.
 */
import type { AbstractControl, ValidationErrors, ValidatorFn } from '@angular/forms';
import { asWritten, instantOf, now } from '@core/dates';

// These rules of a whole session form mark the fields that break them. They run after every change, in this order.

const required = { required: true };
const notValidEndDate = { notValidEndDate: true };

/** How a monthly session repeats is asked of nobody else. */
export const monthlyRecurrenceValidator: ValidatorFn = form => {
  const [type, option, week, day] = ['recurrenceType', 'monthOptionSelection', 'monthlyWeekOptions', 'monthlyDay'].map(
    name => form.get(['recurrence', name])!,
  ) as [AbstractControl, AbstractControl, AbstractControl, AbstractControl];
  const isMonthly = type.value === 'monthly';
  // Setting the value runs the form's rules again within this run; there the option is empty
  // already, so it goes no deeper. emitEvent keeps valueChanges silent.
  if (!isMonthly && option.value) option.setValue(null, { emitEvent: false });
  mark(option, isMonthly && !option.value && required);
  const isOnWeekday = option.value === 'each_month_on_the';
  for (const control of [week, day]) mark(control, isOnWeekday && !control.value && required);
  return null;
};

export const endTimeAfterStartValidator: ValidatorFn = form => {
  const times = ['endTime', 'startTime', 'endDate', 'startDate'].map(name => form.get(name)!);
  // A missing part leaves nothing to compare, and mark would replace the required error of the end
  // time.
  if (times.some(control => control.hasError('required'))) return null;
  mark(times[0]!, momentIn(form, 'end') <= momentIn(form, 'start') && { notValidEndTime: true });
  return null;
};

export const startTimeNotInPastValidator: ValidatorFn = form => {
  const startTime = form.get('startTime')!;
  // Only its own mark may be redone here; another error, such as required, stays.
  if (startTime.errors && !startTime.hasError('notValidStartTime')) return null;
  mark(startTime, momentIn(form, 'start') < now() && { notValidStartTime: true });
  return null;
};

export const endDateValidator: ValidatorFn = form => {
  const [start, end] = [dayIn(form, 'startDate'), dayIn(form, 'endDate')];
  // The end may be on the day of the start. Without a start, an end that is given counts as
  // invalid.
  mark(form.get('endDate')!, !end ? required : (!start || start > end) && notValidEndDate);
  return null;
};

export const repeatUntilAfterEndDateValidator: ValidatorFn = form => {
  const [end, until] = [dayIn(form, 'endDate'), dayIn(form, 'recurrence.endDate')];
  const isRepeating = form.get('recurrence.recurrenceType')!.value !== 'one_off';
  // A series without an end passes, as does one that ends on the last day of the session itself.
  mark(form.get('recurrence.endDate')!, isRepeating && !!until && (!end || end > until) && notValidEndDate);
  return null;
};

export const sessionValidators = [
  monthlyRecurrenceValidator,
  endTimeAfterStartValidator,
  startTimeNotInPastValidator,
  endDateValidator,
  repeatUntilAfterEndDateValidator,
];

/** Where nothing has changed, nobody is told. */
function mark(control: AbstractControl, errors: ValidationErrors | false): void {
  // Comparing the names is enough, since the errors set here all have the value true. For false
  // and null alike the names are an empty text.
  const keys = (errors: ValidationErrors | null | false) => Object.keys(errors || {}).join();
  if (keys(control.errors) !== keys(errors)) control.setErrors(errors || null);
}

/** Pickers add a time to a day: only the day counts. */
const dayIn = (form: AbstractControl, name: string) => asWritten(form.get(name)!.value as string).toISODate();

function momentIn(form: AbstractControl, end: 'start' | 'end') {
  const text = (name: string) => form.get(name)!.value as string;
  return instantOf(text(`${end}Date`), text(`${end}Time`), text('timezone'));
}
