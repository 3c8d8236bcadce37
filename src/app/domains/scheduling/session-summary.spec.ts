import { setClock } from '@core/dates';
import type { ScheduledEvent } from './planned-session';
import { parseRecurrenceDetail } from './session-detail';
import { buildSessionSummary } from './session-summary';
import { rule, session } from './sessions.fixture';

afterEach(() => setClock());

const summaryOf = (event: ScheduledEvent) => {
  const detail = parseRecurrenceDetail(event, '71');
  return buildSessionSummary(detail, detail.recurrence.days ?? []);
};

it.each([
  // phone, session's zone, start, its own times, the phone's
  ['Sydney', 'Perth', '2027-01-05T09:00:00+08:00', '9:00 am to 11:00 am', 'Tuesday 5 January 2027 12:00 pm to 2:00 pm'],
  ['Sydney', 'Perth', '2027-07-05T09:00:00+08:00', '9:00 am to 11:00 am', 'Monday 5 July 2027 11:00 am to 1:00 pm'],
  ['Sydney', 'Brisbane', '2027-07-05T09:00:00+10:00', '9:00 am to 11:00 am', ''],
  ['Brisbane', 'Brisbane', '2027-01-05T09:00:00+10:00', '9:00 am to 11:00 am', ''],
  [
    'Sydney',
    'Perth',
    '2027-01-05T20:00:00+08:00',
    '8:00 pm to 10:00 pm',
    'Tuesday 5 January 2027 11:00 pm to Wednesday 6 January 2027, 1:00 am',
  ],
])('on a phone in %s, a session in %s from %s', (phone, zone, startingAt, times, localTime) => {
  setClock('2026-12-01T12:00:00Z', `Australia/${phone}`);
  const endingAt = new Date(Date.parse(startingAt) + 2 * 60 * 60 * 1000).toISOString();
  const summary = summaryOf(session({ startingAt, endingAt, timezone: `Australia/${zone}` }));
  expect(summary).toMatchObject({ localTime, localCity: localTime && phone, sessionTimezone: `${zone} time` });
  expect(summary.timeSummary).toBe(`On  ${times}`);
  expect(summary.basicSummary).toMatch(times);
});

it('names both days of a session over midnight', () => {
  setClock('2026-12-01T12:00:00Z');
  const event = session({ startingAt: '2027-01-05T22:00:00+11:00', endingAt: '2027-01-06T02:00:00+11:00' });
  expect(summaryOf(event).basicSummary).toBe(
    'On Tuesday 5 January 2027, 10:00 pm to Wednesday 6 January 2027, 2:00 am',
  );
});

it.each<[ScheduledEvent['recurringRules'], string]>([
  [rule('one_off'), ''],
  [
    rule('weekly', { days: ['Monday', 'Wednesday'], untilTime: '2027-04-30T00:00:00+10:00' }),
    'Repeats weekly on Monday, Wednesday until Friday, 30 April 2027',
  ],
  [rule('fortnightly', { days: ['Tuesday'] }), 'Repeats fortnightly on Tuesday'],
  [rule('monthly'), 'Repeats monthly on the 3rd of each month'],
  [
    rule('monthly', { monthlyWeekOptions: 'last', monthlyDay: 'Friday' }),
    'Repeats monthly on the last Friday of each month',
  ],
  [rule('daily'), 'Repeats daily'],
])('puts the rhythm into words: %o', (recurringRules, text) => {
  setClock('2026-12-01T12:00:00Z', 'Australia/Perth');
  const startingAt = '2027-03-03T09:00:00+11:00';
  expect(summaryOf(session({ startingAt, recurringRules })).recurrenceSummary).toBe(text);
});
