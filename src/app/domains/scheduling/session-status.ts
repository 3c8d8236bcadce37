import {
  type Attendee,
  hasAttendeeDeclined,
  hasDeclinedRescheduleRequest,
  hasPendingRescheduleRequest,
  type ScheduledEvent,
} from './planned-session';
import { DEFAULT_SESSION_SUMMARY_OPTIONS, type SessionSummaryOptions } from './session-options';

/** Where a session stands, in one line. */
export interface SessionStatus {
  icon: 'close-circle-outline' | 'zv-clock-line' | 'zv-info-line';
  /** Of the icon. */
  color: 'red-500' | '';
  /** Of the text. */
  class: 'red-500' | 'grey-500' | '';
  description: string;
  heading?: string;
}

type Options = Partial<SessionSummaryOptions>;
type Maybe<Record> = Record | null | undefined;

const refused = (description: string): SessionStatus => ({
  icon: 'close-circle-outline',
  color: 'red-500',
  class: 'red-500',
  description,
});
const waiting = (description: string): SessionStatus => ({
  icon: 'zv-info-line',
  color: '',
  class: 'grey-500',
  description,
});
const proposed = (description: string): SessionStatus => ({
  icon: 'zv-clock-line',
  color: '',
  class: 'grey-500',
  heading: 'New time proposed',
  description,
});
const accepted = (description: string): SessionStatus => ({ icon: 'zv-info-line', color: '', class: '', description });

/** Picks the short or the long words. */
const wording = (options: Options) => {
  const { showExtendedInfo } = { ...DEFAULT_SESSION_SUMMARY_OPTIONS, ...options };
  return { isLong: showExtendedInfo, say: (short: string, long: string) => (showExtendedInfo ? long : short) };
};

/** For the one who planned the session. */
export function getSummaryScheduledByMe(
  event: Maybe<ScheduledEvent>,
  participant: Maybe<Attendee>,
  options: Options = {},
): SessionStatus | undefined {
  if (!event || !participant) return undefined;
  const { isLong, say } = wording(options);
  const name = participant.user.firstName;
  if (participant.rsvp === 'no') return refused(say(`${name} declined.`, `${name} declined this session.`));
  // Whatever the other one has answered or proposed by then.
  if (hasAttendeeDeclined(event)) return isLong ? refused('You cancelled this session.') : undefined;
  if (hasPendingRescheduleRequest(event)) {
    return proposed(say(`${name} proposed a new time.`, `${name} proposed a new time for this session.`));
  }
  if (participant.rsvp === 'not_responded') {
    const text = `Waiting for ${name} to reply.`;
    return waiting(say(text, `You added a planned session. ${text}`));
  }
  if (!isLong) return undefined;
  return accepted(`${name} accepted.`);
}

/** For the one who was invited; the other is the creator. */
export function getSummaryNotScheduledByMe(
  event: ScheduledEvent,
  participant: Maybe<Attendee>,
  current: Maybe<Attendee>,
  options: Options = {},
): SessionStatus | undefined {
  if (!participant || !current) return undefined;
  const { isLong, say } = wording(options);
  const name = participant.user.firstName;
  if (hasAttendeeDeclined(event)) return getSummaryForEventCancelledOrDeclined(participant, current, options);
  if (hasPendingRescheduleRequest(event)) {
    const text = 'You proposed a new time.';
    return proposed(say(text, `${text} Waiting for ${name} to respond.`));
  }
  if (hasDeclinedRescheduleRequest(event)) {
    return {
      icon: 'zv-clock-line',
      color: 'red-500',
      class: 'red-500',
      heading: 'Reschedule declined',
      description: say(
        'Reschedule declined. Waiting for you to respond.',
        `${name} declined your proposed new time. Your session has reverted back to the previous time. Respond to accept, decline or reschedule.`,
      ),
    };
  }
  if (current.rsvp === 'not_responded') {
    const text = 'Waiting for you to reply.';
    return waiting(say(text, `${name} added a planned session. ${text}`));
  }
  return isLong ? accepted('You accepted.') : undefined;
}

export function getSummaryForEventCancelledOrDeclined(
  participant: Attendee,
  current: Attendee,
  options: Options = {},
): SessionStatus | undefined {
  const name = participant.user.firstName;
  if (participant.rsvp === 'no') {
    return refused(wording(options).say(`${name} cancelled session.`, `${name} cancelled this session.`));
  }
  return current.rsvp === 'no' ? refused('You declined.') : undefined;
}
