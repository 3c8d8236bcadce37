import { dateText, inZone } from '@core/dates';
import { earliestFirst, type ScheduledEvent } from '@domains/scheduling/planned-session';
import type { PublicHoliday } from '@domains/scheduling/scheduling.service';
import type { DayCell } from '@domains/scheduling/week-days';

interface ShownSession {
  event: ScheduledEvent;
  /** By its own clock it takes place on a day of another week. */
  isOnOtherDay: boolean;
}

export type SessionsByDay = Partial<Record<string, ShownSession[]>>;

/** A day of the calendar, with what takes place on it. */
export interface CalendarDay extends DayCell {
  sessions: ShownSession[];
  holidays: PublicHoliday[];
}

/**
 * The sessions of each day, earliest first, by the two-digit day of the month. A week is that of the phone's clock: what
 * starts late on a Sunday in Perth comes with the next week in Sydney. Such a session stands under the nearest day.
 */
export function groupEventsByDates(events: ScheduledEvent[], cells: DayCell[]): SessionsByDay {
  const [monday, sunday] = [cells[0]!.dateString, cells[6]!.dateString];
  const groups: SessionsByDay = {};
  for (const event of earliestFirst(events)) {
    const day = dateText(inZone(event.startingAt, event.timezone), 'isoDate');
    const shown = day < monday ? monday : day > sunday ? sunday : day;
    (groups[shown.slice(8)] ??= []).push({ event, isOnOtherDay: shown !== day });
  }
  return groups;
}

/** No day at all for a week without anything in it. */
export function daysWith(sessions: SessionsByDay, holidays: PublicHoliday[], cells: DayCell[]): CalendarDay[] {
  if (!holidays.length && !Object.keys(sessions).length) return [];
  return cells.map(cell => ({
    ...cell,
    sessions: sessions[cell.date] ?? [],
    holidays: holidays.filter(holiday => holiday.date.slice(8, 10) === cell.date),
  }));
}

/** The days with no more than this many sessions, from the top. */
export function firstSessions(days: CalendarDay[], count: number): CalendarDay[] {
  let left = count;
  return days.map(day => {
    const sessions = day.sessions.slice(0, left);
    left -= sessions.length;
    return { ...day, sessions };
  });
}
