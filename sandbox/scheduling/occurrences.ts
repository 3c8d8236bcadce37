import { DateTime } from 'luxon';

export interface Recurrence {
  recurrenceType: 'one_off' | 'weekly' | 'fortnightly' | 'monthly' | 'daily';
  /** A day: the last on which it may take place. */
  untilTime?: string;
  /** Of the week, in full. */
  days?: string[];
  monthlyDay?: string;
  monthlyWeekOptions?: string;
}

/** When something takes place, by the clock of its own zone: nine o'clock stays nine o'clock when the clocks change. */
export interface Timing extends Recurrence {
  /** The first time, such as "2027-01-05T09:00". */
  start: string;
  minutes: number;
  timezone: string;
}

const weeksOfTheMonth = ['first', 'second', 'third', 'fourth'];

/** The days, such as "2027-01-05", on which it starts between two moments. */
export function daysBetween(timing: Timing, from: DateTime, to: DateTime): string[] {
  const days: string[] = [];
  const first = DateTime.fromISO(timing.start, { zone: timing.timezone }).startOf('day');
  const last = to.setZone(timing.timezone);
  for (let day = DateTime.max(first, from.setZone(timing.timezone).startOf('day')); day <= last;) {
    const start = startOn(timing, day.toISODate()!);
    if (isOn(timing, first, day) && start >= from && start <= to) days.push(day.toISODate()!);
    day = day.plus({ days: 1 });
  }
  return days;
}

export function startOn({ start, timezone }: Timing, day: string): DateTime {
  return DateTime.fromISO(day + start.slice(10), { zone: timezone });
}

/** By the clock as well: a night from 10 pm to 6 am ends at 6, also when the clocks change in it. */
export function endOn({ minutes, timezone }: Timing, start: DateTime): DateTime {
  const onTheClock = start.setZone('utc', { keepLocalTime: true }).plus({ minutes });
  return onTheClock.setZone(timezone, { keepLocalTime: true });
}

function isOn(rule: Recurrence, first: DateTime, day: DateTime): boolean {
  if (rule.untilTime && day.toISODate()! > rule.untilTime.slice(0, 10)) return false;
  const isDayOfWeek = (rule.days?.length ? rule.days : [first.weekdayLong]).includes(day.weekdayLong);
  switch (rule.recurrenceType) {
    case 'one_off':
      return day.hasSame(first, 'day');
    case 'daily':
      return true;
    case 'weekly':
      return isDayOfWeek;
    case 'fortnightly':
      return isDayOfWeek && Math.round(day.startOf('week').diff(first.startOf('week'), 'weeks').weeks) % 2 === 0;
    case 'monthly':
      return rule.monthlyDay ? isNthWeekday(rule, day) : day.day === first.day;
  }
}

function isNthWeekday({ monthlyDay, monthlyWeekOptions }: Recurrence, day: DateTime): boolean {
  if (day.weekdayLong !== monthlyDay) return false;
  if (monthlyWeekOptions === 'last') return day.plus({ weeks: 1 }).month !== day.month;
  return weeksOfTheMonth[Math.ceil(day.day / 7) - 1] === monthlyWeekOptions;
}
