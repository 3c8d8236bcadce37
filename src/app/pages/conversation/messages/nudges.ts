/*
 * Lists the custom types that count as marketplace notices, and lets a template ask whether a type
 * is among them and whether it carries a certain flag.
 */
import { Pipe, type PipeTransform } from '@angular/core';

interface Nudge {
  /** The time stands beside it. */
  isTimestamped?: true;
  isReminder?: true;
}

/** The marketplace's own messages. */
export const nudges: Record<string, Nudge> = {
  'SENDBIRD:AUTO_EVENT_MESSAGE': {},
  'SENDBIRD:PRIVATE_JOB_24_HR_NO_REPLY': {},
  'SENDBIRD:TRIGGER_PRIVACY_PROTECTION_NUDGE': {},
  'SENDBIRD:SESSION_IMPRESSION_RESPONSE': { isTimestamped: true },
  'SENDBIRD:SESSION_IMPRESSION_PROMPT': {},
  'SENDBIRD:PROVIDE_WRITTEN_FEEDBACK_NUDGE': {},
  'SENDBIRD:SESSION_IMPRESSION_WRITTEN_FEEDBACK': {},
  'SENDBIRD:SYSTEM_MESSAGE': {},
  'SENDBIRD:REPLACEMENT_JOB': { isReminder: true },
  'SENDBIRD:MAKE_PROXY_VOICE_CALL': { isReminder: true },
  'SENDBIRD:PROXY_VOICE_CALL_NOTIFICATION': { isReminder: true },
  'SENDBIRD:MISSED_PROXY_VOICE_CALL': { isReminder: true },
  'SENDBIRD:BLOCK_EMAIL_SHARE': { isReminder: true },
};

@Pipe({ name: 'isSystemNudge' })
export class IsSystemNudgePipe implements PipeTransform {
  transform(customType: string, flag?: keyof Nudge): boolean {
    // Only own keys count, so an inherited name such as 'toString' is no notice.
    const nudge = Object.hasOwn(nudges, customType) ? nudges[customType] : undefined;
    // Without a flag it is enough to be listed, even with an empty entry.
    // 'SENDBIRD:SYSTEM_MESSAGE' asked for 'isTimestamped' gives false.
    return !!nudge && (!flag || !!nudge[flag]);
  }
}
