import { expect, it } from 'vitest';
import { formatBsbNumber, unformatBsbNumber } from './bsb-number';

it.each([
  ['', null, null],
  [undefined, null, null],
  ['1234', '1234', '1234'],
  ['12-3456', '123-456', '123456'],
  ['123-456', '123-456', '123456'],
  ['12345678', '123-456', '123456'],
])('BSB %j is shown as %j and sent as %j', (text, shown, sent) => {
  expect(formatBsbNumber(text)).toBe(shown);
  expect(unformatBsbNumber(text)).toBe(sent);
});
