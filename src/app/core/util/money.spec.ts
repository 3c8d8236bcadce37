import { expect, it } from 'vitest';
import { centsIn, dollarsIn, toDollars } from './money';

it.each<[number | string, number, string]>([
  [54.1, 5410, '$54.10'],
  ['54.1', 5410, '$54.10'],
  ['45.', 4500, '$45.00'],
  [64.35, 6435, '$64.35'],
  [1.005, 101, '$1.01'],
  ['8.575', 858, '$8.58'],
  [1234.5, 123_450, '$1,234.50'],
  [9999.99, 999_999, '$9,999.99'],
])('%j dollars are %i cents, shown as %s', (amount, cents, text) => {
  expect(centsIn(amount)).toBe(cents);
  expect(toDollars(dollarsIn(centsIn(amount)))).toBe(text);
});
