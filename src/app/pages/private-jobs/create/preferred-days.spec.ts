import { expect, it } from 'vitest';
import { daysAndTimesOf, preferredDays } from './preferred-days';

const times = ['required_tuesday_evening', 'required_monday_morning', 'required_tuesday_morning'];

it('words the chosen parts of days in the order of choosing, and forgets none while the client is flexible', () => {
  expect(preferredDays(times, true)).toEqual({
    details: [
      { day: 'Tuesday', session: 'Evenings, Mornings' },
      { day: 'Monday', session: 'Mornings' },
    ],
    summary: '',
    times,
  });
  expect(preferredDays(times, false)).toEqual({ details: [], summary: '', times });
});

it('sends them by day', () => {
  expect(daysAndTimesOf(times)).toEqual({
    tuesdayTimes: { evening: true, morning: true },
    mondayTimes: { morning: true },
  });
});
