import { expect, it } from 'vitest';
import { RemoveTimezoneFromDatePipe } from './remove-timezone-from-date.pipe';

it.each([
  ['2022-04-15T18:33:21+11:00', '2022-04-15T18:33:21'],
  ['2022-04-15T18:33:21-05:00', '2022-04-15T18:33:21'],
  ['2022-04-15T18:33:21', '2022-04-15T18:33:21'],
  ['2022-04-15', '2022-04-15'],
  ['', ''],
  [null, null],
])('%j without its offset is %j', (text, written) => {
  expect(new RemoveTimezoneFromDatePipe().transform(text)).toBe(written);
});
