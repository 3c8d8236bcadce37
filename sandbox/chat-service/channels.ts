/*
 * Plays the chat service in memory: channels, their members and messages, and the events that tell
 * people of changes. Methods change a channel first and then mostly call tell, which sends each
 * member the channel as that member sees it. Read and delivered states are moments compared with
 * the messages' creation times, so unread counts are worked out afresh rather than stored. Events
 * leave through the world's push, unless the line is marked as broken.
 */
import { randomUUID } from 'node:crypto';
import type {
  ChatChannel,
  ChatEvent,
  ChatMember,
  ChatMessage,
  NewMessage,
  PushTriggerOption,
  UserEvent,
} from '../../src/app/domains/chat/chat-client.ts';
import { shortName } from '../accounts/user-fields.ts';
import { type User, Users } from '../accounts/users.ts';
import { Blocks } from '../blocks/records.ts';
import type { World } from '../world.ts';
import { ChatConnections } from './connections.ts';

/**
 * Both moments are in milliseconds and work as high-water marks: whatever was created up to readAt
 * counts as read. Zero means that nothing has been read or delivered yet.
 */
export interface Member {
  user: User;
  role: ChatMember['role'];
  isHidden: boolean;
  pushTriggerOption: PushTriggerOption;
  readAt: number;
  deliveredAt: number;
  /** Until this moment, unless the person goes on or stops before. */
  typingEnds?: NodeJS.Timeout;
}

/**
 * Messages stand oldest first, which the search for the last one and the receipts rely on.
 */
export interface Channel {
  url: string;
  name: string;
  customType: 'one_on_one' | 'group_chat';
  members: Member[];
  messages: ChatMessage[];
  isFrozen: boolean;
  createdAt: number;
}

/** What the chat says itself of a group's changes. It is nobody's last message, and nobody has to read it. */
export const groupEvent = 'SENDBIRD:AUTO_EVENT_MESSAGE';

/** Whoever writes is shown to do so for this long after each sign of it. */
const typingMs = 10_000;

/**
 * Words of the marketplace count as written too, since only the group's own notes carry this type.
 */
const isWritten = ({ customType }: ChatMessage) => customType !== groupEvent;

/** In place of the outside chat service: its channels and what is written there. */
export class Channels {
  readonly all: Channel[] = [];
  /** The back end hears of each message that a person sends. */
  readonly onSent: ((channel: Channel, message: ChatMessage) => void)[] = [];
  private readonly world: World;
  private lastMessageId = 700_000;

  constructor(world: World) {
    this.world = world;
  }

  byUrl(url: string): Channel | undefined {
    return this.all.find(channel => channel.url === url);
  }

  /** With the newest last message first. */
  of({ id }: User): Channel[] {
    // The filter makes a new list, so sorting leaves the order of all channels alone.
    return this.all
      .filter(({ members }) => members.some(({ user }) => user.id === id))
      .sort((one, other) => momentOf(other) - momentOf(one));
  }

  /**
   * The operator has to be the same object as one of the people; otherwise every member gets the
   * role none.
   */
  add(customType: Channel['customType'], people: User[], { name = '', operator }: { name?: string; operator?: User }) {
    const channel: Channel = {
      url: `sandbox_channel_${this.all.length + 1}_${randomUUID().slice(0, 8)}`,
      name,
      customType,
      members: people.map(user => memberOf(user, user === operator)),
      messages: [],
      isFrozen: false,
      createdAt: this.now(),
    };
    this.all.push(channel);
    return channel;
  }

  /** Without an author it is a word of the marketplace. */
  post(channel: Channel, message: Partial<NewMessage>, author?: User, createdAt = this.now()): ChatMessage {
    // The given message is spread last and replaces the empty defaults. If the last message stands
    // at 5000 and the clock also says 5000 or less, the new one gets 5001.
    const posted: ChatMessage = {
      messageId: ++this.lastMessageId,
      messageType: author ? 'user' : 'admin',
      customType: '',
      message: '',
      data: '',
      sender: author && { ...asChatUser(author), profileUrl: author.avatar ?? '' },
      // No two of a channel stand at the same moment: receipts are counted by it.
      createdAt: Math.max(createdAt, (channel.messages.at(-1)?.createdAt ?? 0) + 1),
      sendingStatus: 'succeeded',
      ...message,
    };
    // Has to come before the events, because they carry the last message and the unread count
    // taken from this list.
    channel.messages.push(posted);
    for (const member of channel.members) {
      // Writing marks everything up to the new message as read for its author.
      if (member.user === author) member.readAt = posted.createdAt;
      if (member.user === author || this.isOnline(member.user)) member.deliveredAt = posted.createdAt;
    }
    this.tell(channel, 'onMessageReceived', posted);
    // Group notes change no unread total, and neither do one's own messages, so those updates are
    // left out.
    if (isWritten(posted)) for (const { user } of channel.members) if (user !== author) this.tellUnread(user);
    return posted;
  }

  /** The chat's own note of what happened in a group. */
  note(channel: Channel, type: string, requester: User, more: object = {}): void {
    // The data is JSON text with the kind of event and the person behind it. Posting without an
    // author makes the note an admin message.
    const data = JSON.stringify({ type, requester: asRecord(requester), ...more });
    this.post(channel, { customType: groupEvent, message: type, data });
  }

  read(channel: Channel, user: User): void {
    const member = this.memberIn(channel, user);
    // With nothing unread, the receipt stays and nobody is told.
    if (!member || !unreadOf(channel, member)) return;
    member.readAt = member.deliveredAt = this.now();
    this.tell(channel, 'onUnreadMemberStatusUpdated');
    this.tellUnread(user);
  }

  deliver(channel: Channel, user: User): void {
    const member = this.memberIn(channel, user);
    // Does nothing if the last message has already been delivered, or if the channel is empty.
    if (!member || member.deliveredAt >= (channel.messages.at(-1)?.createdAt ?? 0)) return;
    member.deliveredAt = this.now();
    this.tell(channel, 'onUndeliveredMemberStatusUpdated');
  }

  type(channel: Channel, user: User, isTyping: boolean): void {
    const member = this.memberIn(channel, user);
    if (!member) return;
    const wasTyping = !!member.typingEnds;
    clearTimeout(member.typingEnds);
    // Each new sign replaces the timer, so typing ends ten seconds after the last one, through
    // this same method with false.
    member.typingEnds = isTyping ? setTimeout(() => this.type(channel, user, false), typingMs).unref() : undefined;
    // Repeated signs only prolong the typing; members hear of its start and its end.
    if (wasTyping !== isTyping) this.tell(channel, 'onTypingStatusUpdated');
  }

  invite(channel: Channel, by: User, userIds: string[]): void {
    const people = this.world.get(Users).all.filter(({ uid }) => userIds.includes(uid));
    // Leaves out people who are already members, so inviting them again adds no second entry and
    // no note.
    const added = people.filter(user => !this.memberIn(channel, user));
    if (!added.length) return;
    // The newcomers are added before the note and the events, so they receive these as well.
    channel.members.push(...added.map(user => memberOf(user, false)));
    this.note(channel, 'USER_JOIN', by, { users: added.map(asRecord) });
    for (const user of added) {
      this.tell(channel, 'onUserJoined', asChatUser(user));
      // It may be their first: then the back end opens the chat to them.
      this.world.push({ channel: 'ConversationExistChannel', userId: user.id, data: { conversation_exists: true } });
    }
  }

  /** Somebody leaves, or another takes them out. */
  remove(channel: Channel, user: User, by = user): void {
    // Told before the removal, so the person leaving still hears of it. The note that follows
    // reaches just those who remain.
    this.tell(channel, 'onUserLeft', asChatUser(user));
    channel.members = channel.members.filter(member => member.user !== user);
    const reason = by === user ? 'LEFT_BY_OWN_CHOICE' : 'REMOVED';
    this.note(channel, 'USER_LEAVE', by, { users: [asRecord(user)], reason });
    // Their total no longer includes this channel, so it is sent again.
    this.tellUnread(user);
  }

  change(channel: Channel, by: User, changes: Partial<Pick<Channel, 'name' | 'isFrozen'>>): void {
    // Kept from before the assignment, which overwrites the channel in place. The note needs the
    // old name, and is written only if the name differs; freezing alone sends just the event.
    const { name } = channel;
    Object.assign(channel, changes);
    if (channel.name !== name) {
      this.note(channel, 'CHANNEL_CHANGE', by, { changes: [{ key: 'name', old: name, new: channel.name }] });
    }
    this.tell(channel, 'onChannelChanged');
  }

  memberIn({ members }: Channel, { id }: User): Member | undefined {
    return members.find(({ user }) => user.id === id);
  }

  /**
   * A member is sure to be found, because the list holds only channels that the user belongs to.
   */
  unreadOf(user: User): number {
    return this.of(user).reduce((sum, channel) => sum + unreadOf(channel, this.memberIn(channel, user)!), 0);
  }

  /** The channel as this member sees it. */
  seenBy(channel: Channel, user: User): ChatChannel {
    // Somebody outside the channel can look at it too: they get the role none, no unread messages
    // and the default push option.
    const me = this.memberIn(channel, user);
    const { url, name, customType, members, isFrozen, createdAt } = channel;
    return {
      url,
      name,
      customType,
      members: members.map(({ user, role, readAt, deliveredAt }) => ({
        ...asChatUser(user),
        profileUrl: user.avatar ?? '',
        connectionStatus: this.isOnline(user) ? 'online' : 'offline',
        role,
        isBlockedByMe: this.world.get(Blocks).has(me?.user ?? user, user),
        readAt,
        deliveredAt,
      })),
      memberCount: members.length,
      myRole: me?.role ?? 'none',
      myPushTriggerOption: me?.pushTriggerOption ?? 'default',
      isHidden: !!me?.isHidden,
      isFrozen,
      createdAt,
      lastMessage: channel.messages.findLast(isWritten) ?? null,
      unreadMessageCount: me ? unreadOf(channel, me) : 0,
      typingUsers: members.filter(member => member.typingEnds && member !== me).map(({ user }) => asChatUser(user)),
    };
  }

  tellUnread(user: User): void {
    this.send(user, { name: 'onTotalUnreadMessageCountChanged', details: [this.unreadOf(user)] });
  }

  /** Mends the broken line, or breaks it. */
  breakLine(isBroken: boolean): void {
    const connections = this.world.get(ChatConnections);
    // Set before the events below, since send drops everything while the line is broken. Dropped
    // events are not sent later; people only learn that they are connected again. The Set tells a
    // person with several connections once.
    connections.isBroken = isBroken;
    if (isBroken) return;
    for (const user of new Set(connections.all.values())) this.send(user, { name: 'onReconnected', details: [] });
  }

  private tell(channel: Channel, name: ChatEvent['name'], ...details: unknown[]): void {
    // The view is built for each member, as unread count, role, blocks and typing users depend on
    // who looks.
    for (const { user } of channel.members) {
      this.send(user, { name, details: [this.seenBy(channel, user), ...details] } as ChatEvent);
    }
  }

  private send({ id: userId }: User, event: ChatEvent | UserEvent): void {
    if (this.world.get(ChatConnections).isBroken) return;
    this.world.push({ channel: 'SandboxChatChannel', userId, data: event });
  }

  private isOnline(user: User): boolean {
    return this.world.get(ChatConnections).isOnline(user);
  }

  private now(): number {
    return this.world.now().getTime();
  }
}

export const asChatUser = (user: User) => ({ userId: user.uid, nickname: shortName(user) });

const asRecord = (user: User) => ({ user_id: user.uid, nickname: asChatUser(user).nickname });

const memberOf = (user: User, isOperator: boolean): Member => ({
  user,
  role: isOperator ? 'operator' : 'none',
  isHidden: false,
  pushTriggerOption: 'default',
  readAt: 0,
  deliveredAt: 0,
});

/**
 * Without a written message, the channel's creation counts. Group notes do not move a channel up
 * the list.
 */
const momentOf = ({ messages, createdAt }: Channel) => messages.findLast(isWritten)?.createdAt ?? createdAt;

/**
 * With readAt at 5000, a message at 4000 is read, one at 5001 from another person is unread, and
 * one's own at 5002 is skipped, which makes 1. Marketplace messages have no sender and so count
 * for every member.
 */
const unreadOf = ({ messages }: Channel, { user, readAt }: Member) =>
  messages.filter(message => isWritten(message) && message.createdAt > readAt && message.sender?.userId !== user.uid)
    .length;
