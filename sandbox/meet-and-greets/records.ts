import type { User } from '../accounts/users.ts';

export interface MeetAndGreet {
  id: string;
  conversationId: string;
  status: 'pending' | 'accepted' | 'declined' | 'cancelled';
  scheduledAt: Date;
  requestor: User;
}

export class MeetAndGreets {
  readonly all: MeetAndGreet[] = [];

  add(meeting: Omit<MeetAndGreet, 'id'>): MeetAndGreet {
    const added = { id: String(this.all.length + 801), ...meeting };
    this.all.push(added);
    return added;
  }

  /** The newest of a conversation. */
  in(conversationId: string): MeetAndGreet | undefined {
    return this.all.findLast(meeting => meeting.conversationId === conversationId);
  }
}
