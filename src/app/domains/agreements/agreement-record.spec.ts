import { FormControl } from '@angular/forms';
import { expect, it } from 'vitest';
import {
  DAY_OF_WEEK_DESCRIPTIONS,
  describeSchedule,
  EMPTY_RATE_SCHEDULE,
  isActive,
  isNew,
  rateAmountValidators,
} from './agreement-record';

it.each([
  ['36', undefined, undefined],
  ['35.99', 'min', undefined],
  ['45.', undefined, undefined],
  ['45.555', 'pattern', 'pattern'],
  ['40,5', 'pattern', 'pattern'],
  ['0.99', 'min', 'min'],
  ['9999.99', undefined, undefined],
  ['10000', 'max', 'max'],
  ['', 'required', 'required'],
])('%s dollars are refused for an hour by %s, for a session by %s', (amount, hourly, flat) => {
  const refusal = (isFlat: boolean) =>
    Object.keys(new FormControl(amount, rateAmountValidators(isFlat)).errors ?? {}).sort()[0];
  expect([refusal(false), refusal(true)]).toEqual([hourly, flat]);
});

it('names the days of a rate', () => {
  const schedule = { ...EMPTY_RATE_SCHEDULE, publicHoliday: true, weekday: true, daytime: true };
  expect(describeSchedule(DAY_OF_WEEK_DESCRIPTIONS, schedule)).toBe('Weekday (Mon-Fri), Public Holiday');
  expect(describeSchedule(DAY_OF_WEEK_DESCRIPTIONS, schedule, true)).toBe('weekday, publicHoliday');
  expect(describeSchedule(DAY_OF_WEEK_DESCRIPTIONS, null)).toBe('');
});

it('knows what each status means', () => {
  const all = [
    'requested',
    'initiated',
    'accepted',
    'agreement_amended',
    'amendments_declined',
    'terminated',
    '',
    null,
  ];
  expect(all.filter(isActive)).toEqual(['accepted', 'agreement_amended', 'amendments_declined']);
  expect(all.filter(isNew)).toEqual(['requested', '', null]);
});
