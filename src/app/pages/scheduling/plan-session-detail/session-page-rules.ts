import { now, onDevice } from '@core/dates';
import {
  type AttendeeRoles,
  hasAttendeeDeclined,
  hasPendingRescheduleRequest,
  isWithin48HoursOfStart,
  type ScheduledEvent,
} from '@domains/scheduling/planned-session';
import type { SessionRecord } from '@domains/scheduling/scheduling.service';
import {
  type ScheduleDetailButtonAction,
  ScheduleDetailButtonActions,
  type SessionReplacementJobBannerType,
  SessionReplacementJobBannerTypeEnum as Banner,
} from '../session-names';

export const hasStarted = ({ startingAt }: ScheduledEvent) => onDevice(startingAt) < now();
export const hasSupportHours = ({ scheduleType }: ScheduledEvent) => !!scheduleType?.supportHours?.length;

/** The first rule that holds decides. */
export function setActionButtons(
  event: ScheduledEvent,
  { currentAttendee, participantAttendee }: AttendeeRoles,
  isCarer: boolean,
): ScheduleDetailButtonAction | undefined {
  // Comes before the test for support hours, so a finished session that the participant had
  // declined still gives Delete.
  if (participantAttendee?.rsvp === 'no') return ScheduleDetailButtonActions.Delete;
  const isOver = onDevice(event.endingAt) < now();
  // A carer whose session ended an hour ago with an empty supportHours list gets AddSupportHours,
  // even with an invitation unanswered. A client falls through to the next rule.
  if (isCarer && isOver && !hasSupportHours(event)) return ScheduleDetailButtonActions.AddSupportHours;
  const isInvited = currentAttendee?.rsvp === 'not_responded' && !hasPendingRescheduleRequest(event);
  return isInvited ? ScheduleDetailButtonActions.AcceptDeclineReschedule : undefined;
}

export interface ReplacementJobContext {
  bannerType: SessionReplacementJobBannerType;
  linkedReplacementJob: SessionRecord['postedJob'];
}

/** Shortly before the start only a Last Minute job can help. */
export const replacementTypeFor = (startingAt: string) =>
  isWithin48HoursOfStart(startingAt) ? Banner.CREATE_LMJ : Banner.CREATE_REGULAR_JOB;

/** What a client is offered once a session won't take place. */
export function replacementJobContext(
  event: SessionRecord,
  { currentAttendee }: AttendeeRoles,
  { isClient, isCancellationDateEnabled }: { isClient: boolean; isCancellationDateEnabled: boolean },
): ReplacementJobContext | undefined {
  if (!isClient || !hasAttendeeDeclined(event)) return undefined;
  const { postedJob: linkedReplacementJob, startingAt } = event;
  // With the flag on, a linked job gives VIEW, and otherwise the start time picks between the two
  // kinds of new job. canCreateReplacementLmj is not asked here.
  if (isCancellationDateEnabled) {
    return { bannerType: linkedReplacementJob ? Banner.VIEW : replacementTypeFor(startingAt), linkedReplacementJob };
  }
  // With the flag off, only a Last Minute job can be created, and only by an attendee with
  // canCreateReplacementLmj. A job that is already linked passes without that permission.
  if (!linkedReplacementJob && !currentAttendee?.canCreateReplacementLmj) return undefined;
  return { bannerType: linkedReplacementJob?.id ? Banner.VIEW : Banner.CREATE_LMJ, linkedReplacementJob };
}
