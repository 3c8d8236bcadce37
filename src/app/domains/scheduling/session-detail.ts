import { inZone } from '@core/dates';
import type { ScheduledEvent } from './planned-session';
import type { RecurrenceType } from './scheduling.generated';

type Text = string | null | undefined;

/** A session as forms hold it, and as the summaries read it. */
export interface ScheduledEventDetail {
  /** The other one's id: of the person while planning, of the attendee's record in a saved session. */
  participantId?: string | number | number[] | null;
  /** The day as written in the first text, the time as written in the second, by the clock of `timezone`. */
  startDate?: Text;
  startTime?: Text;
  endDate?: Text;
  endTime?: Text;
  recurrence: {
    recurrenceType?: RecurrenceType | null;
    /** The last day on which it repeats. */
    endDate?: Text;
    days?: string[] | null;
    monthOptionSelection?: 'each_month_on_the_date' | 'each_month_on_the' | null;
    monthlyWeekOptions?: Text;
    monthlyDay?: Text;
  };
  plannedSupportSession?: { description?: Text };
  timezone?: Text;
  creatorReminder?: boolean | null;
  notes?: Text;
}

export function parseRecurrenceDetail(event: ScheduledEvent, participantId?: string): ScheduledEventDetail {
  const { startingAt, endingAt, timezone, recurringRules: rules, scheduleType } = event;
  if (!timezone) console.error('Parse ScheduledEvent Proxy - missing timezone', event.derivedUniqueId);
  const written = (instant: Text) => inZone(instant, timezone).toISO({ suppressMilliseconds: true });
  const [start, end] = [written(startingAt), written(endingAt)];
  const isOnWeekday = rules?.monthlyDay && rules.monthlyWeekOptions;
  return {
    participantId: [Number(participantId)],
    startDate: start,
    startTime: start,
    endDate: end,
    endTime: end,
    recurrence: {
      recurrenceType: rules?.recurrenceType,
      monthlyDay: rules?.monthlyDay,
      monthlyWeekOptions: rules?.monthlyWeekOptions,
      days: rules?.days,
      endDate: rules?.untilTime,
      monthOptionSelection: isOnWeekday ? 'each_month_on_the' : 'each_month_on_the_date',
    },
    plannedSupportSession: { description: scheduleType?.description },
    timezone,
  };
}
