import type { Observable } from 'rxjs';

export interface ChatUser {
  /** The `uid` of a person of the marketplace. */
  userId: string;
  nickname: string;
}

export interface ChatMember extends ChatUser {
  /** Empty without a picture. */
  profileUrl: string;
  connectionStatus: 'online' | 'offline' | 'nonavailable';
  /** An operator is a group's admin. */
  role: 'operator' | 'none';
  isBlockedByMe: boolean;
  /** Messages up to this moment have been read, in milliseconds since the epoch. */
  readAt: number;
  /** Messages up to this moment have reached one of the person's devices. */
  deliveredAt: number;
}

export interface ChatMessage {
  /** 0 until the chat has taken it. */
  messageId: number;
  /** Of a message sent from here: the same before and after the chat has taken it. */
  reqId?: string;
  /** An admin message has no sender. */
  messageType: 'user' | 'admin' | 'file';
  /** Which of the marketplace's kinds it is. */
  customType: string;
  message: string;
  /** A JSON text, or empty. */
  data: string;
  sender?: ChatUser & { profileUrl: string };
  createdAt: number;
  sendingStatus: 'pending' | 'scheduled' | 'succeeded' | 'failed' | 'canceled';
}

export type PushTriggerOption = 'default' | 'all' | 'mention_only' | 'off';

/** A channel as it is at one moment, seen by the connected person. Events bring the newer ones. */
export interface ChatChannel {
  url: string;
  name: string;
  /** See `CustomChannelTypeEnum`. */
  customType: string;
  members: ChatMember[];
  memberCount: number;
  myRole: ChatMember['role'];
  myPushTriggerOption: PushTriggerOption;
  /** Archived. */
  isHidden: boolean;
  /** Nobody can write. */
  isFrozen: boolean;
  createdAt: number;
  lastMessage: ChatMessage | null;
  unreadMessageCount: number;
  /** The others who are writing at this moment. */
  typingUsers: ChatUser[];
}

/** Reads a list page by page and keeps its place. */
export interface PagedQuery<Row> {
  readonly hasNext: boolean;
  readonly isLoading: boolean;
  next(): Promise<Row[]>;
}

/** The channels whose last message is the newest come first. */
export interface ChannelQueryOptions {
  limit: number;
  includeEmpty: boolean;
  hiddenChannelFilter: 'all' | 'unhidden_only' | 'hidden_only';
  customTypesFilter: string[];
  /** Only channels to which all of these belong. */
  userIdsFilter: string[];
}

export interface MessageQueryOptions {
  limit: number;
  senderUserIdsFilter?: string[];
  customTypesFilter?: string[];
}

export interface NewMessage {
  message: string;
  customType: string;
  data: string;
}

/** Listens to the person's channels. Each call brings the channel as it is from then on. */
export interface ChannelEventHandler {
  onMessageReceived?(channel: ChatChannel, message: ChatMessage): void;
  onTypingStatusUpdated?(channel: ChatChannel): void;
  onUserJoined?(channel: ChatChannel, user: ChatUser): void;
  onUserLeft?(channel: ChatChannel, user: ChatUser): void;
  onUndeliveredMemberStatusUpdated?(channel: ChatChannel): void;
  onUnreadMemberStatusUpdated?(channel: ChatChannel): void;
  /** Its name, whether it is frozen, and the like. */
  onChannelChanged?(channel: ChatChannel): void;
}

/** What befalls the connected person rather than one channel. */
export interface UserEventHandler {
  onTotalUnreadMessageCountChanged?(count: number): void;
  /** After a break: what happened in between went unheard. */
  onReconnected?(): void;
  /** The connection has ended by itself and does not come back: it takes a new one. */
  onEnded?(): void;
}

/** One event as the client tells it: the name of the handler's method, and what it is called with. */
export type ChatEvent = {
  [Name in keyof ChannelEventHandler]-?: {
    name: Name;
    details: Parameters<NonNullable<ChannelEventHandler[Name]>>;
  };
}[keyof ChannelEventHandler];

export type UserEvent = {
  [Name in keyof UserEventHandler]-?: { name: Name; details: Parameters<NonNullable<UserEventHandler[Name]>> };
}[keyof UserEventHandler];

/** Whose push token it is: Apple's service or Firebase. */
export type PushService = 'apns' | 'fcm';

/** What the chat refuses comes as an error with its number. */
export class ChatError extends Error {
  readonly code: number;

  constructor(message: string, code = 0, cause?: unknown) {
    super(message, { cause });
    this.code = code;
  }
}

/** What the app asks of its chat service. One connection at a time. Channels are named by their address. */
export interface ChatClient {
  readonly currentUser: ChatUser | null;
  readonly channelEvents$: Observable<ChatEvent>;
  readonly userEvents$: Observable<UserEvent>;

  /** `getToken` is asked for a session token now, and again whenever the last one has run out. */
  connect(userId: string, getToken: () => Promise<string>): Promise<ChatUser>;
  /** Without a connection it does nothing. */
  disconnect(): Promise<void>;
  /** Whether the person has the app before them: who hasn't gets push messages. */
  setForeground(isInForeground: boolean): void;
  getTotalUnreadMessageCount(): Promise<number>;

  getChannelQuery(options: ChannelQueryOptions): PagedQuery<ChatChannel>;
  getChannel(url: string): Promise<ChatChannel>;
  /** It keeps its messages, and stays hidden when new ones come. */
  hide(url: string): Promise<void>;
  unhide(url: string): Promise<void>;
  freeze(url: string): Promise<void>;
  unfreeze(url: string): Promise<void>;
  leave(url: string): Promise<void>;
  invite(url: string, userIds: string[]): Promise<void>;
  rename(url: string, name: string): Promise<void>;
  setMyPushTriggerOption(url: string, option: PushTriggerOption): Promise<void>;
  markAsDelivered(url: string): Promise<void>;
  markAsRead(url: string): Promise<void>;
  startTyping(url: string): Promise<void>;
  endTyping(url: string): Promise<void>;

  /** Pages go back in time; within a page the oldest message comes first. */
  getMessagesQuery(url: string, options: MessageQueryOptions): PagedQuery<ChatMessage>;
  /** Gives the message as sent. `onPending` gets it at once, as it looks until then. */
  sendMessage(url: string, message: NewMessage, onPending?: (message: ChatMessage) => void): Promise<ChatMessage>;

  /** Lets the chat service push the connected person's messages to this phone. */
  registerPushToken(service: PushService, token: string): Promise<void>;
  unregisterPushToken(service: PushService, token: string): Promise<void>;
}
