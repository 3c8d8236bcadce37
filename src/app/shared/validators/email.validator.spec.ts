/*
 * Tries the address pattern at its edges: the domain needs a dot, dots in the name stand between
 * other characters, and a part of the domain neither starts nor ends with a hyphen. Capitals pass.
 */
import { FormControl } from '@angular/forms';
import { expect, it } from 'vitest';
import { emailValidator } from './email.validator';

it.each([
  ['', true],
  ['ana@example.com', true],
  ["Ana.O'Neil+work@Mail.EXAMPLE.com", true],
  ['sample', false],
  ['sample@', false],
  ['sample@sample', false],
  ['sample@sample.', false],
  ['.ana@example.com', false],
  ['ana.@example.com', false],
  ['an..a@example.com', false],
  ['ana@-example.com', false],
  ['ana@example-.com', false],
  ['ana @example.com', false],
  ['anä@example.com', false],
])('%s is accepted: %s', (value, isAccepted) => {
  expect(emailValidator(new FormControl(value))).toEqual(isAccepted ? null : { invalidEmail: true });
});
