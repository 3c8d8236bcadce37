import { asWritten, type DateTime, dateText, instantOf, now } from '@core/dates';
import type { ScheduledEventDetail } from './session-detail';
import { DEFAULT_SESSION_SUMMARY_OPTIONS, type SessionSummaryOptions } from './session-options';
import { TIMEZONE_LIST } from './time-zones';

/** When a session takes place, in words. */
export interface SessionSummary {
  /** By the session's own clock, as are the next two. */
  start: DateTime;
  end: DateTime;
  /** Days and times. */
  basicSummary: string;
  /** The times alone. */
  timeSummary: string;
  sessionTimezone: string;
  /** The same by the phone's clock, where that shows another time. */
  localTime: string;
  localCity: string;
  recurrenceSummary: string;
}

export function buildSessionSummary(
  detail: ScheduledEventDetail,
  dayNames: string[],
  options: Partial<SessionSummaryOptions> = {},
): SessionSummary {
  const { startSummaryWith, includeRecurrenceSummary } = { ...DEFAULT_SESSION_SUMMARY_OPTIONS, ...options };
  const { startDate, startTime, endDate, endTime, timezone, recurrence } = detail;
  const start = instantOf(startDate, startTime, timezone);
  const end = instantOf(endDate, endTime, timezone);
  const summary: SessionSummary = {
    start,
    end,
    basicSummary: '',
    timeSummary: `${startSummaryWith} ${time(start)} to ${time(end)}`,
    sessionTimezone: '',
    localTime: '',
    localCity: '',
    recurrenceSummary: '',
  };
  if (!startDate || !endDate) return summary;

  const isOneDay = day(start) === day(end);
  summary.basicSummary = `${startSummaryWith}${day(start)}, ${time(start)} to ${isOneDay ? '' : `${day(end)}, `}${time(end)}`;
  summary.sessionTimezone = TIMEZONE_LIST.find(zone => zone.timezone === timezone)?.label ?? '';
  const { zone } = now();
  const [localStart, localEnd] = [start.setZone(zone), end.setZone(zone)];
  if (localStart.offset !== start.offset) {
    const endDay = day(localStart) === day(localEnd) ? ' to' : ` to ${day(localEnd)},`;
    summary.localTime = `${day(localStart)} ${time(localStart)}${endDay} ${time(localEnd)}`;
    summary.localCity = zone.name.split('/').at(-1)!.replaceAll('_', ' ');
  }
  if (includeRecurrenceSummary && recurrence.recurrenceType && recurrence.recurrenceType !== 'one_off') {
    summary.recurrenceSummary = repeats(recurrence, dayNames, start);
  }
  return summary;
}

const day = (date: DateTime) => dateText(date, 'session');
const time = (date: DateTime) => dateText(date, 'sessionTime');

function repeats(recurrence: ScheduledEventDetail['recurrence'], dayNames: string[], start: DateTime): string {
  const until = recurrence.endDate ? ` until ${dateText(asWritten(recurrence.endDate), 'sessionRepeatsUntil')}` : '';
  return `Repeats ${rhythm(recurrence, dayNames, start)}${until}`;
}

function rhythm(recurrence: ScheduledEventDetail['recurrence'], dayNames: string[], start: DateTime): string {
  const { recurrenceType, monthOptionSelection, monthlyWeekOptions, monthlyDay } = recurrence;
  switch (recurrenceType) {
    case 'weekly':
    case 'fortnightly':
      return `${recurrenceType} on ${dayNames.join(', ')}`;
    case 'monthly': {
      const isOnDate = monthOptionSelection === 'each_month_on_the_date';
      return `monthly on the ${isOnDate ? ordinal(start.day) : `${monthlyWeekOptions} ${monthlyDay}`} of each month`;
    }
    default:
      return 'daily';
  }
}

const endings: Partial<Record<Intl.LDMLPluralRule, string>> = { one: 'st', two: 'nd', few: 'rd' };
const ordinals = new Intl.PluralRules('en', { type: 'ordinal' });

/** 1st, 22nd. */
export const ordinal = (count: number) => `${count}${endings[ordinals.select(count)] ?? 'th'}`;
