import type { Type } from '@angular/core';
import type { MessageKind } from '@domains/chat/message-kinds';
import { JobCardComponent } from './job-card.component';
import { LinkCardComponent } from './link-card.component';
import { MeetingCardComponent } from './meeting-card.component';
import type { MessageCard } from './message-card';
import { SessionCardComponent } from './session-card.component';
import { SystemNudgeComponent } from './system-nudge.component';
import { TextCardComponent } from './text-card.component';
import { VideoCallCardComponent } from './video-call-card.component';

/** What draws each kind of message. */
export const cards: Record<MessageKind, Type<MessageCard>> = {
  message: TextCardComponent,
  single_link: LinkCardComponent,
  job: JobCardComponent,
  lobby_invitation: VideoCallCardComponent,
  meet_and_greet_invited: MeetingCardComponent,
  meet_and_greet_accepted: MeetingCardComponent,
  meet_and_greet_declined: MeetingCardComponent,
  meet_and_greet_cancelled: MeetingCardComponent,
  scheduled_event_invited: SessionCardComponent,
  'SENDBIRD:AUTO_EVENT_MESSAGE': SystemNudgeComponent,
  'SENDBIRD:PRIVATE_JOB_24_HR_NO_REPLY': SystemNudgeComponent,
  'SENDBIRD:TRIGGER_PRIVACY_PROTECTION_NUDGE': SystemNudgeComponent,
  'SENDBIRD:SESSION_IMPRESSION_RESPONSE': SystemNudgeComponent,
  'SENDBIRD:SESSION_IMPRESSION_PROMPT': SystemNudgeComponent,
  'SENDBIRD:PROVIDE_WRITTEN_FEEDBACK_NUDGE': SystemNudgeComponent,
  'SENDBIRD:SESSION_IMPRESSION_WRITTEN_FEEDBACK': SystemNudgeComponent,
  'SENDBIRD:SYSTEM_MESSAGE': SystemNudgeComponent,
  'SENDBIRD:REPLACEMENT_JOB': SystemNudgeComponent,
  'SENDBIRD:MAKE_PROXY_VOICE_CALL': SystemNudgeComponent,
  'SENDBIRD:PROXY_VOICE_CALL_NOTIFICATION': SystemNudgeComponent,
  'SENDBIRD:MISSED_PROXY_VOICE_CALL': SystemNudgeComponent,
  'SENDBIRD:BLOCK_EMAIL_SHARE': SystemNudgeComponent,
};
