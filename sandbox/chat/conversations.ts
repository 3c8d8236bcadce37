import type { NewMessage } from '../../src/app/domains/chat/chat-client.ts';
import type { User } from '../accounts/users.ts';
import { Agreements } from '../agreements/records.ts';
import { type Channel, Channels } from '../chat-service/channels.ts';
import { type Caller, NotFound, signedIn } from '../domain.ts';
import { Jobs } from '../jobs/records.ts';
import type { World } from '../world.ts';
import { talksAtStart } from './talks-at-start.ts';

/** The back end's record of a chat channel. */
export interface Conversation {
  id: string;
  /** The chat service's name for it. */
  channelUrl: string;
  /** Of everybody who is in it now. */
  readonly userIds: string[];
  /** Ids of those who have read the code of conduct here. */
  readCodeOfConduct: Set<string>;
  /** Ids of those who want no calls from the other. */
  blockedCalls: Set<string>;
  /** When each number for a call was given out. */
  calls: number[];
  /** The client has closed the warning against working together elsewhere. */
  hasDismissedWarning: boolean;
  dismissedMeetingBannerAt?: Date;
}

/** Who can write to whom. */
export class Conversations {
  readonly all: Conversation[] = [];
  private readonly world: World;
  private readonly channels: Channels;

  constructor(world: World) {
    this.world = world;
    this.channels = world.get(Channels);
    // Whoever agreed on work, applied or shared a job has written to the other.
    const agreed = world.get(Agreements).all;
    const asked = world.get(Jobs).requests.map(({ worker, job }) => ({ worker, client: job.client }));
    for (const { worker, client } of [...agreed, ...asked]) {
      if (!this.between(client, worker)) this.add('one_on_one', [client, worker]);
    }
    talksAtStart(this, world);
    this.channels.onSent.push((channel, { data }) => {
      if (data.includes('"can_mask_phone_number":true')) this.protectPrivacy(channel);
    });
  }

  of(user: User): Conversation[] {
    return this.all.filter(({ userIds }) => userIds.includes(user.id));
  }

  byUrl(url: string): Conversation | undefined {
    return this.all.find(({ channelUrl }) => channelUrl === url);
  }

  /** The conversation of these two alone. */
  between(one: User, other: User): Conversation | undefined {
    return this.of(one).find(
      conversation =>
        conversation.userIds.includes(other.id) && this.channelOf(conversation).customType === 'one_on_one',
    );
  }

  channelOf({ channelUrl }: Conversation): Channel {
    return this.channels.byUrl(channelUrl)!;
  }

  /** The first conversation of a person opens the chat to them. */
  open(...people: User[]): Conversation {
    return this.announce(this.add('one_on_one', people), people);
  }

  openGroup(people: User[], operator: User, name: string): Conversation {
    const group = this.add('group_chat', people, { name, operator });
    this.channels.note(this.channelOf(group), 'CHANNEL_CREATE', operator);
    return this.announce(group, people);
  }

  /** The back end writes in somebody's name. */
  write(conversation: Conversation, author: User, message: Partial<NewMessage>): void {
    this.channels.post(this.channelOf(conversation), { customType: 'message', ...message }, author);
  }

  /** Who hands out a number before there is an agreement is offered another way. */
  protectPrivacy(channel: Channel): void {
    const message = 'Keep your phone number private: call and meet through Zelvo until you have an agreement.';
    this.channels.post(channel, { customType: 'SENDBIRD:TRIGGER_PRIVACY_PROTECTION_NUDGE', message });
  }

  add(type: Channel['customType'], people: User[], more: { name?: string; operator?: User } = {}): Conversation {
    const channel = this.channels.add(type, people, more);
    const conversation: Conversation = {
      id: String(this.all.length + 501),
      channelUrl: channel.url,
      get userIds() {
        return channel.members.map(({ user }) => user.id);
      },
      readCodeOfConduct: new Set(),
      blockedCalls: new Set(),
      calls: [],
      hasDismissedWarning: false,
    };
    this.all.push(conversation);
    return conversation;
  }

  private announce(conversation: Conversation, people: User[]): Conversation {
    for (const { id } of people) {
      this.world.push({ channel: 'ConversationExistChannel', userId: id, data: { conversation_exists: true } });
    }
    return conversation;
  }
}

/** Only those who take part in a conversation learn of it. */
export function own(caller: Caller, isWanted: (conversation: Conversation) => boolean): Conversation {
  const conversation = caller.world.get(Conversations).of(signedIn(caller)).find(isWanted);
  if (!conversation) throw new NotFound('conversation');
  return conversation;
}
