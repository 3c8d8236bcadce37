import {
  asWritten,
  calendarText,
  type DateFormat,
  dateText,
  daysFromToday,
  daysRemaining,
  daysToRespond,
  financialYearStart,
  fromNow,
  fromTwelveHours,
  fromTwentyFourHours,
  instantOf,
  inZone,
  onDevice,
  switchLocale,
  toTwelveHours,
  toTwentyFourHours,
  toUtcText,
  weekOf,
  yearsSince,
} from '.';
import { setClock } from './clock';

const zones = {
  Sydney: 'Australia/Sydney',
  Hobart: 'Australia/Hobart',
  Adelaide: 'Australia/Adelaide',
  Brisbane: 'Australia/Brisbane',
  Darwin: 'Australia/Darwin',
  Perth: 'Australia/Perth',
};

describe('dates', () => {
  afterEach(() => setClock());

  it.each<[DateFormat, string]>([
    ['date', '05/01/2027'],
    ['digitalIdBadge', '01/05/2027'],
    ['jobStartOnTile', '05 Jan 2027'],
    ['jobPosted', 'Tuesday, 05 January 2027'],
    ['agreementOnce', '5 January, 2027, 9:05 AM'],
    ['sessionSpoken', '5 January 2027 9:05 am'],
    ['lastMinuteOvernight', '9:05 AM, Tue 05 Jan'],
    ['returnedBalance', '05/January/27 9:05 AM'],
    ['inbox', 'Jan 5, 27'],
    ['message', 'Jan 5, 2027 09:05 am'],
    ['weeklySlot', '9:05am'],
    ['picker', '2027-01-05T09:05'],
    ['lastMinuteSent', '05-01-2027 09:05'],
  ])('writes the format %s', (format, text) => {
    expect(dateText('2027-01-05T09:05', format)).toBe(text);
  });

  it('writes what is sent as ever, whatever locale the app has', () => {
    switchLocale('en-AU');
    expect(['time', 'timeSent'].map(format => dateText('2027-01-05T09:05', format as DateFormat))).toEqual([
      '9:05 am',
      '9:05 AM',
    ]);
    switchLocale('en-US');
  });

  it('writes short months with three letters, and nothing for what is no date', () => {
    const months = ['06', '07', '09'].map(month => dateText(`2027-${month}-05`, 'jobStartOnTile'));
    expect(months).toEqual(['05 Jun 2027', '05 Jul 2027', '05 Sep 2027']);
    expect([null, undefined, '', 'soon'].map(value => dateText(value, 'date'))).toEqual(['', '', '', '']);
  });

  // Clocks change in Sydney, Hobart and Adelaide on 4 October 2026 and 4 April 2027.
  it.each([
    // phone, the server's text, on the phone, in Perth, as written
    ['Sydney', '2027-01-05T09:05:00+11:00', '05/01 09:05', '05/01 06:05', '05/01 09:05'],
    ['Perth', '2027-01-05T00:30:00+11:00', '04/01 21:30', '04/01 21:30', '05/01 00:30'],
    ['Adelaide', '2027-07-05T09:05:00+10:00', '05/07 08:35', '05/07 07:05', '05/07 09:05'],
    ['Darwin', '2027-01-05T09:05:00+11:00', '05/01 07:35', '05/01 06:05', '05/01 09:05'],
    ['Sydney', '2026-10-04T02:30:00+10:00', '04/10 03:30', '04/10 00:30', '04/10 02:30'],
    ['Brisbane', '2026-10-04T03:30:00+11:00', '04/10 02:30', '04/10 00:30', '04/10 03:30'],
    ['Sydney', '2027-04-04T02:30:00+11:00', '04/04 02:30', '03/04 23:30', '04/04 02:30'],
    ['Sydney', '2027-04-04T02:30:00+10:00', '04/04 02:30', '04/04 00:30', '04/04 02:30'],
    ['Hobart', '2027-04-03T16:30:00Z', '04/04 02:30', '04/04 00:30', '03/04 16:30'],
  ] as const)('reads on a phone in %s the text %s', (phone, text, onPhone, inPerth, written) => {
    setClock('2026-12-01T12:00:00Z', zones[phone]);
    const readings = [onDevice(text), inZone(text, zones.Perth), asWritten(text)];
    expect(readings.map(time => time.toFormat('dd/MM HH:mm'))).toEqual([onPhone, inPerth, written]);
    expect(dateText(text, 'date').slice(0, 5)).toBe(onPhone.slice(0, 5));
  });

  it.each([
    // day, time, the clock's zone, the instant
    ['2024-04-05', '2024-01-01T09:00', 'Australia/Perth', '2024-04-05T01:00:00.000Z'],
    ['2024-03-05T23:30:00+11:00', '2024-03-01T09:00:00+11:00', 'Australia/Perth', '2024-03-05T01:00:00.000Z'],
    ['2026-10-04', '2026-01-01T04:00', 'Australia/Sydney', '2026-10-03T17:00:00.000Z'],
    ['2026-10-04', '2026-01-01T04:00', 'Australia/Brisbane', '2026-10-03T18:00:00.000Z'],
    ['2027-04-04', '2026-01-01T04:00', 'Australia/Adelaide', '2027-04-03T18:30:00.000Z'],
    ['2027-01-05', '2027-01-05T09:05', undefined, '2027-01-04T22:05:00.000Z'],
    ['2027-01-05', '2027-01-05T09:05', 'Nowhere', '2027-01-04T22:05:00.000Z'],
    ['2027-01-05', '2027-01-05T09:05', asWritten('2027-01-05T09:00:00+08:00').zone, '2027-01-05T01:05:00.000Z'],
    ['', '2027-01-05T09:05', undefined, null],
    ['2027-01-05', null, undefined, null],
  ])('finds the instant of %s and %s in %s', (day, time, zone, instant) => {
    setClock('2026-12-01T12:00:00Z', zones.Sydney);
    expect(toUtcText(instantOf(day, time, zone))).toBe(instant);
  });

  it('keeps times of day whole in the night in which the clock leaves them out', () => {
    setClock('2026-10-04T09:00:00+11:00');
    expect(fromTwentyFourHours('02:30')).toBe('2026-10-04T02:30');
    expect(fromTwelveHours('05/01/2027 02:30 am')).toBe('2026-10-04T02:30');
    expect(fromTwelveHours('12:05PM')).toBe('2026-10-04T12:05');
    expect(toTwentyFourHours('2026-10-04T02:30')).toBe('02:30');
    expect(toTwelveHours('2026-10-04T14:30')).toBe('02:30 pm');
    expect([toTwelveHours('2026-10-04T00:05'), fromTwelveHours('12:05 am')]).toEqual(['12:05 am', '2026-10-04T00:05']);
    expect([fromTwentyFourHours(''), fromTwelveHours('no time'), toTwelveHours(null)]).toEqual([null, null, null]);
  });

  it('counts weeks from Monday to Sunday on the clock that it is given', () => {
    setClock('2026-10-01T12:00:00+10:00');
    const { start, end } = weekOf(onDevice('2026-10-04T23:00:00+11:00'));
    expect([toUtcText(start), toUtcText(end)]).toEqual(['2026-09-27T14:00:00.000Z', '2026-10-04T12:59:59.999Z']);
    expect(weekOf(inZone('2026-10-04T23:00:00+08:00', zones.Sydney)).start.toISODate()).toBe('2026-10-05');
  });

  it.each([
    ['2026-10-04T23:59', '11:59 PM', 0],
    ['2026-10-03T00:00', 'Yesterday', -1],
    ['2026-10-02T23:59', '02/10/2026', -2],
    ['2026-10-05T00:00', 'Tomorrow, 12:00 AM', 1],
    ['2026-10-06T09:05', 'Tuesday, 9:05 AM', 2],
    ['2026-10-10T23:59', 'Saturday, 11:59 PM', 6],
    ['2026-10-11T00:00', '11/10/2026', 7],
  ])('names %s in calendar style on a day of 23 hours', (text, shown, days) => {
    setClock('2026-10-04T08:00:00+11:00');
    expect(calendarText(onDevice(text))).toBe(shown);
    expect(daysFromToday(onDevice(text))).toBe(days);
  });

  it.each([
    ['2027-01-05T06:00', '3 hours ago'],
    ['2027-01-05T09:04:30', 'a few seconds ago'],
    ['2027-01-05T09:05:20', 'a few seconds ago'],
    ['2027-01-04T09:05', '1 day ago'],
    ['2027-01-07T10:05', 'in 2 days'],
  ])('words the distance of %s', (text, shown) => {
    setClock('2027-01-05T09:05:00+11:00');
    expect(fromNow(onDevice(text))).toBe(shown);
  });

  it('counts what is left of a job post and of an application', () => {
    setClock('2027-01-05T22:00:00+11:00');
    const left = ['2027-01-05T23:00', '2027-01-06T01:00', '2027-01-12'].map(text => daysRemaining(onDevice(text)));
    expect(left).toEqual(['0 days', '1 day', '7 days']);
    const answers = ['2027-01-07T04:00', '2027-01-06T18:00', '2027-01-02'].map(text => daysToRespond(onDevice(text)));
    expect(answers).toEqual([2, 1, 1]);
  });

  it.each([
    ['2027-01-04T23:59:00+11:00', 17, '2026-07-01'],
    ['2027-01-05T00:00:00+11:00', 18, '2026-07-01'],
    ['2027-06-30T23:00:00+10:00', 18, '2026-07-01'],
    ['2027-07-01T00:00:00+10:00', 18, '2027-07-01'],
  ])('counts years at %s', (time, age, financialYear) => {
    setClock(time);
    expect(yearsSince(asWritten('2009-01-05T00:00:00+11:00'))).toBe(age);
    expect(dateText(financialYearStart(), 'isoDate')).toBe(financialYear);
  });
});
