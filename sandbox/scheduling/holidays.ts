/*
 * Works out Australian public holidays for the years that a range touches, from fixed dates, days
 * counted from Easter and weekdays counted within a month. One local day, set when the object is
 * built, joins them. Dates are ISO text, so filtering and sorting compare strings.
 */
import { DateTime } from 'luxon';
import { inSydney } from '../common/times.ts';
import type { World } from '../world.ts';

interface Holiday {
  date: string;
  holidayTitle: string;
  allStates: boolean;
  states: string[];
}

/**
 * Spelled as Luxon's English `weekdayLong`, with which `nthWeekday` compares it.
 */
type Weekday = 'Monday' | 'Tuesday';

const everywhere = [
  ['01-01', 'New Year’s Day'],
  ['01-26', 'Australia Day'],
  ['04-25', 'Anzac Day'],
  ['12-25', 'Christmas Day'],
  ['12-26', 'Boxing Day'],
] as const;

/** Month, which weekday of it, name and states. */
const byState: [number, number | 'last', Weekday, string, string][] = [
  [3, 1, 'Monday', 'Labour Day', 'WA'],
  [3, 2, 'Monday', 'Labour Day', 'VIC TAS'],
  [5, 1, 'Monday', 'Labour Day', 'QLD NT'],
  [6, 2, 'Monday', 'King’s Birthday', 'NSW VIC SA TAS ACT NT'],
  [9, 'last', 'Monday', 'King’s Birthday', 'WA'],
  [10, 1, 'Monday', 'King’s Birthday', 'QLD'],
  [10, 1, 'Monday', 'Labour Day', 'NSW ACT SA'],
  [11, 1, 'Tuesday', 'Melbourne Cup Day', 'VIC'],
];

/** The real public holidays, and a local one tomorrow, so that there is always one to see. */
export class Holidays {
  readonly extra: Holiday[];

  constructor(world: World) {
    // Read from the clock once, so the day stays the same however long the object lives.
    const tomorrow = inSydney(world.now()).plus({ days: 1 }).toISODate()!;
    this.extra = [{ date: tomorrow, holidayTitle: 'Local Show Day', allStates: false, states: ['NSW', 'QLD'] }];
  }

  between(from: string, to: string): Holiday[] {
    const [first, last] = [inSydney(from), inSydney(to)];
    // Both end years count: 2026-12-20 to 2027-01-05 gives 2026 and 2027.
    const years = Array.from({ length: last.year - first.year + 1 }, (_, index) => first.year + index);
    return [...years.flatMap(holidaysOf), ...this.extra]
      .filter(({ date }) => date >= first.toISODate()! && date <= last.toISODate()!)
      .sort((one, other) => one.date.localeCompare(other.date));
  }
}

function holidaysOf(year: number): Holiday[] {
  const national = (date: string, holidayTitle: string) => ({ date, holidayTitle, allStates: true, states: [] });
  const easter = easterSunday(year);
  return [
    ...everywhere.map(([day, title]) => national(`${year}-${day}`, title)),
    national(easter.minus({ days: 2 }).toISODate()!, 'Good Friday'),
    national(easter.plus({ days: 1 }).toISODate()!, 'Easter Monday'),
    ...byState.map(([month, week, weekday, holidayTitle, states]) => ({
      date: nthWeekday(year, month, week, weekday),
      holidayTitle,
      allStates: false,
      states: states.split(' '),
    })),
  ];
}

/**
 * In June 2027 the Mondays are 7, 14, 21 and 28, so week 2 reads index 1 and gives 2027-06-14;
 * "last" reads from the end.
 */
function nthWeekday(year: number, month: number, week: number | 'last', weekday: Weekday): string {
  const start = DateTime.utc(year, month, 1);
  const days = Array.from({ length: start.daysInMonth! }, (_, index) => start.plus({ days: index }));
  return days
    .filter(day => day.weekdayLong === weekday)
    .at(week === 'last' ? -1 : week - 1)!
    .toISODate()!;
}

/** The Sunday after the first full moon of spring, as the Gregorian church counts it. */
function easterSunday(year: number): DateTime {
  const century = Math.floor(year / 100);
  const lunar = (19 * (year % 19) + century - Math.floor(century / 4) - Math.floor((8 * century + 13) / 25) + 15) % 30;
  // Values below 28 pass unchanged. 29 becomes 28, and 28 becomes 27 when the year's remainder by
  // 19 is above 10.
  const moon =
    lunar - Math.floor(lunar / 28) * (1 - Math.floor(29 / (lunar + 1)) * Math.floor((21 - (year % 19)) / 11));
  // For 2027, `lunar` and `moon` are 1 and `weekday` is 1, so Easter is 28 March.
  const weekday = (year + Math.floor(year / 4) + moon + 2 - century + Math.floor(century / 4)) % 7;
  return DateTime.utc(year, 3, 28).plus({ days: moon - weekday });
}
