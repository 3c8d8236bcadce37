import type { Flat } from '@core/api';
import { hoursFromNow, onDevice } from '@core/dates';
import type {
  ScheduledEventQuery,
  ScheduledEventsByDateRangeQuery,
  ScheduledEventsQuery,
} from './scheduling.generated';

type Single = NonNullable<ScheduledEventQuery['scheduledEvent']>;
type Listed = NonNullable<
  NonNullable<ScheduledEventsByDateRangeQuery['scheduledEventsByDateRange']>['scheduledEvents']
>;
type Waiting = NonNullable<ScheduledEventsQuery['scheduledEvents']>['nodes'];

/** One occurrence of planned support, with what the read brought that it comes from. */
export type ScheduledEvent = Flat<Single | Listed[number] | NonNullable<Waiting>[number]>;
export type Attendee = NonNullable<ScheduledEvent['scheduledEventAttendees']>[number];
export type RescheduleRequest = NonNullable<Attendee['scheduledEventRescheduleRequests']>[number];

export interface AttendeeRoles {
  scheduledByMe: boolean;
  currentAttendee?: Attendee;
  participantAttendee?: Attendee;
}

type UserId = string | number | undefined;

/** Who of the two is who for the person with this id. */
export function getAttendeeRoles(event: ScheduledEvent, userId: UserId): AttendeeRoles {
  const attendees = event.scheduledEventAttendees ?? [];
  const isMe = (id: string | null | undefined) => String(id) === String(userId);
  return {
    scheduledByMe: isMe(event.creator?.id),
    currentAttendee: attendees.find(({ user }) => isMe(user.id)),
    participantAttendee: attendees.find(({ user }) => !isMe(user.id)),
  };
}

export const getPendingRescheduleRequest = (event: ScheduledEvent) => requestInForce(event, 'pending');
export const hasPendingRescheduleRequest = (event: ScheduledEvent) => !!getPendingRescheduleRequest(event);

/** The session keeps its time after it. */
export const getDeclinedRescheduleRequest = (event: ScheduledEvent) => requestInForce(event, 'declined');
export const hasDeclinedRescheduleRequest = (event: ScheduledEvent) => !!getDeclinedRescheduleRequest(event);

/** The session as it would be at the time that the request names. */
export const withProposedTime = (event: ScheduledEvent, request: RescheduleRequest): ScheduledEvent => ({
  ...event,
  startingAt: request.startingAt ?? event.startingAt,
  endingAt: request.endingAt ?? event.endingAt,
  recurringRules: request.recurringRules ?? event.recurringRules,
  timezone: request.timezone ?? event.timezone,
});

/** When it takes place. */
export const timesOf = ({ startingAt, endingAt, timezone, recurringRules }: ScheduledEvent) => [
  startingAt,
  endingAt,
  timezone,
  recurringRules,
];

/** The times that wait for a person's yes: the session's for who was invited, other ones for who planned it. */
export function timesAskedAbout(event: ScheduledEvent, { scheduledByMe, currentAttendee }: AttendeeRoles): unknown {
  const request = getPendingRescheduleRequest(event);
  if (hasAttendeeDeclined(event)) return undefined;
  if (scheduledByMe) return request ?? undefined;
  return !request && currentAttendee?.rsvp === 'not_responded' ? timesOf(event) : undefined;
}

/** The creator's no cancels the session, the other's declines it. */
export const hasAttendeeDeclined = (event: ScheduledEvent) => hasReply(event, 'no');

export const isAwaitingReply = (event: ScheduledEvent) =>
  !hasPendingRescheduleRequest(event) && !hasAttendeeDeclined(event) && hasReply(event, 'not_responded');

export const canCurrentAttendeeCreateReplacementLmj = (event: ScheduledEvent, userId: UserId) =>
  !!getAttendeeRoles(event, userId).currentAttendee?.canCreateReplacementLmj;

/** Also when it has started, or when nobody knows when it does. */
export const isWithin48HoursOfStart = (start?: string | null) => !start || hoursFromNow(onDevice(start)) <= 48;

export function earliestFirst<Event extends ScheduledEvent>(events: Event[]): Event[] {
  return [...events].sort((one, other) => Date.parse(one.startingAt) - Date.parse(other.startingAt));
}

const hasReply = (event: ScheduledEvent, reply: Attendee['rsvp']) =>
  !!event.scheduledEventAttendees?.some(({ rsvp }) => rsvp === reply);

/** Only the first proposal of the first attendee who has one counts. */
function requestInForce(event: ScheduledEvent, status: RescheduleRequest['status']): RescheduleRequest | null {
  const requests = event.scheduledEventAttendees?.map(attendee => attendee.scheduledEventRescheduleRequests?.[0]);
  const request = requests?.find(request => !!request);
  return request?.status === status ? request : null;
}
