/*
 * Builds the ranges of a day out of texts such as "09:00-10:00", compares the errors of the rows,
 * then moves the first range away. A text without an end leaves that control empty, which keeps
 * the row out of the comparison.
 */
import { FormArray, FormControl, FormGroup, Validators } from '@angular/forms';
import { expect, it } from 'vitest';
import { startBeforeEndValidator, timeRangesOverlapValidator } from './agreed-times.validators';

const time = (text?: string) => new FormControl(text ? `2027-01-05T${text}` : null, Validators.required);
const range = (text: string) => {
  const [start, end] = text.split('-');
  return new FormGroup({ start: time(start), end: time(end) }, startBeforeEndValidator);
};

it.each([
  [
    ['09:00-10:00', '10:00-11:00'],
    ['', ''],
  ],
  [
    ['09:00-11:00', '10:00-10:30', '12:00-13:00'],
    ['overlap', 'overlap', ''],
  ],
  [
    ['09:00-10:00', '09:00-10:00'],
    ['overlap', 'overlap'],
  ],
  [
    ['09:00-10:00', '09:30-'],
    ['', ''],
  ],
  [
    ['09:00-12:00', '11:00-10:00'],
    ['overlap', 'startBeforeEnd'],
  ],
])('the times %j of a day have the errors %j', (texts, errors) => {
  const list = new FormArray(texts.map(range), timeRangesOverlapValidator);
  expect(list.controls.map(row => Object.keys(row.errors ?? {}).join())).toEqual(errors);
  // Only the first row is changed, so the others can lose their mark only through the list's
  // validator. From 7 to 8 is clear of the other ranges above.
  list.controls[0]!.controls.start.setValue('2027-01-05T07:00');
  list.controls[0]!.controls.end.setValue('2027-01-05T08:00');
  expect(list.controls[0]!.errors).toBeNull();
  expect(list.controls.some(row => row.hasError('overlap'))).toBe(false);
});
