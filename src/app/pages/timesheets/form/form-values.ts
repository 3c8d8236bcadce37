import { asWritten, type DateTime, dateText, type DateValue, instantOf, onDevice, toUtcText } from '@core/dates';
import type { ScheduledEvent } from '@domains/scheduling/planned-session';

/** The four fields that say when the support was given. */
export interface EnteredTimes {
  start_date: DateValue;
  start_time: DateValue;
  end_date: DateValue;
  end_time: DateValue;
}

interface DeliveredTimes {
  id?: string | null;
  deliveredStartTime?: string | null;
  deliveredEndTime?: string | null;
}

const pickerText = (time: DateTime) => dateText(time, 'picker') || null;

/** A saved record shows its own clock, as it was written; hours from a session show the phone's. */
export function timesOf(record: DeliveredTimes, session?: ScheduledEvent): EnteredTimes {
  const [start, end] = session?.derivedUniqueId
    ? [onDevice(session.startingAt), onDevice(session.endingAt)]
    : [asWritten(record.deliveredStartTime), asWritten(record.deliveredEndTime)];
  const [startText, endText] = [pickerText(start), pickerText(end)];
  return { start_date: startText, start_time: startText, end_date: endText, end_time: endText };
}

/**
 * The moments that the fields name. The times of a saved record go back with the offset that they came with. One that was
 * changed may lie beyond a change of the clocks, which the phone knows if it lives by the same clock.
 */
export function periodOf({ start_date, start_time, end_date, end_time }: EnteredTimes, record: DeliveredTimes) {
  const at = (day: DateValue, time: DateValue, saved?: string | null) => {
    const [dayText, timeText] = [dateText(day, 'picker'), dateText(time, 'picker')];
    const clock = asWritten(saved);
    const onPhone = instantOf(dayText, timeText);
    if (!record.id || !clock.isValid) return onPhone;
    const asSaved = instantOf(dayText, timeText, clock.zone);
    const isChanged = !asSaved.hasSame(clock, 'minute');
    return isChanged && onDevice(saved).offset === clock.offset ? onPhone : asSaved;
  };
  return {
    start: at(start_date, start_time, record.deliveredStartTime),
    end: at(end_date, end_time, record.deliveredEndTime),
  };
}

type Period = ReturnType<typeof periodOf>;

/** The session that the hours belong to, as long as they are the hours of that session. */
export function sessionOf({ start, end }: Period, session?: ScheduledEvent): string | undefined {
  const minuteOf = (time: DateTime) => time.startOf('minute').toMillis();
  const isSame = (time: DateTime, planned?: string | null) => minuteOf(time) === minuteOf(onDevice(planned));
  const isThatSession = !!session && isSame(start, session.startingAt) && isSame(end, session.endingAt);
  return isThatSession ? (session.derivedUniqueId ?? undefined) : undefined;
}

export const sentTimes = ({ start, end }: Period) => ({ startTime: toUtcText(start), endTime: toUtcText(end) });
