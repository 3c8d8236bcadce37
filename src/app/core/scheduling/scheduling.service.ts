import { inject, Service } from '@angular/core';
import { Subject } from 'rxjs';
import { answered, ApiService } from '../api';
import { AuthService } from '../session';
import { type AttendeeRoles, getAttendeeRoles, type ScheduledEvent } from './planned-session';
import {
  PublicHolidaysDocument,
  type PublicHolidaysQuery,
  scheduledEventDocument,
  type ScheduledEventQuery,
  scheduledEventsByDateRangeDocument,
  scheduledEventsDocument,
} from './scheduling.generated';
import { parseRecurrenceDetail } from './session-detail';
import {
  getSummaryForEventCancelledOrDeclined,
  getSummaryNotScheduledByMe,
  getSummaryScheduledByMe,
} from './session-status';
import { getWeekDays } from './week-days';

export type PublicHoliday = NonNullable<PublicHolidaysQuery['publicHolidays']>[number];
export type ScheduledEventRecord = ScheduledEventQuery['scheduledEvent'];

/** Every question about planned sessions goes through here. Nothing is kept: whoever shows sessions asks anew. */
@Service()
export class SchedulingService {
  private readonly api = inject(ApiService);
  private readonly auth = inject(AuthService);

  private readonly refreshScheduledEvents$ = new Subject<void>();

  readonly parseRecurrenceDetail = parseRecurrenceDetail;
  readonly getWeekDays = getWeekDays;
  readonly getSummaryScheduledByMe = getSummaryScheduledByMe;
  readonly getSummaryNotScheduledByMe = getSummaryNotScheduledByMe;
  readonly getSummaryForEventCancelledOrDeclined = getSummaryForEventCancelledOrDeclined;

  /** A session has changed on this phone. */
  readonly onRefreshScheduledEvents = () => this.refreshScheduledEvents$.asObservable();

  refreshEvents(): void {
    this.refreshScheduledEvents$.next();
  }

  async getScheduleEventDetail(derivedUniqueId: string): Promise<ScheduledEventRecord> {
    return (await this.api.gqlQuery(scheduledEventDocument, { derivedUniqueId })).scheduledEvent;
  }

  /** From and to as the back end takes them: see `toUtcText`. What the person declined is left out. */
  async getScheduledEventsByDateRange(fromDatetime: string, toDatetime: string) {
    const answer = await this.api.gqlQuery(scheduledEventsByDateRangeDocument, { fromDatetime, toDatetime });
    const range = answer.scheduledEventsByDateRange;
    return { ...range, scheduledEvents: this.removeUserDeclinedEvents(range?.scheduledEvents ?? []) };
  }

  /** What is still to come, or only what waits for the person's answer. */
  async getScheduledEvents(withResponded: boolean) {
    return (await this.api.gqlQuery(scheduledEventsDocument, { notResponded: !withResponded })).scheduledEvents?.nodes;
  }

  async getPublicHolidayByDateRange(fromDateTime: string, toDateTime: string): Promise<PublicHoliday[] | null> {
    return (await this.api.gqlQuery(PublicHolidaysDocument, { fromDateTime, toDateTime })).publicHolidays;
  }

  async checkScheduledEventsExists(): Promise<boolean> {
    const answer = this.api.get<{ scheduled_events_exists: boolean }>('/scheduled_events/exists', { auth: true });
    return (await answered(answer)).scheduled_events_exists;
  }

  removeUserDeclinedEvents<Event extends ScheduledEvent>(events: Event[]): Event[] {
    return events.filter(event => this.getAttendeesAndScheduleByMe(event).currentAttendee?.rsvp !== 'no');
  }

  getAttendeesAndScheduleByMe(event: ScheduledEvent): AttendeeRoles {
    return getAttendeeRoles(event, this.auth.getUser()?.custom.id);
  }
}
