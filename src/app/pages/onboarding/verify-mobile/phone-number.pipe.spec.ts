import { expect, it } from 'vitest';
import { PhoneNumberPipe } from './phone-number.pipe';

it.each([
  ['+61412345678', '+61 412 345 678'],
  ['0412 345 678', '04 1234 5678'],
  ['+61212345678', '+61 2 1234 5678'],
  [' 02 1234 5678 ', '02 1234 5678'],
  ['+611300123456', '+61 1300 123 456'],
  ['1300123456', '1300 123 456'],
  ['18001234567', '1800 123 4567'],
  ['+61131234', '+61 13 12 34'],
  ['131234', '13 12 34'],
  ['+49 30 123456', '+4930123456'],
  ['0512345678', '0512345678'],
  ['', undefined],
  [null, undefined],
])('"%s" is shown as "%s"', (number, shown) => {
  expect(new PhoneNumberPipe().transform(number)).toBe(shown);
});
