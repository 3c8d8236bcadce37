/*
 * Connects the calendar to the GraphQL schema. Queries and mutations hand out the calendar's
 * sessions as they are, and the field resolvers derive from them what a client asks for, looking
 * up jobs, timesheets and the chat by session key or agreement. Holidays and a plain route that
 * tells whether a user has any series stand beside them.
 */
import { DateTime } from 'luxon';
import { activeStatuses } from '../agreements/records.ts';
import { Conversations } from '../chat/conversations.ts';
import { type Caller, type Domain, signedIn } from '../domain.ts';
import { Jobs } from '../jobs/records.ts';
import { Timesheets } from '../timesheets/records.ts';
import { type Attendee, Calendar, type Session } from './calendar.ts';
import { Holidays } from './holidays.ts';
import type { Recurrence } from './occurrences.ts';
import { sessionChanges } from './session-changes.ts';

/**
 * Keeps the offset of the time's own zone, as in "2027-01-05T09:00:00+11:00".
 */
const written = (time: DateTime) => time.toISO({ suppressMilliseconds: true });

export const domain: Domain = {
  resolvers: {
    Query: {
      scheduledEvent: (_, { derivedUniqueId }, caller) =>
        caller.world.get(Calendar).named(signedIn(caller), derivedUniqueId),
      scheduledEventsByDateRange: (_, { fromDatetime, toDatetime }, caller) => {
        const user = signedIn(caller);
        const calendar = caller.world.get(Calendar);
        const [from, to] = [DateTime.fromISO(fromDatetime), DateTime.fromISO(toDatetime)];
        return {
          scheduledEvents: calendar.between(user, from, to),
          scheduledEventAfterDateRange: calendar.hasAfter(user, to),
          hasCreatedScheduledEvents: calendar.of(user).some(({ creator }) => creator.id === user.id),
        };
      },
      scheduledEvents: (_, { notResponded }, caller) => ({ nodes: comingTo(caller, notResponded) }),
      publicHolidays: (_, { fromDatetime, toDatetime }, { world }) =>
        world.get(Holidays).between(fromDatetime, toDatetime),
    },
    Mutation: sessionChanges,
    ScheduledEvent: {
      channelUrl: ({ series: { agreement } }: Session, _, { world }) =>
        world.get(Conversations).between(agreement.worker, agreement.client)?.channelUrl,
      createdAt: ({ series }: Session) => series.createdAt.toISOString(),
      // A series records no time of change, so this repeats its creation.
      updatedAt: ({ series }: Session) => series.createdAt.toISOString(),
      creator: ({ series }: Session) => series.creator,
      recurringRules: ({ series }: Session) => series.timing,
      startingAt: ({ start }: Session) => written(start),
      endingAt: ({ end }: Session) => written(end),
      timezone: ({ series }: Session) => series.timing.timezone,
      isRecurring: ({ series }: Session) => series.timing.recurrenceType !== 'one_off',
      // True on the day in the timing's start: "2027-01-05T09:00" begins with "2027-01-05", but
      // not with the day of a later occurrence.
      isMainEvent: ({ series, start }: Session) => series.timing.start.startsWith(start.toISODate()!),
      // Passes the session on unchanged, so the `PlannedSupportSession` resolvers below receive it
      // as their parent.
      scheduleType: (session: Session) => session,
      agreementId: ({ series }: Session) => series.agreement.id,
      postedJob: ({ derivedUniqueId }: Session, _, { world }) =>
        world.get(Jobs).all.find(({ replacementFor }) => replacementFor === derivedUniqueId),
      // An attendee doesn't know its session, which `canCreateReplacementLmj` needs. The copy
      // keeps that reference out of the stored attendee.
      scheduledEventAttendees: (session: Session) => session.attendees.map(attendee => ({ ...attendee, session })),
    },
    // A day, written as the moment at which it begins in Sydney.
    RecurringRules: {
      untilTime: ({ untilTime }: Recurrence) =>
        untilTime && written(DateTime.fromISO(untilTime, { zone: 'Australia/Sydney' })),
    },
    ScheduleType: { __resolveType: () => 'PlannedSupportSession' },
    PlannedSupportSession: {
      title: () => 'Support session',
      description: ({ series }: Session) => series.description,
      agreementId: ({ series }: Session) => series.agreement.id,
      supportHours: ({ derivedUniqueId }: Session, _, { world }) =>
        world.get(Timesheets).all.filter(({ sessionId }) => sessionId === derivedUniqueId),
    },
    ScheduledEventAttendee: {
      scheduledEventRescheduleRequests: ({ requests }: Attendee) => requests,
      // Holds for the client's own entry, and just while the session is still ahead, one of the
      // two has said no and the agreement is active.
      canCreateReplacementLmj: ({ user, session }: Attendee & { session: Session }, _, { world }) =>
        !!user.client &&
        session.start.toJSDate() > world.now() &&
        session.attendees.some(({ rsvp }) => rsvp === 'no') &&
        activeStatuses.includes(session.series.agreement.status),
    },
  },
  routes: {
    'GET /scheduled_events/exists': caller => ({
      scheduled_events_exists: caller.world.get(Calendar).of(signedIn(caller)).length > 0,
    }),
  },
};

function comingTo(caller: Caller, notResponded: boolean): Session[] {
  const user = signedIn(caller);
  const now = DateTime.fromJSDate(caller.world.now());
  const coming = caller.world.get(Calendar).between(user, now, now.plus({ weeks: 4 }));
  if (!notResponded) return coming;
  // Leaves what still waits for this user's answer. A session that either one declined needs none,
  // and after the user's own pending proposal it is the other's turn. A declined proposal brings
  // the session back into the list.
  return coming.filter(({ attendees }) => {
    const own = attendees.find(({ user: { id } }) => id === user.id);
    const isOff = attendees.some(({ rsvp }) => rsvp === 'no');
    return own?.rsvp === 'not_responded' && !isOff && own.requests[0]?.status !== 'pending';
  });
}
