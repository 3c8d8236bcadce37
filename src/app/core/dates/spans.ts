import type { DateTime } from 'luxon';
import { type DateFormat, dateText } from './formats';
import { now } from './readings';

/** Monday 00:00:00.000 to Sunday 23:59:59.999, on the clock of the given time. */
export const weekOf = (time: DateTime) => ({ start: time.startOf('week'), end: time.endOf('week') });

/** From one calendar day to another, whatever the hours between them: yesterday to today is 1. */
export const daysBetween = (from: DateTime, to: DateTime) => calendarDay(to).diff(calendarDay(from), 'days').days;

export const daysFromToday = (time: DateTime) => daysBetween(now(), time);

/** With fractions; negative in the past. */
export const hoursFromNow = (time: DateTime) => time.diff(now(), 'hours').hours;

/** Whole years, as an age is counted. */
export const yearsSince = (day: DateTime) => Math.trunc(calendarDay(now()).diff(calendarDay(day), 'years').years);

/** 1 July, the first day of the financial year in which the phone's date lies. */
export const financialYearStart = () => now().minus({ months: 6 }).startOf('year').plus({ months: 6 });

/** "3 hours ago", "in 2 days". Servers' clocks run a little ahead of phones: what has just happened is never yet to come. */
export function fromNow(time: DateTime): string {
  const isNear = Math.abs(hoursFromNow(time)) * 60 < 1;
  return isNear ? 'a few seconds ago' : (time.toRelative({ base: now() }) ?? '');
}

/** Near days by name: "9:05 AM" today, "Yesterday", "Tomorrow, 9:05 AM", "Friday, 9:05 AM", else the date. */
export function calendarText(time: DateTime, format: DateFormat = 'date'): string {
  const days = daysFromToday(time);
  const clock = dateText(time, 'time');
  if (days === 0) return clock;
  if (days === -1) return 'Yesterday';
  if (days === 1) return `Tomorrow, ${clock}`;
  return days > 1 && days < 7 ? `${time.weekdayLong}, ${clock}` : dateText(time, format);
}

/** The calendar days that a job post has left: "1 day" until tomorrow. */
export function daysRemaining(until: DateTime, from: DateTime = now()): string {
  const days = daysBetween(from, until);
  return days === 1 ? '1 day' : `${days} days`;
}

/** How long an application can still be answered; 1 is the last day. */
export const daysToRespond = (until: DateTime) => Math.max(0, Math.trunc(hoursFromNow(until) / 24)) + 1;

/** The day alone, so that neither zones nor changes of the clock count. */
const calendarDay = (time: DateTime) => time.setZone('utc', { keepLocalTime: true }).startOf('day');
