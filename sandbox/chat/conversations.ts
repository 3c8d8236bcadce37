import { randomUUID } from 'node:crypto';
import type { User } from '../accounts/users.ts';
import { Agreements } from '../agreements/records.ts';
import { Jobs } from '../jobs/records.ts';
import type { World } from '../world.ts';

export interface Conversation {
  id: string;
  /** The chat service's name for it. */
  channelUrl: string;
  userIds: string[];
  /** How many messages each person has not read, by the person's id. */
  unread: Map<string, number>;
}

/** Who can write to whom. */
export class Conversations {
  readonly all: Conversation[] = [];
  private readonly world: World;

  constructor(world: World) {
    this.world = world;
    // Whoever agreed on work, applied or shared a job has written to the other.
    const agreed = world.get(Agreements).all;
    const asked = world.get(Jobs).requests.map(({ worker, job }) => ({ worker, client: job.client }));
    for (const { worker, client } of [...agreed, ...asked]) {
      if (!this.between(client, worker)) this.add(client, worker);
    }
    const [first] = this.all;
    first!.unread.set(first!.userIds[0]!, 1);
  }

  of(user: User): Conversation[] {
    return this.all.filter(({ userIds }) => userIds.includes(user.id));
  }

  /** The conversation of these two alone. */
  between(one: User, other: User): Conversation | undefined {
    return this.of(one).find(({ userIds }) => userIds.length === 2 && userIds.includes(other.id));
  }

  /** The first conversation of a person opens the chat to them. */
  open(...people: User[]): Conversation {
    const conversation = this.add(...people);
    for (const { id } of people) {
      this.world.push({ channel: 'ConversationExistChannel', userId: id, data: { conversation_exists: true } });
    }
    return conversation;
  }

  /** Somebody has written: the others have one message more to read. */
  write({ userIds, unread }: Conversation, author: User): void {
    for (const id of userIds.filter(id => id !== author.id)) {
      unread.set(id, (unread.get(id) ?? 0) + 1);
      this.tellUnread(id);
    }
  }

  read({ unread }: Conversation, reader: User): void {
    unread.delete(reader.id);
    this.tellUnread(reader.id);
  }

  unreadOf(userId: string): number {
    return this.all.reduce((sum, { unread }) => sum + (unread.get(userId) ?? 0), 0);
  }

  tellUnread(userId: string): void {
    this.world.push({ channel: 'SandboxChatChannel', userId, data: { unread: this.unreadOf(userId) } });
  }

  private add(...people: User[]): Conversation {
    const conversation: Conversation = {
      id: String(this.all.length + 501),
      channelUrl: `sandbox_channel_${this.all.length + 1}_${randomUUID().slice(0, 8)}`,
      userIds: people.map(({ id }) => id),
      unread: new Map(),
    };
    this.all.push(conversation);
    return conversation;
  }
}
