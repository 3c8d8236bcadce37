/*
 * Pins down the wording of price limits: an unknown time such as "teatime" is left out, and with
 * neither day nor time the weekday text comes without a full stop, even as a sentence.
 */
import { expect, it } from 'vitest';
import { getPriceLimitAlertType } from './price-limit';

it.each([
  ['Saturday', 'Evening', true, 'Saturday, Evening (ends between 8pm - Midnight).'],
  ['Saturday', 'Evening', false, 'Saturday, Evening (ends between 8pm - Midnight)'],
  ['Sunday', null, true, 'Sunday.'],
  ['Sunday', 'teatime', false, 'Sunday'],
  ['', '', true, 'Weekday between 6am - 8pm'],
])('a limit of day "%s" and time "%s", as a sentence %s: %s', (day, time, isSentence, text) => {
  expect(getPriceLimitAlertType(day, time, isSentence)).toBe(text);
});
