import { inject, Service } from '@angular/core';
import { isNotFound } from '@core/api';
import { asWritten, dateText, instantOf, toUtcText } from '@core/dates';
import {
  type Attendee,
  getPendingRescheduleRequest,
  hasAttendeeDeclined,
  type ScheduledEvent,
  withProposedTime,
} from '@domains/scheduling/planned-session';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import type { ScheduledEventDetail } from '@domains/scheduling/session-detail';

/** Within these, every series takes place for the first time. */
const firstTimeDays = 62;

/** After a lost answer: what has become of a session all the same. What has arrived must not be sent again. */
@Service()
export class ArrivedSessionsService {
  private readonly schedulingService = inject(SchedulingService);

  /** The own one with this person that is as it was planned, under its old key or a new one. */
  async find(planned: ScheduledEventDetail, otherId: string | undefined, key?: string) {
    const saysIt = (event: ScheduledEvent) => {
      const { scheduledByMe, currentAttendee, participantAttendee } =
        this.schedulingService.getAttendeesAndScheduleByMe(event);
      const hasReminder = !!currentAttendee?.notifyBeforeSeconds;
      return (
        scheduledByMe &&
        participantAttendee?.user.id === otherId &&
        hasReminder === (planned.creatorReminder ?? hasReminder) &&
        !hasAttendeeDeclined(event) &&
        !getPendingRescheduleRequest(event) &&
        this.isAt(event, planned)
      );
    };
    const standing = key && (await this.read(key));
    if (standing && saysIt(standing)) return this.arrived(standing);
    const { startDate, startTime, timezone } = planned;
    const start = instantOf(startDate, startTime, timezone);
    const [from, to] = [toUtcText(start)!, toUtcText(start.plus({ days: firstTimeDays }))!];
    const { scheduledEvents } = await this.schedulingService.getScheduledEventsByDateRange(from, to);
    const found = scheduledEvents.find(saysIt);
    return found && this.arrived(found);
  }

  /** The session, if what this person holds of it by now is what was sent. */
  async findOwn(key: string, isSent: (own: Attendee | undefined, event: ScheduledEvent) => boolean) {
    const event = await this.read(key);
    if (!event || !isSent(this.schedulingService.getAttendeesAndScheduleByMe(event).currentAttendee, event))
      return null;
    return this.arrived(event);
  }

  /** Whether the other time that is proposed for it is the one that was sent. */
  isProposed(event: ScheduledEvent, proposed: ScheduledEventDetail): boolean {
    const request = getPendingRescheduleRequest(event);
    return !!request && this.isAt(withProposedTime(event, request), proposed);
  }

  private isAt(event: ScheduledEvent, planned: ScheduledEventDetail): boolean {
    return whenOf(this.schedulingService.parseRecurrenceDetail(event)) === whenOf(planned);
  }

  /** Nothing when there is no such session any more. */
  private async read(key: string) {
    try {
      return await this.schedulingService.getScheduleEventDetail(key);
    } catch (failure) {
      if (isNotFound(failure)) return null;
      throw failure;
    }
  }

  /** Whoever shows it has not heard of the change. */
  private arrived<Event extends ScheduledEvent>(event: Event) {
    this.schedulingService.changes.tell();
    return { ...event, agreementId: event.scheduleType?.agreementId ?? null };
  }
}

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
