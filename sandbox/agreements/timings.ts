/*
 * Turns the days and times of an agreement into weekly calendar entries, one for each session,
 * beginning on the first such weekday on or after the start date. Without a valid start date there
 * are none.
 */
import { DateTime } from 'luxon';
import type { Timing } from '../scheduling/occurrences.ts';
import { type Terms, weekDays } from './terms.ts';

/** The weekly times that two people agreed on, for their calendars. Other patterns are only described. */
export function timingsOf({ daysAndTimes, expectedStartDate, expectedEndDate }: Terms): Timing[] {
  const first = DateTime.fromISO(expectedStartDate ?? '', { setZone: true }).startOf('day');
  if (!first.isValid) return [];
  const untilTime = expectedEndDate?.slice(0, 10);
  return weekDays.flatMap((name, index) => {
    // Luxon counts Monday as 1. From a Wednesday start, Monday is (0 + 8 - 3) % 7 = 5 days on and
    // Wednesday itself 0.
    const day = first.plus({ days: (index + 8 - first.weekday) % 7 });
    return daysAndTimes[name].expectedSessions.map(({ startAt, endAt }) => {
      const [start, end] = [startAt, endAt].map(time => DateTime.fromFormat(time, 'hh:mm a')) as [DateTime, DateTime];
      return {
        start: `${day.toISODate()}T${start.toFormat('HH:mm')}`,
        minutes: end.diff(start, 'minutes').minutes,
        timezone: 'Australia/Sydney',
        recurrenceType: 'weekly' as const,
        days: [day.weekdayLong!],
        ...(untilTime && { untilTime }),
      };
    });
  });
}
