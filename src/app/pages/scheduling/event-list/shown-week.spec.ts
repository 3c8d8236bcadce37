import { setClock } from '@core/dates';
import { session } from '@domains/scheduling/sessions.fixture';
import { getWeekDays } from '@domains/scheduling/week-days';
import { daysWith, groupEventsByDates } from './shown-week';

afterEach(() => setClock());

it.each([
  // the session's own clock, its start, the day under which a phone in Sydney shows it from 4 to 10 January 2027
  ['Australia/Perth', '2027-01-04T23:00:00+08:00', '04', false],
  ['Australia/Perth', '2027-01-03T23:00:00+08:00', '04', true],
  ['Australia/Perth', '2027-01-10T20:30:00+08:00', '10', false],
  ['Australia/Adelaide', '2027-01-09T23:45:00+10:30', '09', false],
  ['Australia/Sydney', '2027-01-10T23:55:00+11:00', '10', false],
])('a session by the clock of %s from %s stands under day %s', (timezone, startingAt, day, isOnOtherDay) => {
  setClock('2027-01-05T09:00:00+11:00', 'Australia/Sydney');
  const event = session({ timezone, startingAt });
  expect(groupEventsByDates([event], getWeekDays('2027-01-06'))).toEqual({ [day]: [{ event, isOnOtherDay }] });
});

it('a phone in Perth shows under Sunday what is Monday already in Sydney', () => {
  setClock('2027-01-05T09:00:00+08:00', 'Australia/Perth');
  const event = session({ startingAt: '2027-01-11T00:30:00+11:00' });
  expect(groupEventsByDates([event], getWeekDays('2027-01-06'))).toEqual({ '10': [{ event, isOnOtherDay: true }] });
});

it('sorts a day by when its sessions start, and gives holidays their days', () => {
  setClock('2027-01-26T09:00:00+11:00');
  const inPerth = session({ startingAt: '2027-01-26T09:00:00+08:00', timezone: 'Australia/Perth' });
  const inSydney = session({ startingAt: '2027-01-26T10:00:00+11:00' });
  const holiday = { date: '2027-01-26', holidayTitle: 'Australia Day', allStates: true, states: [] };
  const groups = groupEventsByDates([inPerth, inSydney], getWeekDays('2027-01-31'));
  const tuesday = daysWith(groups, [holiday], getWeekDays('2027-01-31'))[1];
  expect(tuesday?.displayText).toBe('Today, Tuesday, 26 January 2027');
  expect(tuesday?.sessions.map(({ event }) => event)).toEqual([inSydney, inPerth]);
  expect(tuesday?.holidays).toEqual([holiday]);
  expect(daysWith({}, [], getWeekDays('2027-01-31'))).toEqual([]);
});
