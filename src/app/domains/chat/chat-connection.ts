import { inject, signal } from '@angular/core';
import {
  BehaviorSubject,
  catchError,
  concatMap,
  defer,
  distinctUntilChanged,
  EMPTY,
  filter,
  map,
  merge,
  type Observable,
  of,
  retry,
  skip,
  startWith,
  Subject,
  Subscription,
  switchMap,
  take,
  tap,
  timer,
} from 'rxjs';
import { AccountService } from '@core/account/account.service';
import { answered, ApiService, describeFailure, isRequestEnded } from '@core/api';
import { Phone } from '@core/device/phone';
import { LiveChannels } from '@core/live/live-channels';
import { AuthService } from '@core/session';
import { Latest } from '@core/util/latest';
import { Turns } from '@core/util/turns';
import type {
  ChannelEventHandler,
  ChatChannel,
  ChatClient,
  ChatUser,
  UserEvent,
  UserEventHandler,
} from './chat-client';
import { SbConnectionGqlService } from './sb-connection-gql.service';
import { SbInstanceService } from './sb-instance.service';

/** The account types whose people chat. */
const CHAT_ACCOUNT_TYPES = ['Carer', 'Consumer'];

export interface TypingEvent {
  channel: ChatChannel;
  /** Differs from event to event, also where the channel is the same. */
  rerenderTrigger: string;
}

/**
 * `opening` until it is known whether the person may chat; `closed` for who isn't approved or has nobody to talk to;
 * `failed` while the chat can't be reached, which is tried again and again. Who was connected before stays so to the app.
 */
export type ChatState = 'opening' | 'open' | 'closed' | 'failed';

const longestPauseMs = 60_000;

/**
 * Connects who is approved and has somebody to talk to, for as long as both hold, and tells what happens in the chat
 * meanwhile.
 */
export abstract class ChatConnection {
  protected readonly auth = inject(AuthService);
  protected readonly api = inject(ApiService);
  private readonly accountService = inject(AccountService);
  private readonly liveChannels = inject(LiveChannels);
  private readonly phone = inject(Phone);
  private readonly sbInstanceService = inject(SbInstanceService);
  private readonly sbConnectionGqlService = inject(SbConnectionGqlService);

  protected readonly sendbirdConnectedUser = new BehaviorSubject<ChatUser | null>(null);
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
  /** The person has somebody to talk to, which the back end's own word may tell later. */
  protected readonly begun = new Subject<{ conversation_exists: boolean }>();
  private nextTry = Subscription.EMPTY;
  private accountStatusSubscription = Subscription.EMPTY;
  private conversationExistSubscription = Subscription.EMPTY;

  /** Whether staff or an organisation look at the person's chats. Then nothing may count as read. */
  isLoggedInUserAdminOrOrg = false;

  constructor() {
    this.sbInstanceService.channelEvents$.subscribe(({ name, details }) => {
      for (const handler of [...this.channelEventHandlers.values()]) call(handler, name, details);
    });
    this.sbInstanceService.userEvents$.subscribe(event => this.tellUserEvent(event));
    this.addUserEventHandler('ChatServiceUserEventHandler', {
      onTotalUnreadMessageCountChanged: count => {
        this.counts.drop();
        this.unreadCount$.next(Number(count));
      },
      onReconnected: () => {
        this.channelTypingIndicator$.next(null); // who has stopped meanwhile went unheard
        void this.watchForUnreadCount();
      },
      onEnded: () => this.reopen(),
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
        const isBack = !!this.sendbirdConnectedUser.value;
        this.sendbirdConnectedUser.next(user);
        client.setForeground(true);
        if (isBack) this.tellUserEvent({ name: 'onReconnected', details: [] });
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

  /** Approval opens the chat, its loss closes it. A message that went unheard is made good by the next record. */
  subscribeToAccountStatus(): void {
    this.unsubscribeFromAccountStatusChannel();
    const { user, user$ } = this.accountService;
    const messages$ = this.liveChannels.messages<{ approved: boolean }>('UserApprovalStatusChannel').pipe(
      filter(() => !!this.accountService.user),
      tap(({ approved }) => this.accountService.changeCopy({ approved })),
    );
    const records$ = merge(user$, messages$).pipe(startWith(user), filter(Boolean));
    this.accountStatusSubscription = records$
      .pipe(
        map(({ approved }) => approved === true),
        distinctUntilChanged(),
        skip(1),
      )
      .subscribe(approved => void this.openOrClose(approved));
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
    this.conversationExistSubscription = merge(of(null), questions, messages, this.begun)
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

  protected get client(): ChatClient {
    return this.sbInstanceService.instance;
  }

  /** What is still on its way when the session ends is for nobody any more. */
  protected async ask<Answer>(question: (client: ChatClient) => Promise<Answer>): Promise<Answer> {
    return this.auth.inThisSession(question(this.client));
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
    if (isOpen && this.reachable() === 'closed') this.reachable.set('opening');
    try {
      await this.newest.ask(() => (isOpen ? this.connectUserToSendBird() : this.disconnect()));
    } catch (failure) {
      if (!isOpen) return console.error('failed to disconnect sendbird', describeFailure(failure));
      if (isRequestEnded(failure)) return;
      console.error('Failed to connect user to sendbird.', describeFailure(failure));
      this.openLater(tries);
    }
  }

  private openLater(tries: number): void {
    this.reachable.set('failed');
    this.nextTry.unsubscribe();
    this.nextTry = this.afterPause(tries).subscribe(() => void this.openOrClose(true, tries + 1));
  }

  /** Who reads or writes in a chat stays there: it goes on as soon as there is a connection again. */
  private reopen(): void {
    if (this.auth.isUserLoggedIn() && this.sendbirdConnectedUser.value) this.openLater(0);
  }

  private tellUserEvent({ name, details }: UserEvent): void {
    for (const handler of [...this.userEventHandlers.values()]) call(handler, name, details);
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

  protected isSeenByOthers(): boolean {
    return ['admin', 'organisation'].some(type => this.auth.userIs(type, true));
  }

  private isChatUser(): boolean {
    return CHAT_ACCOUNT_TYPES.includes(this.auth.getUser()?.custom.account_type ?? '');
  }
}

/** One listener's fault must not keep the news from the others. */
function call(handler: object, name: string, details: unknown[]): void {
  try {
    (handler as Record<string, ((...details: unknown[]) => void) | undefined>)[name]?.(...details);
  } catch (failure) {
    console.error(`A listener of the chat failed at ${name}`, describeFailure(failure));
  }
}
