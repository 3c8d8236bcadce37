import { Changes } from '@core/util/changes';
import { type Attendee, getAttendeeRoles, type RescheduleRequest, type ScheduledEvent } from './planned-session';
import { parseRecurrenceDetail } from './session-detail';
import { getSummaryNotScheduledByMe, getSummaryScheduledByMe } from './session-status';
import { getWeekDays } from './week-days';

/** What `SchedulingService` knows by itself, for the person with this name. What it asks the back end is up to the test. */
export const playScheduling = (me: string) => ({
  changes: new Changes(),
  parseRecurrenceDetail,
  getSummaryNotScheduledByMe,
  getSummaryScheduledByMe,
  getWeekDays,
  getAttendeesAndScheduleByMe: (event: ScheduledEvent) => getAttendeeRoles(event, me),
});

/** Records for tests. */
export const session = (more: Partial<ScheduledEvent> = {}): ScheduledEvent => ({
  derivedUniqueId: '7_2027-01-05',
  createdAt: null,
  updatedAt: null,
  creator: { id: 'Mara', firstName: 'Mara', displayName: 'Mara K', fullName: 'Mara Kemp' },
  recurringRules: rule('one_off'),
  startingAt: '2027-01-05T09:00:00+11:00',
  endingAt: '2027-01-05T11:00:00+11:00',
  timezone: 'Australia/Sydney',
  isRecurring: false,
  isMainEvent: true,
  scheduleType: { __typename: 'PlannedSupportSession', title: 'Support session', description: null },
  scheduledEventAttendees: [attendee('Mara', 'yes'), attendee('Ana', 'yes')],
  ...more,
});

export const rule = (
  recurrenceType: NonNullable<ScheduledEvent['recurringRules']>['recurrenceType'],
  more: Partial<ScheduledEvent['recurringRules']> = {},
): ScheduledEvent['recurringRules'] => ({
  recurrenceType,
  untilTime: null,
  days: null,
  monthlyDay: null,
  monthlyWeekOptions: null,
  ...more,
});

/** The name serves as the id, too. */
export const attendee = (name: string, rsvp: Attendee['rsvp'], ...requests: RescheduleRequest[]): Attendee => ({
  id: '71',
  user: { id: name, firstName: name, displayName: `${name} K`, fullName: `${name} Kemp`, avatar: null },
  rsvp,
  rsvpReason: null,
  notifyBeforeSeconds: 0,
  isRsvpSingleOccurrence: false,
  scheduledEventRescheduleRequests: requests,
});

export const requested = (status: RescheduleRequest['status']): RescheduleRequest => ({
  id: '9',
  startingAt: null,
  endingAt: null,
  status,
  recurring: false,
  recurringRules: null,
});
