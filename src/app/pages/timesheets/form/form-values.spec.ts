import { setClock } from '@core/dates';
import type { ScheduledEvent } from '@domains/scheduling/planned-session';
import { periodOf, sentTimes, sessionOf, timesOf } from './form-values';

afterEach(() => setClock());

const now = '2027-04-10T12:00:00+10:00';
const session = {
  derivedUniqueId: 'session-1',
  startingAt: '2027-01-05T09:00:00+10:00',
  endingAt: '2027-01-05T11:00:00+10:00',
} as ScheduledEvent;

describe.each(['Australia/Perth', 'Australia/Sydney', 'Australia/Adelaide'])('on a phone in %s', zone => {
  beforeEach(() => setClock(now, zone));

  it.each([
    ['2027-01-05T09:00:00+10:00', '2027-01-05T11:00:00+10:00'],
    ['2027-01-05T23:30:00+08:00', '2027-01-06T01:00:00+08:00'],
    // The clocks go back in this night.
    ['2027-04-03T22:00:00+11:00', '2027-04-04T06:00:00+10:00'],
  ])('saved hours from %s to %s go back as they came', (deliveredStartTime, deliveredEndTime) => {
    const record = { id: '1', deliveredStartTime, deliveredEndTime };
    const times = timesOf(record);
    expect(times.start_time).toBe(deliveredStartTime.slice(0, 16));
    const { startTime, endTime } = sentTimes(periodOf(times, record));
    expect([startTime, endTime].map(time => Date.parse(time!))).toEqual(
      [deliveredStartTime, deliveredEndTime].map(time => Date.parse(time)),
    );
  });

  it('new hours belong to their session until their time is another', () => {
    const times = timesOf({}, session);
    expect(sentTimes(periodOf(times, {}))).toEqual({
      startTime: '2027-01-04T23:00:00.000Z',
      endTime: '2027-01-05T01:00:00.000Z',
    });
    expect(sessionOf(periodOf(times, {}), session)).toBe('session-1');
    const later = { ...times, start_time: '2027-01-05T09:05' };
    expect(sessionOf(periodOf(later, {}), session)).toBeUndefined();
    expect(sessionOf(periodOf(times, {}), undefined)).toBeUndefined();
  });
});

it.each([
  ['Australia/Sydney', '2027-04-02T09:00:00+11:00', '2027-04-04T23:00:00.000Z'],
  // Nobody here knows when the clocks change there.
  ['Australia/Perth', '2027-04-02T09:00:00+11:00', '2027-04-04T22:00:00.000Z'],
])('on a phone in %s saved hours are moved beyond a change of the clocks', (zone, saved, sent) => {
  setClock(now, zone);
  const record = { id: '1', deliveredStartTime: saved, deliveredEndTime: saved };
  const times = { ...timesOf(record), start_date: '2027-04-05T00:00', end_date: '2027-04-05T00:00' };
  expect(sentTimes(periodOf(times, record))).toEqual({ startTime: sent, endTime: sent });
});

it('shows a session on the clock of the phone', () => {
  setClock(now, 'Australia/Perth');
  expect(timesOf({}, session)).toMatchObject({ start_time: '2027-01-05T07:00', end_time: '2027-01-05T09:00' });
});
