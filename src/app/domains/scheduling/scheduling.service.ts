import { inject, Service } from '@angular/core';
import { Subject } from 'rxjs';
import { answered, ApiService, isNotFound } from '@core/api';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { Changes } from '@core/util/changes';
import { TimesheetsService } from '@domains/timesheets/timesheets.service';
import type { InvitedIn } from './invited-in';
import { type AttendeeRoles, getAttendeeRoles, type ScheduledEvent } from './planned-session';
import {
  PublicHolidaysDocument,
  type PublicHolidaysQuery,
  scheduledEventDocument,
  type ScheduledEventQuery,
  scheduledEventsByDateRangeDocument,
  scheduledEventsDocument,
} from './scheduling.generated';
import type { SessionAction, SessionAnalyticsEvent } from './session-actions';
import {
  acceptScheduledEventRescheduleRequestDocument,
  cancelScheduledEventDocument,
  createScheduledEventDocument,
  createScheduledEventRescheduleRequestDocument,
  createSessionsFromAgreementDocument,
  declineScheduledEventRescheduleRequestDocument,
  deleteScheduledEventRescheduleRequestDocument,
  replaceSessionsFromAgreementDocument,
  type ScheduledEventAttributes,
  type ScheduledEventEditOptions,
  type ScheduledEventRescheduleRequestAttributes,
  type ScheduledEventRsvpUpdate,
  updateScheduledEventDocument,
  type UpdateScheduledEventInput,
  updateScheduledEventNotifySecondsDocument,
  type UpdateScheduledEventNotifySecondsInput,
  updateScheduledEventRsvpDocument,
  type WrittenEventFragment,
} from './session-changes.generated';
import { dayGroupData, days, eachMonthOptions, recurrenceType, weekOptions } from './session-choices';
import { parseRecurrenceDetail } from './session-detail';
import {
  getSummaryForEventCancelledOrDeclined,
  getSummaryNotScheduledByMe,
  getSummaryScheduledByMe,
} from './session-status';
import { getWeekDays } from './week-days';

export type PublicHoliday = NonNullable<PublicHolidaysQuery['publicHolidays']>[number];
export type ScheduledEventRecord = ScheduledEventQuery['scheduledEvent'];
export type SessionRecord = NonNullable<ScheduledEventRecord>;
type ChangedSession = WrittenEventFragment & { scheduledEventAttendees: { user: { id: string } }[] | null };

/** Every question about planned sessions goes through here. Nothing is kept: whoever shows sessions asks anew. */
@Service()
export class SchedulingService {
  private readonly api = inject(ApiService);
  private readonly auth = inject(AuthService);
  private readonly analytics = inject(AnalyticsService);

  /** A session may have changed on this phone, or the hours that were logged for it. */
  readonly changes = new Changes();
  private readonly change: ApiService['gqlMutation'] = (document, variables) =>
    this.changes.after(this.api.gqlMutation(document, variables));
  private readonly closeWaitingForReplyModal$ = new Subject<void>();

  readonly recurrenceType = recurrenceType;
  readonly dayGroupData = dayGroupData;
  readonly weekOptions = weekOptions;
  readonly days = days;
  readonly eachMonthOptions = eachMonthOptions;

  readonly parseRecurrenceDetail = parseRecurrenceDetail;
  readonly getWeekDays = getWeekDays;
  readonly getSummaryScheduledByMe = getSummaryScheduledByMe;
  readonly getSummaryNotScheduledByMe = getSummaryNotScheduledByMe;
  readonly getSummaryForEventCancelledOrDeclined = getSummaryForEventCancelledOrDeclined;

  constructor() {
    inject(TimesheetsService).changes.all$.subscribe(() => this.changes.tell());
  }

  /** The list of what waits for an answer is to close. */
  readonly onActionCloseWaitingFroReplyModal = () => this.closeWaitingForReplyModal$.asObservable();

  closeWaitingModal(): void {
    this.closeWaitingForReplyModal$.next();
  }

  /** Null when there is no such session any more. */
  async getScheduleEventDetail(derivedUniqueId: string): Promise<ScheduledEventRecord> {
    try {
      return (await this.api.gqlQuery(scheduledEventDocument, { derivedUniqueId })).scheduledEvent;
    } catch (failure) {
      if (isNotFound(failure)) return null;
      throw failure;
    }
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

  async createScheduleEvent(ScheduledEventAttributes: ScheduledEventAttributes) {
    const answer = await this.change(createScheduledEventDocument, { ScheduledEventAttributes });
    return given(answer.createScheduledEvent?.scheduledEvent);
  }

  /** The answer can name the session by another key. */
  async updateScheduledEvent(UpdateScheduledEventInput: UpdateScheduledEventInput) {
    const answer = await this.change(updateScheduledEventDocument, { UpdateScheduledEventInput });
    return given(answer.updateScheduledEvent?.scheduledEvent);
  }

  async updateScheduledEventRsvp(derivedUniqueId: string, attributes: ScheduledEventRsvpUpdate) {
    const answer = await this.change(updateScheduledEventRsvpDocument, { derivedUniqueId, attributes });
    return given(answer.updateScheduledEventRsvp?.scheduledEvent);
  }

  /** Out of both calendars. */
  async deleteScheduledEvent(derivedUniqueId: string, editOption: ScheduledEventEditOptions) {
    const answer = await this.change(cancelScheduledEventDocument, { derivedUniqueId, editOption });
    given(answer.cancelScheduledEvent?.status);
  }

  async updateScheduledEventNotifySeconds(
    UpdateScheduledEventNotifySecondsInput: UpdateScheduledEventNotifySecondsInput,
  ) {
    const variables = { UpdateScheduledEventNotifySecondsInput };
    const answer = await this.change(updateScheduledEventNotifySecondsDocument, variables);
    return answer.updateScheduledEventNotifySeconds?.scheduledEvent;
  }

  async createRescheduleRequest(attributes: ScheduledEventRescheduleRequestAttributes) {
    const answer = await this.change(createScheduledEventRescheduleRequestDocument, { attributes });
    given(answer.createScheduledEventRescheduleRequest?.scheduledEventRescheduleRequest);
  }

  /** The answer names the session at its new time. */
  async acceptRescheduleRequest(id: string) {
    const answer = await this.change(acceptScheduledEventRescheduleRequestDocument, { id });
    return given(answer.acceptScheduledEventRescheduleRequest?.scheduledEvent);
  }

  async declineRescheduleRequest(id: string, declineReason: string) {
    const variables = { id, declineReason };
    const answer = await this.change(declineScheduledEventRescheduleRequestDocument, variables);
    given(answer.declineScheduledEventRescheduleRequest?.status);
  }

  async deleteScheduledEventRescheduleRequest(id: string) {
    const answer = await this.change(deleteScheduledEventRescheduleRequestDocument, { id });
    given(answer.deleteScheduledEventRescheduleRequest?.status);
  }

  async replaceSessionsFromAgreement(id: string) {
    const answer = await this.change(replaceSessionsFromAgreementDocument, { id });
    return answer.replaceSessionsFromAgreement?.status;
  }

  async createSessionsFromAgreement(id: string) {
    const answer = await this.change(createSessionsFromAgreementDocument, { id });
    return answer.createSessionsFromAgreement?.status;
  }

  readonly rsvpErrorMessage = (verb: SessionAction) => `Can't ${verb} the planned session. Please try again later.`;

  /** Told of both people. */
  sendSegmentEvent(event: SessionAnalyticsEvent, session?: ChangedSession | null, source?: InvitedIn): void {
    for (const { user } of session?.scheduledEventAttendees ?? []) {
      const properties = {
        agreement_id: session!.agreementId,
        event_id: session!.derivedUniqueId,
        ...(source && { source }),
        occurrence: session!.isRecurring ? 'recurring' : 'one-off',
        occurrence_start: session!.startingAt,
        request_status: null,
        user_id: user.id,
      };
      this.analytics.track(event, properties, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
    }
  }
}

/** What the back end did. An answer without it is a failure. */
function given<Answer>(answer: Answer): NonNullable<Answer> {
  if (!answer) throw new Error('The back end has changed no session');
  return answer;
}
