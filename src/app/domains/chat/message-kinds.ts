import type { ChatMessage } from './chat-client';

/** What the marketplace itself says in a chat. */
type NudgeKind =
  | 'AUTO_EVENT_MESSAGE'
  | 'PRIVATE_JOB_24_HR_NO_REPLY'
  | 'TRIGGER_PRIVACY_PROTECTION_NUDGE'
  | 'SESSION_IMPRESSION_RESPONSE'
  | 'SESSION_IMPRESSION_PROMPT'
  | 'PROVIDE_WRITTEN_FEEDBACK_NUDGE'
  | 'SESSION_IMPRESSION_WRITTEN_FEEDBACK'
  | 'SYSTEM_MESSAGE'
  | 'REPLACEMENT_JOB'
  | 'MAKE_PROXY_VOICE_CALL'
  | 'PROXY_VOICE_CALL_NOTIFICATION'
  | 'MISSED_PROXY_VOICE_CALL'
  | 'BLOCK_EMAIL_SHARE';

/** The custom types of messages. Each has a row below, and a card in `pages/conversation/messages/cards/cards.ts`. */
export type MessageKind =
  | 'message'
  | 'single_link'
  | 'job'
  | 'lobby_invitation'
  | 'meet_and_greet_invited'
  | 'meet_and_greet_accepted'
  | 'meet_and_greet_declined'
  | 'meet_and_greet_cancelled'
  | 'scheduled_event_invited'
  | `SENDBIRD:${NudgeKind}`;

export interface Preview {
  icon?: string;
  text: string;
}

export interface Nudge {
  /** The time stands beside it. */
  isTimestamped?: true;
  isReminder?: true;
}

interface KindOfMessage {
  /** What the inbox shows where the message's own text is none for reading. */
  preview?: Preview | ((isMine: boolean) => Preview);
  /** What an open chat between two has anew when one comes; the allowed actions are the least of its record. */
  renews: 'conversation' | 'allowed actions' | 'suggested replies';
  /** The marketplace says it, in markup. */
  nudge?: Nudge;
}

const meetAndGreet = (state: string): KindOfMessage => ({
  preview: { icon: 'zv-calendar-fill', text: `Meet and greet ${state}` },
  renews: 'conversation',
});
const nudge = (facts: Nudge = {}): KindOfMessage => ({ renews: 'allowed actions', nudge: facts });
const reminder = nudge({ isReminder: true });

export const messageKinds: Record<MessageKind, KindOfMessage> = {
  message: { renews: 'allowed actions' },
  single_link: {
    preview: { icon: 'zv-edit-2-fill', text: 'COVID-19 screening questions' },
    renews: 'allowed actions',
  },
  job: { preview: { icon: 'zv-share-fill', text: 'Job shared' }, renews: 'allowed actions' },
  lobby_invitation: {
    preview: { icon: 'zv-video-line', text: 'Video call invitation' },
    renews: 'allowed actions',
  },
  meet_and_greet_invited: meetAndGreet('invite'),
  meet_and_greet_accepted: meetAndGreet('accepted'),
  meet_and_greet_declined: meetAndGreet('declined'),
  meet_and_greet_cancelled: meetAndGreet('cancelled'),
  scheduled_event_invited: {
    preview: isMine => ({ icon: 'zv-calendar-fill', text: isMine ? 'New planned session' : 'Planned session invite' }),
    renews: 'allowed actions',
  },
  'SENDBIRD:AUTO_EVENT_MESSAGE': nudge(),
  'SENDBIRD:PRIVATE_JOB_24_HR_NO_REPLY': nudge(),
  'SENDBIRD:TRIGGER_PRIVACY_PROTECTION_NUDGE': { renews: 'suggested replies', nudge: {} },
  'SENDBIRD:SESSION_IMPRESSION_RESPONSE': nudge({ isTimestamped: true }),
  'SENDBIRD:SESSION_IMPRESSION_PROMPT': nudge(),
  'SENDBIRD:PROVIDE_WRITTEN_FEEDBACK_NUDGE': nudge(),
  'SENDBIRD:SESSION_IMPRESSION_WRITTEN_FEEDBACK': nudge(),
  'SENDBIRD:SYSTEM_MESSAGE': nudge(),
  'SENDBIRD:REPLACEMENT_JOB': reminder,
  'SENDBIRD:MAKE_PROXY_VOICE_CALL': reminder,
  'SENDBIRD:PROXY_VOICE_CALL_NOTIFICATION': reminder,
  'SENDBIRD:MISSED_PROXY_VOICE_CALL': reminder,
  'SENDBIRD:BLOCK_EMAIL_SHARE': reminder,
};

/** What the app doesn't know is words to read. */
export const kindOf = ({ customType }: Pick<ChatMessage, 'customType'>): MessageKind =>
  Object.hasOwn(messageKinds, customType) ? (customType as MessageKind) : 'message';
