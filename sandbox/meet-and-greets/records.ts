/*
 * Keeps the sandbox's meet and greets in one list in memory, where a meeting gets its id on being
 * added and is found again by its conversation.
 */
import type { User } from '../accounts/users.ts';

export const meetingTypes = { physical: 'In person', virtual: 'Video call', phone_call: 'Phone call' };

export interface MeetAndGreet {
  id: string;
  conversationId: string;
  status: 'pending' | 'accepted' | 'declined' | 'cancelled';
  scheduledAt: Date;
  requestor: User;
  meetingType: keyof typeof meetingTypes;
  location?: string;
}

export class MeetAndGreets {
  readonly all: MeetAndGreet[] = [];

  add({ meetingType = 'virtual', ...meeting }: Omit<MeetAndGreet, 'id' | 'meetingType'> & Partial<MeetAndGreet>) {
    // The id is set last, so it wins over one that the caller passes along. The first meeting gets
    // 801 and the second 802; this stays unique as long as meetings are only ever added.
    const added: MeetAndGreet = { ...meeting, meetingType, id: String(this.all.length + 801) };
    this.all.push(added);
    return added;
  }

  /** The newest of a conversation. */
  in(conversationId: string): MeetAndGreet | undefined {
    return this.all.findLast(meeting => meeting.conversationId === conversationId);
  }
}
