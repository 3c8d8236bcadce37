/*
 * Starts from a valid session at a fixed moment, patches a few fields and reads the errors that
 * the rules of the form leave on one of them. The rules compare moments, so date, time and time
 * zone are tested together. The clock has to be set before a form is made, since the form asks it
 * at once whether the start has passed.
 */
import { FormControl, FormGroup, Validators } from '@angular/forms';
import { setClock } from '@core/dates';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { sessionValidators } from './session.validators';

const needed = (value: string | null) => new FormControl(value, Validators.required);

/** On 5 April 2027, from 9 to 11 by the clock of Perth. */
function createForm() {
  // The start date carries a time and the start time another day: 5 April 14:37 and 1 January 9:00
  // have to count as 5 April, 9:00.
  const form = new FormGroup(
    {
      timezone: needed('Australia/Perth'),
      startDate: needed('2027-04-05T14:37:00'),
      startTime: needed('2027-01-01T09:00'),
      endDate: needed('2027-04-05'),
      endTime: needed('2027-01-01T11:00'),
      recurrence: new FormGroup({
        recurrenceType: new FormControl('one_off'),
        monthOptionSelection: new FormControl<string | null>(null),
        monthlyWeekOptions: new FormControl(''),
        monthlyDay: new FormControl(''),
        endDate: new FormControl<string | null>(null),
      }),
    },
    sessionValidators,
  );
  const errorsOf = (name: string) => Object.keys(form.get(name)!.errors ?? {}).join();
  return { form, errorsOf };
}

beforeEach(() => setClock('2027-04-01T12:00:00+11:00'));
afterEach(() => setClock());

// The third column names the field that is looked at, which need not be the one that was changed:
// without a start date, the end date is marked and the start time is not.
it.each<[string, object, string, string]>([
  ['an end at the start', { endTime: '2027-01-01T09:00' }, 'endTime', 'notValidEndTime'],
  ['an end a minute later', { endTime: '2027-01-01T09:01' }, 'endTime', ''],
  ['an end on the next day', { endDate: '2027-04-06', endTime: '2027-01-01T06:00' }, 'endTime', ''],
  ['the same day at another time of day', { endDate: '2027-04-05T01:00:00' }, 'endDate', ''],
  ['an end before the start', { endDate: '2027-04-04T23:00:00' }, 'endDate', 'notValidEndDate'],
  ['no end', { endDate: null }, 'endDate', 'required'],
  ['no start', { startDate: null }, 'endDate', 'notValidEndDate'],
  ['no start', { startDate: null }, 'startTime', ''],
  ['no time', { startTime: null }, 'startTime', 'required'],
  [
    'a series',
    { recurrence: { recurrenceType: 'weekly', endDate: '2027-04-04' } },
    'recurrence.endDate',
    'notValidEndDate',
  ],
  ['a series of a day', { recurrence: { recurrenceType: 'weekly', endDate: '2027-04-05' } }, 'recurrence.endDate', ''],
  ['a monthly series', { recurrence: { recurrenceType: 'monthly' } }, 'recurrence.monthOptionSelection', 'required'],
])('for %s %j marks %s with "%s"', (_, changes, name, errors) => {
  const { form, errorsOf } = createForm();
  form.patchValue(changes);
  expect(errorsOf(name)).toBe(errors);
});

it.each([
  ['Australia/Sydney', 'notValidStartTime'],
  ['Australia/Perth', ''],
])('asks the clock of %s whether the start has passed', (timezone, errors) => {
  // This is 8:00 in Perth, an hour before a start at 9:00 there, and 10:00 in Sydney, where 9:00
  // has passed.
  setClock('2027-04-05T10:00:00+10:00');
  const { form, errorsOf } = createForm();
  form.patchValue({ timezone });
  expect(errorsOf('startTime')).toBe(errors);
});

it('forgets the rules of a series that it no longer is', () => {
  const { form, errorsOf } = createForm();
  const monthly = { recurrenceType: 'monthly', monthOptionSelection: 'each_month_on_the', endDate: '2027-04-01' };
  form.patchValue({ recurrence: monthly });
  const names = ['recurrence.monthlyWeekOptions', 'recurrence.monthlyDay', 'recurrence.endDate'];
  expect(names.map(errorsOf)).toEqual(['required', 'required', 'notValidEndDate']);
  // Only the type is patched. The rules themselves must empty the option, take back both required
  // marks and drop the error on the end of the series, whose value stays at 1 April.
  form.patchValue({ recurrence: { recurrenceType: 'one_off' } });
  expect([form.valid, form.value.recurrence?.monthOptionSelection]).toEqual([true, null]);
});
