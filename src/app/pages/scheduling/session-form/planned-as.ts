import { asWritten, dateText, instantOf } from '@core/dates';
import type { ScheduledEvent } from '@domains/scheduling/planned-session';
import { parseRecurrenceDetail, type ScheduledEventDetail } from '@domains/scheduling/session-detail';

/** Whether a session takes place when somebody has planned it. */
export const isPlannedAs = (event: ScheduledEvent, planned: ScheduledEventDetail): boolean =>
  whenOf(parseRecurrenceDetail(event)) === whenOf(planned);

/** Of a series its times and its rhythm: its first day can come after the one that was chosen as its start. */
function whenOf({ startDate, startTime, endDate, endTime, timezone, recurrence }: ScheduledEventDetail): string {
  const start = instantOf(startDate, startTime, timezone);
  const end = instantOf(endDate, endTime, timezone);
  const { recurrenceType, days, monthOptionSelection, monthlyWeekOptions, monthlyDay, endDate: until } = recurrence;
  if (!recurrenceType || recurrenceType === 'one_off') return [timezone, start, end].join();
  const rhythm = {
    daily: '',
    weekly: days?.toSorted(),
    fortnightly: days?.toSorted(),
    monthly: monthOptionSelection === 'each_month_on_the' ? [monthlyWeekOptions, monthlyDay] : start.day,
  }[recurrenceType];
  const times = [start, end].map(time => dateText(time, 'time24'));
  return [timezone, times, recurrenceType, rhythm, asWritten(until).toISODate()].join();
}
