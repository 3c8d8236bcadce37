import type { ScheduledEvent } from '@domains/scheduling/planned-session';
import { parseRecurrenceDetail } from '@domains/scheduling/session-detail';
import { rule, session } from '@domains/scheduling/sessions.fixture';
import { expect, it } from 'vitest';
import { isPlannedAs } from './planned-as';

const weekly = { isRecurring: true, recurringRules: rule('weekly', { days: ['Thursday', 'Monday'] }) };

it.each<[string, Partial<ScheduledEvent>, Partial<ScheduledEvent>, boolean]>([
  ['the same', {}, {}, true],
  ['another time', {}, { startingAt: '2027-01-05T09:30:00+11:00' }, false],
  ['another day', {}, { startingAt: '2027-01-06T09:00:00+11:00', endingAt: '2027-01-06T11:00:00+11:00' }, false],
  [
    'a series that begins after its chosen start',
    weekly,
    {
      ...weekly,
      recurringRules: rule('weekly', { days: ['Monday', 'Thursday'] }),
      startingAt: '2027-01-07T09:00:00+11:00',
      endingAt: '2027-01-07T11:00:00+11:00',
    },
    true,
  ],
  ['a series in place of one session', {}, weekly, false],
  ['a series on fewer days', weekly, { ...weekly, recurringRules: rule('weekly', { days: ['Monday'] }) }, false],
])('%s in the calendar: is it as it was planned?', (_, planned, standing, isSame) => {
  expect(isPlannedAs(session(standing), parseRecurrenceDetail(session(planned)))).toBe(isSame);
});
