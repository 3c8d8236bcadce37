import { type DateTime, dateText, type DateValue, now, onDevice, weekOf } from '@core/dates';

/** A day as the calendar shows it. */
export interface DayCell {
  /** The first letter of the weekday. */
  day: string;
  /** Of the month, with two digits. */
  date: string;
  /** Such as 2027-01-05. */
  dateString: string;
  displayText: string;
  isActive: boolean;
  eventsCount: number;
  ariaLabel: string;
}

/** Monday to Sunday of the week in which the date lies; its own day is the active one. */
export function getWeekDays(date: DateValue): DayCell[] {
  const chosen = onDevice(date);
  const { start } = weekOf(chosen);
  const today = dateText(now(), 'isoDate');
  return Array.from({ length: 7 }, (_, index) => {
    const day = start.plus({ days: index });
    const dateString = dateText(day, 'isoDate');
    return {
      day: day.weekdayLong![0]!,
      date: twoDigitDay(day),
      dateString,
      displayText: `${dateString === today ? 'Today, ' : ''}${dateText(day, 'weekDay')}`,
      isActive: day.day === chosen.day,
      eventsCount: 0,
      ariaLabel: '',
    };
  });
}

/** The key by which the days of one week are told apart. */
export const twoDigitDay = (day: DateTime) => day.toFormat('dd');
