/*
 * Puts the Sendbird library behind the app's own `ChatClient` interface. Calls go to the library
 * and its objects come back as plain snapshots, made by `toChannel`, `toMessage` and `toUser`, so
 * no library object reaches the screens. What happens without a call arrives through handlers that
 * `connect` registers, and leaves through `channelEvents$` and `userEvents$`. When the library
 * gives up a session, `hasEnded` hides its leftover user until a later `connect` has closed the
 * old session and opened a new one.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { inject, InjectionToken, Service } from '@angular/core';
import SendbirdChat, {
  ConnectionHandler,
  type PushTokenRegistrationState,
  type SendbirdError,
  type PushTriggerOption as SendbirdPushTriggerOption,
  SessionHandler,
  UserEventHandler,
} from '@sendbird/chat';
import {
  type GroupChannel,
  GroupChannelHandler,
  GroupChannelListOrder,
  GroupChannelModule,
  type HiddenChannelFilter,
  QueryType,
} from '@sendbird/chat/groupChannel';
import type { BaseMessage, UserMessage } from '@sendbird/chat/message';
import { environment } from '@env';
import { Subject } from 'rxjs';
import { describeFailure } from '@core/api';
import {
  type ChannelQueryOptions,
  type ChatChannel,
  type ChatClient,
  ChatError,
  type ChatEvent,
  type ChatMessage,
  type ChatUser,
  type MessageQueryOptions,
  type NewMessage,
  type PagedQuery,
  type PushService,
  type PushTriggerOption,
  type UserEvent,
} from './chat-client';

/**
 * The factory runs at the first injection, so the library starts only when something needs the
 * chat, and a test can provide a double instead. The group channel module has to be named here for
 * `sendbird.groupChannel` to exist.
 */
export const SENDBIRD = new InjectionToken('the chat vendor’s client', {
  factory: () => SendbirdChat.init({ appId: environment.sendBirdAppId, modules: [new GroupChannelModule()] }),
});

/**
 * One id serves for the connection, user event and channel handlers, so `disconnect` can remove
 * exactly what `listen` has added.
 */
const handlerId = 'SendbirdChatClient';

/** Speaks to the chat service through its vendor's own library. */
@Service()
export class SendbirdChatClient implements ChatClient {
  private readonly sendbird = inject(SENDBIRD);
  readonly channelEvents$ = new Subject<ChatEvent>();
  readonly userEvents$ = new Subject<UserEvent>();
  /** The library keeps the person of a connection that it has given up. */
  private hasEnded = false;

  /**
   * Null before the first connection and after an end, whatever the library still holds.
   */
  get currentUser(): ChatUser | null {
    return this.hasEnded ? null : this.sendbird.currentUser && toUser(this.sendbird.currentUser);
  }

  /**
   * `getToken` is kept for the whole session: it is called once for connecting and again whenever
   * the library asks. If connecting fails, the promise rejects, `hasEnded` stays as it was and no
   * handlers are added by this call.
   */
  async connect(userId: string, getToken: () => Promise<string>): Promise<ChatUser> {
    // An ended session is closed first, which also takes off its handlers. A failure to close it
    // is only logged, because it should not keep the person from connecting again.
    if (this.hasEnded) {
      await this.disconnect().catch(failure => console.error('The ended chat is not closed', describeFailure(failure)));
    }
    // Set before connecting, so the library can already ask for a token while the connection is
    // being made.
    this.sendbird.setSessionHandler(
      new SessionHandler({
        onSessionTokenRequired: (give, refuse) => {
          console.log('token required');
          // A rejected `getToken` goes to `refuse`, so the library hears of the failure and does
          // not wait for a token.
          getToken().then(give, refuse);
        },
        onSessionRefreshed: () => console.log('onSessionRefreshed'),
        onSessionClosed: () => {
          console.log('onSessionClosed');
          this.end();
        },
        // An error alone does not end the session; only `onSessionClosed` and a failed
        // reconnection do.
        onSessionError: failure => console.error(describeFailure(failure)),
      }),
    );
    const user = await this.sendbird.connect(userId, await getToken());
    // Cleared only once the new connection stands. Earlier, `currentUser` would show the old
    // person while connecting, or after it had failed.
    this.hasEnded = false;
    this.listen();
    return toUser(user);
  }

  /**
   * Handlers go first, so nothing that the library reports while closing reaches the streams. This
   * emits no `onEnded`, which is kept for ends that the app did not ask for.
   */
  async disconnect(): Promise<void> {
    this.sendbird.removeConnectionHandler(handlerId);
    this.sendbird.removeUserEventHandler(handlerId);
    this.sendbird.groupChannel.removeGroupChannelHandler(handlerId);
    await this.sendbird.disconnect();
  }

  setForeground(isInForeground: boolean): void {
    if (isInForeground) this.sendbird.setForegroundState();
    else this.sendbird.setBackgroundState();
  }

  getTotalUnreadMessageCount(): Promise<number> {
    return this.sendbird.groupChannel.getTotalUnreadMessageCount();
  }

  /**
   * The three filters are taken out because they need another form; the remaining options pass
   * through unchanged.
   */
  getChannelQuery({ hiddenChannelFilter, userIdsFilter, customTypesFilter, ...options }: ChannelQueryOptions) {
    // An empty list has length 0, and spreading 0 adds nothing, so that filter is left out of the
    // request. With two user ids, `AND` asks for channels that have both of them, not either.
    const query = this.sendbird.groupChannel.createMyGroupChannelListQuery({
      ...options,
      order: GroupChannelListOrder.LATEST_LAST_MESSAGE,
      hiddenChannelFilter: hiddenChannelFilter as HiddenChannelFilter,
      ...(customTypesFilter.length && { customTypesFilter }),
      ...(userIdsFilter.length && {
        userIdsFilter: { userIds: userIdsFilter, includeMode: true, queryType: QueryType.AND },
      }),
    });
    // The library's query keeps the position, so every `next` continues where the last one
    // stopped.
    return asPagedQuery(query, async () => (await query.next()).map(toChannel));
  }

  /**
   * Asks the service and not the library's cache, unlike the private `channel` that the actions
   * use to get an object to work on.
   */
  async getChannel(url: string): Promise<ChatChannel> {
    return toChannel(await this.sendbird.groupChannel.getChannelWithoutCache(url));
  }

  hide(url: string): Promise<void> {
    // The messages stay, and a new message does not bring the channel back into view: only
    // `unhide` does.
    return this.change(url, channel => channel.hide({ hidePreviousMessages: false, allowAutoUnhide: false }));
  }

  unhide(url: string): Promise<void> {
    return this.change(url, channel => channel.unhide());
  }

  freeze(url: string): Promise<void> {
    return this.change(url, channel => channel.freeze());
  }

  unfreeze(url: string): Promise<void> {
    return this.change(url, channel => channel.unfreeze());
  }

  async leave(url: string): Promise<void> {
    // Does not go through `change`, so no `onChannelChanged` is sent from here; the same holds for
    // `invite`.
    await (await this.channel(url)).leave();
  }

  async invite(url: string, userIds: string[]): Promise<void> {
    await (await this.channel(url)).inviteWithUserIds(userIds);
  }

  rename(url: string, name: string): Promise<void> {
    return this.change(url, channel => channel.updateChannel({ name }));
  }

  setMyPushTriggerOption(url: string, option: PushTriggerOption): Promise<void> {
    return this.change(url, channel => channel.setMyPushTriggerOption(option as SendbirdPushTriggerOption));
  }

  async markAsDelivered(url: string): Promise<void> {
    await (await this.channel(url)).markAsDelivered();
  }

  async markAsRead(url: string): Promise<void> {
    await (await this.channel(url)).markAsRead();
  }

  async startTyping(url: string): Promise<void> {
    await (await this.channel(url)).startTyping();
  }

  async endTyping(url: string): Promise<void> {
    await (await this.channel(url)).endTyping();
  }

  getMessagesQuery(url: string, options: MessageQueryOptions): PagedQuery<ChatMessage> {
    // Returns at once, though the channel must be fetched: the function given here runs at the
    // first `next`, and a failure to fetch shows there.
    return new MessagesQuery(async () => (await this.channel(url)).createPreviousMessageListQuery(options));
  }

  async sendMessage(url: string, message: NewMessage, onPending?: (message: ChatMessage) => void) {
    // Fetched before the promise is made, so a failure here means that nothing has been sent.
    const channel = await this.channel(url);
    // Turns the library's chained callbacks into one promise. `onPending` may be called before it
    // settles, with the message as it stands on its way; its `reqId` is passed on in both
    // snapshots.
    return new Promise<ChatMessage>((resolve, reject) => {
      channel
        .sendUserMessage(message)
        .onPending(pending => onPending?.(toMessage(pending)))
        .onSucceeded(sent => resolve(toMessage(sent)))
        .onFailed(failure => reject(toChatError(failure as SendbirdError)));
    });
  }

  async registerPushToken(service: PushService, token: string): Promise<void> {
    // Waiting for the call is not enough, since it can resolve with a state other than success. A
    // rejection by the library passes through as it is.
    expectSuccess(
      await (service === 'apns'
        ? this.sendbird.registerAPNSPushTokenForCurrentUser(token)
        : this.sendbird.registerFCMPushTokenForCurrentUser(token)),
    );
  }

  async unregisterPushToken(service: PushService, token: string): Promise<void> {
    expectSuccess(
      await (service === 'apns'
        ? this.sendbird.unregisterAPNSPushTokenForCurrentUser(token)
        : this.sendbird.unregisterFCMPushTokenForCurrentUser(token)),
    );
  }

  /** The library tells others of a change; the screens here want to know, too. */
  private async change(url: string, work: (channel: GroupChannel) => Promise<unknown>): Promise<void> {
    // Every action that should show on these screens passes here. If `work` fails, its error goes
    // to the caller and no event is sent.
    const channel = await this.channel(url);
    await work(channel);
    // The snapshot is taken after the work is done, from the same object that the work was called
    // on.
    this.channelEvents$.next({ name: 'onChannelChanged', details: [toChannel(channel)] });
  }

  private channel(url: string): Promise<GroupChannel> {
    // May answer from the library's cache, which is enough for an object to call actions on.
    return this.sendbird.groupChannel.getChannel(url);
  }

  private end(): void {
    // Set before the event goes out, because a subject calls its subscribers at once and they may
    // read `currentUser`, which must be null by then.
    this.hasEnded = true;
    this.userEvents$.next({ name: 'onEnded', details: [] });
  }

  /**
   * Called after each successful connection. It relies on the fixed `handlerId`, under which
   * `disconnect` finds these three handlers again.
   */
  private listen(): void {
    this.sendbird.addConnectionHandler(
      handlerId,
      new ConnectionHandler({
        onConnected: () => console.log('onConnected'),
        onDisconnected: () => console.log('onDisconnected'),
        onReconnectStarted: () => console.log('onReconnectStarted'),
        // The library stops trying here, so the session counts as ended, just as when it is
        // closed. A mere `onDisconnected` is only logged, since a reconnection may follow.
        onReconnectFailed: () => {
          console.log('onReconnectFailed');
          this.end();
        },
        onReconnectSucceeded: () => {
          console.log('onReconnectSucceeded');
          this.userEvents$.next({ name: 'onReconnected', details: [] });
        },
      }),
    );
    this.sendbird.addUserEventHandler(
      handlerId,
      new UserEventHandler({
        // Passes on the count for group channels alone, the kind of channel that this client works
        // with.
        onTotalUnreadMessageCountChanged: ({ groupChannelCount }) =>
          this.userEvents$.next({ name: 'onTotalUnreadMessageCountChanged', details: [groupChannelCount] }),
      }),
    );
    // Takes the event's name now and the channel later, which gives a ready handler. Freezing,
    // unfreezing and a change of operators are all told as `onChannelChanged`, as the new snapshot
    // already holds the difference.
    const tell = (name: PlainEvent) => (channel: object) =>
      this.channelEvents$.next({ name, details: [toChannel(channel as GroupChannel)] });
    this.sendbird.groupChannel.addGroupChannelHandler(
      handlerId,
      new GroupChannelHandler({
        onMessageReceived: (channel, message) => {
          // The type spells out a pair; without it the array would be inferred as a list of either
          // kind and not fit the event.
          const details: [ChatChannel, ChatMessage] = [toChannel(channel as GroupChannel), toMessage(message)];
          this.channelEvents$.next({ name: 'onMessageReceived', details });
        },
        onUserJoined: (channel, user) =>
          this.channelEvents$.next({ name: 'onUserJoined', details: [toChannel(channel), toUser(user)] }),
        onUserLeft: (channel, user) =>
          this.channelEvents$.next({ name: 'onUserLeft', details: [toChannel(channel), toUser(user)] }),
        onTypingStatusUpdated: tell('onTypingStatusUpdated'),
        onUndeliveredMemberStatusUpdated: tell('onUndeliveredMemberStatusUpdated'),
        onUnreadMemberStatusUpdated: tell('onUnreadMemberStatusUpdated'),
        onChannelChanged: tell('onChannelChanged'),
        onChannelFrozen: tell('onChannelChanged'),
        onChannelUnfrozen: tell('onChannelChanged'),
        onOperatorUpdated: tell('onChannelChanged'),
      }),
    );
  }
}

/** The events that say no more than that the channel is another now. */
type PlainEvent = Exclude<ChatEvent['name'], 'onMessageReceived' | 'onUserJoined' | 'onUserLeft'>;

/**
 * What the channel list and the message list have in common; they differ in the method that loads
 * a page.
 */
interface LibraryQuery {
  readonly hasNext: boolean;
  readonly isLoading: boolean;
}

/**
 * The getters read the library's query each time. Copied values would stay as they were at the
 * start, and `hasNext` would still be true after the last page.
 */
const asPagedQuery = <Row>(query: LibraryQuery, next: () => Promise<Row[]>): PagedQuery<Row> => ({
  get hasNext() {
    return query.hasNext;
  },
  get isLoading() {
    return query.isLoading;
  },
  next,
});

/** The library makes such a query from a channel, which has to be fetched first. */
class MessagesQuery implements PagedQuery<ChatMessage> {
  /**
   * Missing until the first `next` has fetched the channel.
   */
  private query?: LibraryQuery & { load(): Promise<BaseMessage[]> };

  constructor(private readonly make: () => Promise<NonNullable<MessagesQuery['query']>>) {}

  get hasNext(): boolean {
    // True before there is a query, so that a caller who checks it first does ask for the first
    // page.
    return this.query?.hasNext ?? true;
  }

  get isLoading(): boolean {
    return this.query?.isLoading ?? false;
  }

  async next(): Promise<ChatMessage[]> {
    // Made once and then kept, as it holds the position in the list. If making it fails, nothing
    // is stored and the following call tries again.
    this.query ??= await this.make();
    return (await this.query.load()).map(toMessage);
  }
}

/** The library tells most failures of push tokens by its answer alone. */
function expectSuccess(state: `${PushTokenRegistrationState}`): void {
  // Any other state, such as 'pending' or 'error', becomes an error that names it, so callers need
  // only handle a rejection.
  if (state !== 'success') throw new ChatError(`The chat's answer about push messages is "${state}"`);
}

/** The library's own numbers: the chat has not answered, whether the message has reached it or not. */
function toChatError({ message, code }: SendbirdError): ChatError {
  // From 800,000 up to but not including 900,000: 800180 counts as lost, 900060 as an answer that
  // refuses.
  const isLost = code >= 800_000 && code < 900_000;
  // Status 0 is how Angular marks a request without a response. Given as the cause, it lets
  // `isLost` treat a lost chat message like any lost request.
  return new ChatError(message, code, isLost ? new HttpErrorResponse({ status: 0 }) : undefined);
}

/**
 * Picks two fields by name, so the library's other fields never slip into the app's objects.
 */
const toUser = ({ userId, nickname }: ChatUser): ChatUser => ({ userId, nickname });

function toMessage(message: BaseMessage): ChatMessage {
  const { messageId, messageType, customType, data, createdAt } = message;
  // Only some kinds of message have these three fields, so each may be undefined. The cast to a
  // partial type makes the code below allow for that.
  const { sender, reqId, sendingStatus } = message as Partial<UserMessage>;
  // A message without a sender keeps it undefined, and one without a status counts as 'succeeded',
  // since it has come from the service.
  return {
    messageId,
    reqId,
    messageType: messageType as ChatMessage['messageType'],
    customType,
    message: message.message,
    data,
    sender: sender && { ...toUser(sender), profileUrl: sender.profileUrl },
    createdAt,
    sendingStatus: (sendingStatus ?? 'succeeded') as ChatMessage['sendingStatus'],
  };
}

function toChannel(channel: GroupChannel): ChatChannel {
  // Two tables by user id, which are merged into the members below.
  const [read, delivered] = [channel.getReadStatus(true), channel.getDeliveryStatus(true)];
  const { url, name, customType, memberCount, isHidden, isFrozen, createdAt, lastMessage, unreadMessageCount } =
    channel;
  // A member without an entry gets 0, a time before any message, and so counts as not having read
  // or received anything. The result is a copy: later changes to the library's channel need a new
  // snapshot to show.
  return {
    url,
    name,
    customType,
    members: channel.members.map(member => ({
      ...toUser(member),
      profileUrl: member.profileUrl,
      connectionStatus: member.connectionStatus,
      role: member.role ?? 'none',
      isBlockedByMe: member.isBlockedByMe,
      readAt: read?.[member.userId]?.readAt ?? 0,
      deliveredAt: delivered?.[member.userId]?.deliveryAt ?? 0,
    })),
    memberCount,
    myRole: channel.myRole,
    myPushTriggerOption: channel.myPushTriggerOption,
    isHidden,
    isFrozen,
    createdAt,
    lastMessage: lastMessage && toMessage(lastMessage),
    unreadMessageCount,
    typingUsers: channel.getTypingUsers().map(toUser),
  };
}
