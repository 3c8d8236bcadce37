import { inject, Service, signal } from '@angular/core';
import {
  BehaviorSubject,
  catchError,
  concatMap,
  defer,
  distinctUntilChanged,
  EMPTY,
  map,
  merge,
  type Observable,
  of,
  retry,
  Subject,
  Subscription,
  switchMap,
  take,
  timer,
} from 'rxjs';
import { AccountService } from '../account/account.service';
import { answered, ApiService, describeFailure, isRequestEnded } from '../api';
import type { SendbirdChannelAttributes, SharePostedJobInput } from '../api/schema.generated';
import { Phone } from '../device/phone';
import { LiveChannels } from '../live/live-channels';
import { AuthService } from '../session';
import { Latest } from '../util/latest';
import { Turns } from '../util/turns';
import { sendbirdChannelDetailDocument as allowedActionsDocument } from './allowed-actions.generated';
import {
  createSendbirdChannelDocument,
  removeUserSendbirdChannelDocument,
  sharePostedJobDocument,
  triggerPrivacyProtectionNudgeDocument,
} from './channels.generated';
import type {
  ChannelEventHandler,
  ChannelQueryOptions,
  ChatChannel,
  ChatClient,
  ChatMessage,
  ChatUser,
  MessageQueryOptions,
  PagedQuery,
  PushTriggerOption,
  UserEventHandler,
} from './chat-client';
import type { AllowedActions, ConversationRecord, GroupConversationRecord } from './conversation-record';
import { sendbirdChannelDetailDocument as groupConversationDocument } from './group-conversation.generated';
import { sendbirdChannelDetailDocument as oneToOneConversationDocument } from './one-to-one-conversation.generated';
import { SbConnectionGqlService } from './sb-connection-gql.service';
import { SbInstanceService } from './sb-instance.service';

/** The account types whose people chat. */
export const CHAT_ACCOUNT_TYPES = ['Carer', 'Consumer'];

export const CustomChannelTypeEnum = { OneOnOne: 'one_on_one', GroupChat: 'group_chat' } as const;

export const MessageStatusEnum = {
  PENDING: 'pending',
  FAILED: 'failed',
  SENT: 'sent',
  DELIVERED: 'delivered',
  READ: 'read',
} as const;
export type MessageStatus = (typeof MessageStatusEnum)[keyof typeof MessageStatusEnum];

export interface TypingEvent {
  channel: ChatChannel;
  /** Differs from event to event, also where the channel is the same. */
  rerenderTrigger: string;
}

/**
 * `opening` until it is known whether the person may chat; `closed` for who isn't approved or has nobody to talk to;
 * `failed` while the chat can't be reached, which is tried again and again.
 */
export type ChatState = 'opening' | 'open' | 'closed' | 'failed';

const longestPauseMs = 60_000;

/** The app's only face of the chat. It connects who is approved and has somebody to talk to. */
@Service()
export class ChatService {
  private readonly auth = inject(AuthService);
  private readonly api = inject(ApiService);
  private readonly accountService = inject(AccountService);
  private readonly liveChannels = inject(LiveChannels);
  private readonly phone = inject(Phone);
  private readonly sbInstanceService = inject(SbInstanceService);
  private readonly sbConnectionGqlService = inject(SbConnectionGqlService);

  private readonly sendbirdConnectedUser = new BehaviorSubject<ChatUser | null>(null);
  private readonly unreadCount$ = new BehaviorSubject<number | null>(0);
  private readonly channelTypingIndicator$ = new BehaviorSubject<TypingEvent | null>(null);
  private readonly conversionExist = new BehaviorSubject<boolean | null>(null);
  private readonly reachable = signal<ChatState>('closed');
  readonly state = this.reachable.asReadonly();

  private readonly channelEventHandlers = new Map<string, ChannelEventHandler>();
  private readonly userEventHandlers = new Map<string, UserEventHandler>();
  /** Connecting and disconnecting never overlap: what was asked for last holds in the end. */
  private readonly turns = new Turns();
  private readonly newest = new Latest();
  private readonly counts = new Latest();
  private readonly impatience = new Subject<void>();
  private nextTry = Subscription.EMPTY;
  private accountStatusSubscription = Subscription.EMPTY;
  private conversationExistSubscription = Subscription.EMPTY;

  /** Whether staff or an organisation look at the person's chats. Then nothing may count as read. */
  isLoggedInUserAdminOrOrg = false;

  constructor() {
    this.sbInstanceService.channelEvents$.subscribe(({ name, details }) => {
      for (const handler of [...this.channelEventHandlers.values()]) call(handler, name, details);
    });
    this.sbInstanceService.userEvents$.subscribe(({ name, details }) => {
      for (const handler of [...this.userEventHandlers.values()]) call(handler, name, details);
    });
    this.addUserEventHandler('ChatServiceUserEventHandler', {
      onTotalUnreadMessageCountChanged: count => {
        this.counts.drop();
        this.unreadCount$.next(Number(count));
      },
      onReconnected: () => {
        this.channelTypingIndicator$.next(null); // who has stopped meanwhile went unheard
        void this.watchForUnreadCount();
      },
    });
    this.addChannelEventHandler('ChatServiceChannelHandler', {
      onTypingStatusUpdated: channel =>
        this.channelTypingIndicator$.next({ channel, rerenderTrigger: String(Date.now()) }),
    });
    this.auth.userAuthStatusSubject.pipe(distinctUntilChanged()).subscribe(isSignedIn => {
      if (isSignedIn) this.start();
      else this.stop();
    });
  }

  /** The connected person; null while the chat is closed. */
  getSendBirdUser(): Observable<ChatUser | null> {
    return this.sendbirdConnectedUser.asObservable();
  }

  /** How many chat messages are unread; null after the connection has closed. */
  getUnreadCount(): Observable<number | null> {
    return this.unreadCount$.asObservable();
  }

  getChannelTypingIndicator(): Observable<TypingEvent | null> {
    return this.channelTypingIndicator$.asObservable();
  }

  /** Whether the person has any conversation; null until that is known. */
  getConversationExists(): Observable<boolean | null> {
    return this.conversionExist.asObservable();
  }

  /** Ends the wait for the next attempt to reach the chat, for somebody who doesn't want to wait. */
  tryAgain(): void {
    this.impatience.next();
  }

  // The connection

  /** Who is signed in is connected for as long as there is any conversation. */
  connectUser(): void {
    this.reachable.set('opening');
    this.subscribeToConversationExists();
  }

  /** Opens the chat to an approved person. Who is connected already stays so. */
  connectUserToSendBird(): Promise<void> {
    return this.turns.take(async () => {
      const isApproved = await this.auth.inThisSession(this.isUserApproved());
      if (!isApproved) return this.reachable.set('closed');
      const uid = this.auth.getUser()!.custom.user_uid;
      const client = await this.auth.inThisSession(this.sbInstanceService.load());
      if (client.currentUser?.userId !== uid) {
        if (client.currentUser) await this.closeConnection();
        const getToken = () => this.sbConnectionGqlService.generateSendbirdSessionToken();
        const { sessionNumber } = this.auth;
        const user = await this.sbInstanceService.connectUser(uid, getToken);
        if (sessionNumber !== this.auth.sessionNumber) return; // the sign-out disconnects next
        void this.watchForUnreadCount();
        this.sendbirdConnectedUser.next(user);
        client.setForeground(true);
      }
      this.reachable.set('open');
    });
  }

  disconnect(): Promise<void> {
    return this.turns.take(async () => {
      this.reachable.set('closed');
      await this.closeConnection();
    });
  }

  /** For a phone on which nobody is signed in any more. */
  endLeftPushes(): Promise<void> {
    return this.turns.take(async () => {
      if (!this.auth.isUserLoggedIn()) await this.sbInstanceService.endLeftPushes();
    });
  }

  async isUserApproved(): Promise<boolean> {
    return this.isChatUser() && (await this.accountService.account()).approved === true;
  }

  /** Approval opens the chat, its loss closes it. */
  subscribeToAccountStatus(): void {
    this.unsubscribeFromAccountStatusChannel();
    this.accountStatusSubscription = this.liveChannels
      .messages<{ approved: boolean }>('UserApprovalStatusChannel')
      .pipe(
        map(({ approved }) => approved),
        distinctUntilChanged(),
      )
      .subscribe(approved => {
        const { user } = this.accountService;
        if (!user || user.approved === approved) return;
        this.accountService.changeCopy({ approved });
        void this.openOrClose(approved);
      });
  }

  unsubscribeFromAccountStatusChannel(): void {
    this.accountStatusSubscription.unsubscribe();
  }

  /** The first conversation opens the chat, the end of the last one closes it. */
  subscribeToConversationExists(): void {
    this.unsubscribeFromConversationExists();
    // Asked at once, and again when the channel stands: a change in between would go unheard.
    const questions = new Subject<null>();
    const messages = this.liveChannels.messages<{ conversation_exists?: boolean }>('ConversationExistChannel', {}, () =>
      questions.next(null),
    );
    this.conversationExistSubscription = merge(of(null), questions, messages)
      .pipe(
        switchMap(message => (message ? of(!!message.conversation_exists) : this.askForConversations())),
        distinctUntilChanged(),
        concatMap(async exists => {
          await this.openOrClose(exists);
          return exists;
        }),
      )
      .subscribe(exists => this.conversionExist.next(exists));
  }

  unsubscribeFromConversationExists(): void {
    this.conversationExistSubscription.unsubscribe();
  }

  async getConversationExistance(): Promise<boolean> {
    const answer = await answered(
      this.api.get<{ conversation_exists: boolean }>('/conversations/exist', { auth: true }),
    );
    return !!answer.conversation_exists;
  }

  // Events. A screen takes `listenToChannels`.

  addUserEventHandler(id: string, handler: UserEventHandler): void {
    this.userEventHandlers.set(id, handler);
  }

  removeUserEventHandler(id: string): void {
    this.userEventHandlers.delete(id);
  }

  addChannelEventHandler(id: string, handler: ChannelEventHandler): void {
    this.channelEventHandlers.set(id, handler);
  }

  removeChannelEventHandler(id: string): void {
    this.channelEventHandlers.delete(id);
  }

  // Channels

  getChannelQuery(overrides: Partial<ChannelQueryOptions> = {}): PagedQuery<ChatChannel> {
    return this.client.getChannelQuery({
      limit: 25,
      includeEmpty: false,
      hiddenChannelFilter: 'unhidden_only',
      customTypesFilter: [],
      userIdsFilter: [],
      ...overrides,
    });
  }

  getArchivedChannelQuery(): PagedQuery<ChatChannel> {
    return this.getChannelQuery({ hiddenChannelFilter: 'hidden_only' });
  }

  /** The next page. That it arrived is told to who wrote the messages. */
  async getChannels(query: PagedQuery<ChatChannel>): Promise<ChatChannel[]> {
    const channels = await query.next();
    this.markAsDelivered(channels);
    return channels;
  }

  async getChannel(url: string): Promise<ChatChannel> {
    return this.client.getChannel(url);
  }

  /** The channel of these two, also when it is archived; nothing before anybody has written in it. */
  async findChannel(one: string, other: string): Promise<ChatChannel | undefined> {
    const query = this.getChannelQuery({
      limit: 1,
      hiddenChannelFilter: 'all',
      customTypesFilter: [CustomChannelTypeEnum.OneOnOne],
      userIdsFilter: [one, other],
    });
    return (await query.next())[0];
  }

  async archiveChannel({ url }: ChatChannel): Promise<void> {
    await this.client.hide(url);
  }

  async unarchiveChannel({ url }: ChatChannel): Promise<void> {
    await this.client.unhide(url);
  }

  unarchiveConversation(channel: ChatChannel): Promise<void> {
    return this.unarchiveChannel(channel);
  }

  /** Which messages of the channel are pushed to the person's phone. */
  async setMyPushTriggerOption({ url }: ChatChannel, option: PushTriggerOption): Promise<void> {
    await this.client.setMyPushTriggerOption(url, option);
  }

  markAsDelivered(channels: ChatChannel | ChatChannel[]): void {
    if (this.isLoggedInUserAdminOrOrg) return;
    for (const { url, unreadMessageCount } of [channels].flat()) {
      if (!unreadMessageCount) continue;
      this.client
        .markAsDelivered(url)
        .catch(failure => console.error('Error in markAsDelivered', describeFailure(failure)));
    }
  }

  /** Staff who look at somebody's chats leave no trace in them. */
  async updateChannelStatusIfAllowed(update: () => Promise<void>): Promise<void> {
    if (!this.isSeenByOthers()) await update();
  }

  async markAsRead({ url }: ChatChannel): Promise<void> {
    await this.updateChannelStatusIfAllowed(() => this.client.markAsRead(url));
  }

  /** Shows the others that the person writes, or has stopped. */
  async setTyping({ url }: ChatChannel, isTyping: boolean): Promise<void> {
    await (isTyping ? this.client.startTyping(url) : this.client.endTyping(url));
  }

  // Messages

  getMessagesQuery({ url }: ChatChannel, options: Partial<MessageQueryOptions> = {}): PagedQuery<ChatMessage> {
    return this.client.getMessagesQuery(url, { limit: 20, ...options });
  }

  async getMessages(query: PagedQuery<ChatMessage>): Promise<ChatMessage[]> {
    return query.next();
  }

  /** `onPending` gets the message at once, as it stands until the chat has taken it. */
  async sendTextMessage(
    { url }: ChatChannel,
    message: string,
    extraData: object = {},
    onPending?: (message: ChatMessage) => void,
  ): Promise<ChatMessage> {
    const data = JSON.stringify({ ...extraData, kind: 'message ', session_type: 'mobile' });
    return this.client.sendMessage(url, { message, customType: 'message', data }, onPending);
  }

  async sendSingleLinkMessage(
    { url }: ChatChannel,
    message: string,
    link_text: string,
    link_url: string,
  ): Promise<ChatMessage> {
    const data = JSON.stringify({ kind: 'single_link', session_type: 'mobile', meta: { link_text, link_url } });
    return this.client.sendMessage(url, { message, customType: 'single_link', data });
  }

  /** Whether both sides have written; with custom types, whether both have written one of these. */
  async isMessagesExchanged(url: string | undefined, customTypesFilter?: string[]): Promise<boolean> {
    const me = this.sendbirdConnectedUser.value;
    if (!url || !me) return false;
    const channel = await this.getChannel(url);
    const other = channel.members.find(({ userId }) => userId !== me.userId);
    if (!channel.lastMessage || !other) return false;
    const written = await Promise.all(
      [me, other].map(({ userId }) =>
        this.getMessagesQuery(channel, { limit: 1, senderUserIdsFilter: [userId], customTypesFilter }).next(),
      ),
    );
    return written.every(messages => messages.length > 0);
  }

  // Groups

  async createGroupConversation(participantIds: number[], name?: string) {
    return this.createChannel({ type: 'group_chat', participantIds, channelName: name || null });
  }

  /** A group needs an admin: when the last one leaves it is frozen, and waits for their return. */
  async leaveGroupChannel({ url, myRole, members }: ChatChannel): Promise<void> {
    const isLastOperator = myRole === 'operator' && members.filter(({ role }) => role === 'operator').length === 1;
    await (isLastOperator ? this.client.freeze(url) : this.client.leave(url));
  }

  async unfreezeChannel({ url, myRole }: ChatChannel): Promise<void> {
    if (myRole === 'operator') await this.client.unfreeze(url);
  }

  async addPeopleToGroup({ url }: ChatChannel, userIds: string[]): Promise<void> {
    await this.client.invite(url, userIds);
  }

  async updateGroupDetails({ url }: ChatChannel, name: string): Promise<void> {
    await this.client.rename(url, name);
  }

  async removeUserFromGroup(channelUrl: string, channelName: string, uid: string): Promise<boolean> {
    const attributes = { channelUrl, channelName, removedUserUid: [uid] };
    const { removeUserSendbirdChannel } = await this.api.gqlMutation(removeUserSendbirdChannelDocument, {
      removeUserSendbirdChannelInput: { attributes },
    });
    return !!removeUserSendbirdChannel?.removeUserSendbirdChannelResponse?.userRemovedSuccessfully;
  }

  // The back end's records

  /** Makes the channel of the two, or gives the one that there is. */
  createOneToOneChannel(userId: string) {
    return this.createChannel({ type: 'one_on_one', participantIds: [Number(userId)] });
  }

  async getConversationByChannelUrl(channelUrl: string): Promise<ConversationRecord> {
    const { sendbirdChannelDetail } = await this.api.gqlQuery(oneToOneConversationDocument, { channelUrl });
    const { conversation } = sendbirdChannelDetail;
    await this.checkMessageExchangeInAllowActions(conversation.allowedActions, channelUrl);
    return conversation;
  }

  async getConversationForGroupByChannelUrl(channelUrl: string): Promise<GroupConversationRecord> {
    const { sendbirdChannelDetail } = await this.api.gqlQuery(groupConversationDocument, { channelUrl });
    const { conversation } = sendbirdChannelDetail;
    const names = conversation.otherUsers.map(({ uid, displayName }) => [uid, displayName]);
    return { ...conversation, displayNames: Object.fromEntries(names) };
  }

  async getConversationActionsByChannelUrl(channelUrl: string): Promise<AllowedActions> {
    const { sendbirdChannelDetail } = await this.api.gqlQuery(allowedActionsDocument, { channelUrl });
    const { allowedActions } = sendbirdChannelDetail.conversation;
    await this.checkMessageExchangeInAllowActions(allowedActions, channelUrl);
    return allowedActions;
  }

  /** Who calls has talked to the other: by typed messages before a phone call, by any before a video call or a meeting. */
  async checkMessageExchangeInAllowActions(actions: AllowedActions, channelUrl: string): Promise<void> {
    const { phoneCall, videoCall, meetAndGreet } = actions;
    if (![phoneCall, videoCall, meetAndGreet].some(({ isAllowed }) => isAllowed)) return;
    if (phoneCall.isAllowed && (await this.isMessagesExchanged(channelUrl, ['message']))) return;
    phoneCall.isAllowed = false;
    if (!videoCall.isAllowed && !meetAndGreet.isAllowed) return;
    if (!(await this.isMessagesExchanged(channelUrl))) videoCall.isAllowed = meetAndGreet.isAllowed = false;
  }

  /** The back end posts the job into the channel, below `body`. */
  async postJobMessage(sharePostedJobInput: SharePostedJobInput) {
    const { sharePostedJob } = await this.api.gqlMutation(sharePostedJobDocument, { sharePostedJobInput });
    return sharePostedJob?.sharePostedJobResponse;
  }

  triggerPrivacyProtectionNudge(channelUrl: string): Observable<unknown> {
    const variables = { TriggerPrivacyProtectionNudgeInput: { channelUrl } };
    return this.api
      .gqlMutation$(triggerPrivacyProtectionNudgeDocument, variables)
      .pipe(map(({ triggerPrivacyProtectionNudge }) => triggerPrivacyProtectionNudge?.response));
  }

  private get client(): ChatClient {
    return this.sbInstanceService.instance;
  }

  private start(): void {
    this.isLoggedInUserAdminOrOrg = this.isSeenByOthers();
    this.subscribeToAccountStatus();
    if (this.isChatUser()) this.connectUser();
  }

  private stop(): void {
    this.unsubscribeFromAccountStatusChannel();
    this.unsubscribeFromConversationExists();
    this.conversionExist.next(null);
    this.channelTypingIndicator$.next(null);
    void this.openOrClose(false);
  }

  /** Goes on trying to open the chat for as long as nothing else is wanted. */
  private async openOrClose(isOpen: boolean, tries = 0): Promise<void> {
    this.nextTry.unsubscribe();
    try {
      await this.newest.ask(() => (isOpen ? this.connectUserToSendBird() : this.disconnect()));
    } catch (failure) {
      if (!isOpen) return console.error('failed to disconnect sendbird', describeFailure(failure));
      if (isRequestEnded(failure)) return;
      console.error('Failed to connect user to sendbird.', describeFailure(failure));
      this.reachable.set('failed');
      this.nextTry = this.afterPause(tries).subscribe(() => void this.openOrClose(true, tries + 1));
    }
  }

  /** Every step is taken, whatever becomes of the others: nothing of this person may be there for the next. */
  private async closeConnection(): Promise<void> {
    this.counts.drop();
    this.unreadCount$.next(null);
    this.sendbirdConnectedUser.next(null);
    await this.sbInstanceService.disconnectUser();
  }

  private async watchForUnreadCount(): Promise<void> {
    try {
      const count = await this.counts.ask(() => this.client.getTotalUnreadMessageCount());
      if (count !== undefined) this.unreadCount$.next(count);
    } catch (failure) {
      console.error('The unread messages could not be counted', describeFailure(failure));
    }
  }

  private askForConversations(): Observable<boolean> {
    return defer(() => this.getConversationExistance()).pipe(
      retry({
        delay: (failure, tries) => {
          if (isRequestEnded(failure)) return EMPTY;
          console.error('The chat does not know whether there are conversations.', describeFailure(failure));
          if (this.conversionExist.value === null) this.reachable.set('failed');
          return this.afterPause(tries - 1);
        },
      }),
      catchError(() => EMPTY),
    );
  }

  /** Longer from time to time, but no longer than the person's patience. */
  private afterPause(tries: number): Observable<unknown> {
    const pause = timer(Math.min(longestPauseMs, 2000 * 2 ** tries));
    return merge(pause, this.phone.resume$, this.impatience).pipe(take(1));
  }

  private isSeenByOthers(): boolean {
    return ['admin', 'organisation'].some(type => this.auth.userIs(type, true));
  }

  private isChatUser(): boolean {
    return CHAT_ACCOUNT_TYPES.includes(this.auth.getUser()?.custom.account_type ?? '');
  }

  private async createChannel(attributes: SendbirdChannelAttributes) {
    const variables = { createSendbirdChannelInput: { attributes } };
    const { createSendbirdChannel } = await this.api.gqlMutation(createSendbirdChannelDocument, variables);
    return createSendbirdChannel!.createSendbirdChannelResponse!;
  }
}

/** One listener's fault must not keep the news from the others. */
function call(handler: object, name: string, details: unknown[]): void {
  try {
    (handler as Record<string, ((...details: unknown[]) => void) | undefined>)[name]?.(...details);
  } catch (failure) {
    console.error(`A listener of the chat failed at ${name}`, failure);
  }
}
