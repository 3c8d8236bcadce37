/*
 * Carries out what people do to planned sessions: plan, move, answer, cancel, set reminders and
 * propose other times. The session is looked up in the calendar as the signed-in user, so it is
 * found just for the two in its agreement. After the checks, the calendar stores the change.
 * Picked dates first become a timing by the session's own clock. A proposal waits in the invited
 * one's attendee entry until the creator accepts it, which moves the session, or declines it; it
 * can also be withdrawn.
 */
import { timingsOf } from '../agreements/timings.ts';
import { DateTime } from 'luxon';
import { activeStatuses, Agreements } from '../agreements/records.ts';
import { type Caller, DisplayError, NotFound, type Resolver, signedIn } from '../domain.ts';
import { Calendar, type RescheduleRequest, type Scope, type Session } from './calendar.ts';
import type { Recurrence, Timing } from './occurrences.ts';

interface Times {
  startDate: string;
  startTime: string;
  endDate: string;
  endTime: string;
  timezone?: string;
  /**
   * `timingOf` turns this `endDate` into `untilTime`.
   */
  recurrence: Omit<Recurrence, 'untilTime'> & { endDate?: string };
}

interface Plan extends Times {
  plannedSupportSession?: { description?: string };
  creatorReminder?: boolean;
  participantIds: number[];
  agreementId?: string;
  /**
   * Without it, `update` moves the one session.
   */
  update?: Scope;
}

const reminderSeconds = 24 * 60 * 60;

/**
 * Returning `never` tells the compiler that nothing after a call runs, so callers need no return.
 * The message goes out twice, as the error itself and under the field that it concerns.
 */
function refuse(field: string, message: string): never {
  throw new DisplayError(message, { code: 'VALIDATION_ERROR', validation: { [field]: message } });
}

/** Days and times as people picked them, by the session's own clock. */
function timingOf({ world }: Caller, times: Times): Timing {
  const timezone = times.timezone ?? 'Australia/Sydney';
  // The day comes before the month: "05/01/2027 9:00 AM" is 5 January. The fixed locale keeps AM
  // and PM readable whatever the machine's language.
  const read = (day: string, time: string) =>
    DateTime.fromFormat(`${day} ${time}`, 'dd/MM/yyyy h:mm a', { zone: timezone, locale: 'en-US' });
  const [start, end] = [read(times.startDate, times.startTime), read(times.endDate, times.endTime)];
  // Must precede the comparisons: an invalid time compares as NaN, so both would be false and let
  // it through.
  if (!start.isValid || !end.isValid) refuse('startDate', 'The date or time can’t be read.');
  if (end <= start) refuse('endTime', 'The session must end after its start.');
  if (start.toJSDate() < world.now()) refuse('startTime', 'The session must start in the future.');
  const { recurrenceType, endDate, days, monthlyDay, monthlyWeekOptions } = times.recurrence;
  const isWeekly = recurrenceType === 'weekly' || recurrenceType === 'fortnightly';
  if (isWeekly && !days?.length) refuse('recurrence', 'Choose the days on which the session repeats.');
  const isRepeating = recurrenceType !== 'one_off';
  // Measures the length by the clock, as `endOn` adds it. A night from 10 pm to 6 am is 480
  // minutes, even when the clocks go forward and it lasts seven hours.
  const wallClock = (time: DateTime) => time.setZone('utc', { keepLocalTime: true });
  // Takes over just the parts of the rule that its type uses, so an end date sent along with a
  // one-off session has no effect.
  return {
    start: start.toFormat("yyyy-MM-dd'T'HH:mm"),
    minutes: wallClock(end).diff(wallClock(start), 'minutes').minutes,
    timezone,
    recurrenceType,
    ...(isRepeating && endDate && { untilTime: DateTime.fromFormat(endDate, 'dd/MM/yyyy').toISODate()! }),
    ...(isWeekly && { days }),
    ...(recurrenceType === 'monthly' && monthlyDay && { monthlyDay, monthlyWeekOptions }),
  };
}

function create(caller: Caller, plan: Plan): Session {
  const creator = signedIn(caller);
  const calendar = caller.world.get(Calendar);
  const agreement = caller.world
    .get(Agreements)
    .of(creator)
    .find(({ id, status }) => id === plan.agreementId && activeStatuses.includes(status));
  // An agreement that is unknown, somebody else's or no longer active ends in the same message.
  if (!agreement) throw new DisplayError('You need an accepted agreement to plan a session.');
  const other = agreement.worker.id === creator.id ? agreement.client : agreement.worker;
  if (plan.participantIds[0] !== Number(other.id)) refuse('participantIds', 'The agreement is with somebody else.');
  const description = plan.plannedSupportSession?.description;
  // `timingOf` runs before `plan` does, so refused times leave no series and no invitation behind.
  const session = calendar.plan({ agreement, creator, timing: timingOf(caller, plan), description });
  // Writes into the list of the new series itself, so the reminder holds for its other sessions
  // too.
  session.attendees[0]!.notifyBeforeSeconds = plan.creatorReminder ? reminderSeconds : 0;
  return session;
}

function update(caller: Caller, derivedUniqueId: string, plan: Plan): Session {
  const user = signedIn(caller);
  const calendar = caller.world.get(Calendar);
  const session = calendar.named(user, derivedUniqueId);
  if (session.series.creator.id !== user.id) throw new DisplayError('Only who planned a session can change it.');
  const invited = session.attendees.find(attendee => attendee.user.id !== user.id)!;
  // The other person may be named by attendee id or by user id.
  const ids = [invited.id, invited.user.id].map(Number);
  if (!ids.includes(plan.participantIds[0]!)) refuse('participantIds', 'The session is with somebody else.');
  // Read before the move, so that times which are refused leave the session where it was.
  const timing = timingOf(caller, plan);
  const description = plan.plannedSupportSession?.description;
  const moved = calendar.move(session, plan.update ?? 'single_occurrence', { timing, description });
  // Replaces the creator's reminder that `move` carried over; the invited one's stays.
  moved.attendees[0]!.notifyBeforeSeconds = plan.creatorReminder ? reminderSeconds : 0;
  calendar.tell('edited_event', moved, user);
  return moved;
}

interface Reply {
  rsvp: 'yes' | 'no' | 'not_responded';
  editOption?: Scope;
  exceptionReason?: string;
}

function reply(caller: Caller, derivedUniqueId: string, { rsvp, editOption, exceptionReason }: Reply): Session {
  const user = signedIn(caller);
  const calendar = caller.world.get(Calendar);
  const rsvpReason = exceptionReason || undefined;
  // `rsvpReason` is passed even when undefined, which clears the reason of an earlier answer. A
  // missing `editOption` falls back to the single session.
  return calendar.answer(calendar.named(user, derivedUniqueId), user, { rsvp, rsvpReason }, editOption);
}

interface Proposal extends Times {
  derivedUniqueId: string;
  scheduledEventAttendeeId: string;
  notes?: string;
}

function propose(caller: Caller, proposal: Proposal): RescheduleRequest {
  const user = signedIn(caller);
  const calendar = caller.world.get(Calendar);
  const session = calendar.named(user, proposal.derivedUniqueId);
  const own = session.attendees.find(({ id }) => id === proposal.scheduledEventAttendeeId);
  // The id must be that of the user's own entry; an unknown id fails here as well.
  if (own?.user.id !== user.id || session.series.creator.id === user.id) {
    throw new DisplayError('Only who was invited can propose another time.');
  }
  // A declined proposal counts too. Answering the session or withdrawing the proposal makes room
  // for another.
  if (own.requests.length) throw new DisplayError('There is a proposal already.');
  const timing = timingOf(caller, proposal);
  const start = DateTime.fromISO(timing.start, { zone: timing.timezone });
  const recurring = timing.recurrenceType !== 'one_off';
  const request: RescheduleRequest = {
    id: `${session.series.id}${caller.world.calls.length}`,
    derivedUniqueId: session.derivedUniqueId,
    startingAt: start.toISO({ suppressMilliseconds: true })!,
    endingAt: start.plus({ minutes: timing.minutes }).toISO({ suppressMilliseconds: true })!,
    status: 'pending',
    recurring,
    recurringRules: timing,
    notes: proposal.notes,
    timezone: timing.timezone,
  };
  // The scope follows the proposed rule, not that of the session: a one-off proposal for a weekly
  // session concerns that day, a repeating one also the days after it.
  const scope = recurring ? 'multiple_occurrence' : 'single_occurrence';
  const changed = calendar.change(session, user, { rsvp: 'not_responded', requests: [request] }, scope);
  calendar.tell('edited_event', changed, user);
  return request;
}

/** The other one's open proposal. */
function proposalTo(caller: Caller, id: string) {
  const user = signedIn(caller);
  const found = caller.world.get(Calendar).request(user, id);
  // Somebody's own proposal looks like an unknown one here, so nobody can accept or decline what
  // they proposed themselves.
  if (found.request.status !== 'pending' || found.proposer.id === user.id) throw new NotFound('proposal');
  return found;
}

function accept(caller: Caller, id: string): Session {
  const user = signedIn(caller);
  const calendar = caller.world.get(Calendar);
  const { request, session } = proposalTo(caller, id);
  // The zone is needed because `toFormat` below writes the clock time without an offset; otherwise
  // it would be that of the machine's zone.
  const start = DateTime.fromISO(request.startingAt, { zone: request.timezone });
  const timing = {
    ...request.recurringRules,
    start: start.toFormat("yyyy-MM-dd'T'HH:mm"),
    minutes: DateTime.fromISO(request.endingAt).diff(start, 'minutes').minutes,
    timezone: request.timezone,
  };
  const moved = calendar.move(session, request.recurring ? 'multiple_occurrence' : 'single_occurrence', { timing });
  // `move` left the invited one without an answer, but here both have agreed. These are the new
  // series' own entries, so the yes holds for its other sessions too.
  for (const attendee of moved.attendees) attendee.rsvp = 'yes';
  calendar.tell('edited_event', moved, user);
  return moved;
}

function decline(caller: Caller, id: string, declineReason?: string): void {
  const { request, session } = proposalTo(caller, id);
  // Edits the stored request in place, because lists for several days can share the one object.
  Object.assign(request, { status: 'declined', declineReason });
  caller.world.get(Calendar).tell('edited_event', session, signedIn(caller));
}

function withdraw(caller: Caller, id: string): void {
  const user = signedIn(caller);
  const calendar = caller.world.get(Calendar);
  const { request, session, proposer } = calendar.request(user, id);
  // The same choice as in `propose`, so that the proposal is cleared over the same span in which
  // it was entered.
  const scope = request.recurring ? 'multiple_occurrence' : 'single_occurrence';
  calendar.tell('edited_event', calendar.change(session, proposer, { requests: [] }, scope), user);
}

const done = { status: true };

export const sessionChanges: Record<string, Resolver> = {
  createScheduledEvent: (_, { input }, caller) => ({ scheduledEvent: create(caller, input.attributes) }),
  updateScheduledEvent: (_, { input }, caller) => ({
    scheduledEvent: update(caller, input.derivedUniqueId, input.attributes),
  }),
  updateScheduledEventRsvp: (_, { input }, caller) => ({
    scheduledEvent: reply(caller, input.derivedUniqueId, input.attributes),
  }),
  cancelScheduledEvent: (_, { input }, caller) => {
    const user = signedIn(caller);
    const calendar = caller.world.get(Calendar);
    const session = calendar.named(user, input.derivedUniqueId);
    // Either of the two can cancel. Unlike a no, this takes the session out instead of recording
    // an answer.
    calendar.remove(session, input.editOption ?? 'single_occurrence', user);
    return done;
  },
  updateScheduledEventNotifySeconds: (_, { input }, caller) => {
    const user = signedIn(caller);
    const calendar = caller.world.get(Calendar);
    const session = calendar.named(user, input.derivedUniqueId);
    const change = { notifyBeforeSeconds: input.attendeeReminderOption };
    // Applies to this one day, and without a push, as the other's calendar shows no change.
    return { scheduledEvent: calendar.change(session, user, change, 'single_occurrence') };
  },
  createScheduledEventRescheduleRequest: (_, { input }, caller) => ({
    scheduledEventRescheduleRequest: propose(caller, input.attributes),
  }),
  acceptScheduledEventRescheduleRequest: (_, { input }, caller) => ({ scheduledEvent: accept(caller, input.id) }),
  declineScheduledEventRescheduleRequest: (_, { input }, caller) => {
    decline(caller, input.id, input.declineReason);
    return done;
  },
  deleteScheduledEventRescheduleRequest: (_, { input }, caller) => {
    withdraw(caller, input.id);
    return done;
  },
  createSessionsFromAgreement: (_, { input }, caller) => {
    fromAgreement(caller, input.id);
    return done;
  },
  replaceSessionsFromAgreement: (_, { input }, caller) => {
    fromAgreement(caller, input.id, true);
    return done;
  },
};

/** Puts the times that the two agreed on into their calendars. */
function fromAgreement(caller: Caller, id: string, isReplacing = false): void {
  const user = signedIn(caller);
  const calendar = caller.world.get(Calendar);
  const agreement = caller.world
    .get(Agreements)
    .of(user)
    .find(agreement => agreement.id === id);
  if (!agreement) throw new NotFound('agreement');
  // Has to come before planning: the new series belong to the same agreement and would be removed
  // with the old.
  if (isReplacing) calendar.removeUpcoming(agreement, user);
  // Each timing becomes a series of its own, with its own invitation in the chat.
  for (const timing of timingsOf(agreement)) calendar.plan({ agreement, creator: user, timing });
}
