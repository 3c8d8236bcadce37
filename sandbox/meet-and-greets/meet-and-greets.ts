/*
 * Lets two people in a conversation arrange a meeting. propose checks the time and stores a
 * pending meeting, and respond moves it to accepted, declined or cancelled. After each of these
 * steps announce writes a message into the conversation, so the chat carries the history while the
 * record holds the current status. Access hangs on the conversation: conversationWith looks it up
 * among the caller's own, and find does so for each meeting it returns.
 */
import { DateTime } from 'luxon';
import { type Conversation, Conversations, own } from '../chat/conversations.ts';
import { type Caller, DisplayError, type Domain, NotFound, signedIn } from '../domain.ts';
import { type MeetAndGreet, MeetAndGreets, meetingTypes } from './records.ts';

interface Proposal {
  conversationId: number;
  scheduledAtDate: string;
  scheduledAtTime: string;
  scheduledAtTzoffset: number;
  meetingPlace?: string;
  meetingType: MeetAndGreet['meetingType'];
}

const answers = { accept: 'accepted', decline: 'declined', cancel: 'cancelled' } as const;

const conversationWith = (caller: Caller, id: string) => own(caller, conversation => conversation.id === id);

/** Everybody in the conversation reads what became of the meeting. */
function announce(caller: Caller, conversation: Conversation, { id, status }: MeetAndGreet, message = ''): void {
  // A pending meeting is announced as 'meet_and_greet_invited', any other under its status, such
  // as 'meet_and_greet_accepted'. The status must therefore be set before this is called.
  const customType = `meet_and_greet_${status === 'pending' ? 'invited' : status}`;
  const data = JSON.stringify({ meet_and_greet_id: Number(id) });
  caller.world.get(Conversations).write(conversation, signedIn(caller), { customType, message, data });
}

function propose(caller: Caller, proposal: Proposal): MeetAndGreet {
  const requestor = signedIn(caller);
  const conversation = conversationWith(caller, String(proposal.conversationId));
  const [date, time] = [proposal.scheduledAtDate, proposal.scheduledAtTime];
  // The text is first read as if it were UTC, and the offset then moves it to the true moment. The
  // offset is UTC minus local time in minutes, as JavaScript's getTimezoneOffset gives it: 9:00 AM
  // with -600 becomes 23:00 UTC on the day before.
  const written = DateTime.fromFormat(`${date} ${time}`, 'dd/MM/yyyy h:mm a', { zone: 'utc', locale: 'en-US' });
  const scheduledAt = written.plus({ minutes: proposal.scheduledAtTzoffset });
  const now = DateTime.fromJSDate(caller.world.now());
  // The validity test is needed by itself, since an invalid date compares as false both ways and
  // would pass the two range checks.
  if (!scheduledAt.isValid || scheduledAt < now || scheduledAt > now.plus({ days: 30 })) {
    const message = 'Must be within the next 30 days.';
    throw new DisplayError(message, { code: 'VALIDATION_ERROR', validation: { scheduledAt: message } });
  }
  const meeting = caller.world.get(MeetAndGreets).add({
    conversationId: conversation.id,
    status: 'pending',
    requestor,
    scheduledAt: scheduledAt.toJSDate(),
    meetingType: proposal.meetingType,
    location: proposal.meetingPlace,
  });
  announce(caller, conversation, meeting);
  return meeting;
}

function respond(caller: Caller, id: string, response: keyof typeof answers): MeetAndGreet {
  const meeting = find(caller, id);
  const isMine = meeting.requestor === signedIn(caller);
  const status = answers[response];
  // A pending meeting can take any of the three responses, an accepted one can only be cancelled,
  // and declined or cancelled are final. The one who proposed it may cancel but not accept or
  // decline.
  const isOpen = meeting.status === 'pending' || (response === 'cancel' && meeting.status === 'accepted');
  if (!status || !isOpen || (isMine && response !== 'cancel')) {
    throw new DisplayError('This meet and greet can no longer be changed.');
  }
  meeting.status = status;
  const message = response === 'cancel' ? `${signedIn(caller).firstName} has cancelled the meet and greet.` : '';
  announce(caller, conversationWith(caller, meeting.conversationId), meeting, message);
  return meeting;
}

/** Only those who are to meet learn of it. */
function find(caller: Caller, id: string): MeetAndGreet {
  const meeting = caller.world.get(MeetAndGreets).all.find(meeting => meeting.id === id);
  if (!meeting) throw new NotFound('meet and greet');
  // The result isn't used. The lookup is there to tie the meeting to a conversation of the caller
  // before it is returned.
  conversationWith(caller, meeting.conversationId);
  return meeting;
}

export const domain: Domain = {
  resolvers: {
    Query: {
      meetAndGreetMeetingTypeOptions: () => Object.entries(meetingTypes).map(([key, label]) => ({ key, label })),
      meetAndGreet: (_, { id }, caller) => find(caller, id),
    },
    Mutation: {
      createMeetAndGreet: (_, { input }, caller) => ({ meetAndGreet: propose(caller, input.attributes) }),
      respondToMeetAndGreet: (_, { input }, caller) => ({ meetAndGreet: respond(caller, input.id, input.response) }),
      dismissMeetAndGreet: (_, { input }, caller) => {
        // Stored on the conversation, so the meeting and its status stay as they are.
        conversationWith(caller, input.conversationId).dismissedMeetingBannerAt = caller.world.now();
        return input;
      },
    },
    MeetAndGreet: {
      conversation: (meeting: MeetAndGreet, _, caller) => conversationWith(caller, meeting.conversationId),
    },
  },
};
