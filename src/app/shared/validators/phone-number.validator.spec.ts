/*
 * Tries the accepted forms and their near misses. The country code stands in place of the leading
 * 0, single spaces fit only mobile and landline numbers, and nothing may follow the last digit.
 */
import { FormControl } from '@angular/forms';
import { expect, it } from 'vitest';
import { phoneNumberValidator } from './phone-number.validator';

it.each([
  ['', true],
  ['0412 567 891', true],
  ['0412567891', true],
  ['+61 412567 891', true],
  ['02 1234 5678', true],
  ['+61312345678', true],
  ['1300123456', true],
  ['+6118001234567', true],
  ['131234', true],
  ['0512345678', false],
  ['0412  567 891', false],
  ['0412-567-891', false],
  ['0412 567 891 ', false],
  ['04125678912', false],
  ['+610412567891', false],
  ['1300 123 456', false],
  ['13 1234', false],
])('%j is accepted: %s', (value, isAccepted) => {
  expect(phoneNumberValidator(new FormControl(value))).toEqual(isAccepted ? null : { invalidPhoneNumber: true });
});
