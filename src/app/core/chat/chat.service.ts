import { inject, Service } from '@angular/core';
import {
  BehaviorSubject,
  catchError,
  concatMap,
  distinctUntilChanged,
  EMPTY,
  from,
  map,
  merge,
  type Observable,
  of,
  Subject,
  Subscription,
  switchMap,
} from 'rxjs';
import { AccountService } from '../account/account.service';
import { ApiService, describeFailure } from '../api';
import { LiveChannels } from '../live/live-channels';
import { AuthService } from '../session';
import { Turns } from '../util/turns';
import type { ChatUser } from './chat-client';
import { SbInstanceService } from './sb-instance.service';

/** The account types whose people chat. */
export const CHAT_ACCOUNT_TYPES = ['Carer', 'Consumer'];

/** Keeps the signed-in person connected to the chat, as long as they are approved and have somebody to talk to. */
@Service()
export class ChatService {
  private readonly auth = inject(AuthService);
  private readonly api = inject(ApiService);
  private readonly accountService = inject(AccountService);
  private readonly liveChannels = inject(LiveChannels);
  private readonly sbInstanceService = inject(SbInstanceService);

  private readonly sendbirdConnectedUser = new BehaviorSubject<ChatUser | null>(null);
  private readonly unreadCount$ = new BehaviorSubject<number | null>(0);
  private readonly conversationExists$ = new BehaviorSubject<boolean | null>(null);
  /** Connecting and disconnecting never overlap: what was asked for last holds in the end. */
  private readonly turns = new Turns();
  private accountStatusSubscription = Subscription.EMPTY;
  private conversationExistSubscription = Subscription.EMPTY;

  /** Whether staff or an organisation look at the person's chats. Then nothing may count as read. */
  isLoggedInUserAdminOrOrg = false;

  constructor() {
    this.sbInstanceService.instance.unreadCount$.subscribe(count => this.unreadCount$.next(count));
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

  /** Whether the person has any conversation; null until that is known. */
  getConversationExists(): Observable<boolean | null> {
    return this.conversationExists$.asObservable();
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
  subscribeToConversationExists(conversation?: { id: string }): void {
    this.unsubscribeFromConversationExists();
    const parameters: Record<string, string> = conversation ? { client_id: conversation.id } : {};
    // Asked at once, and again when the channel stands: a change in between would go unheard.
    const questions = new Subject<null>();
    const messages = this.liveChannels.messages<{ conversation_exists?: boolean }>(
      'ConversationExistChannel',
      parameters,
      () => questions.next(null),
    );
    this.conversationExistSubscription = merge(of(null), questions, messages)
      .pipe(
        switchMap(message => (message ? of(!!message.conversation_exists) : this.askForConversations(parameters))),
        concatMap(async exists => {
          if (exists !== this.conversationExists$.value && (await this.openOrClose(exists))) {
            this.conversationExists$.next(exists);
          }
        }),
      )
      .subscribe();
  }

  unsubscribeFromConversationExists(): void {
    this.conversationExistSubscription.unsubscribe();
  }

  private start(): void {
    this.isLoggedInUserAdminOrOrg = ['admin', 'organisation'].some(type => this.auth.userIs(type, true));
    this.subscribeToAccountStatus();
    if (this.isChatUser()) this.subscribeToConversationExists();
  }

  private stop(): void {
    this.unsubscribeFromAccountStatusChannel();
    this.unsubscribeFromConversationExists();
    this.conversationExists$.next(null);
    void this.openOrClose(false);
  }

  /** False when it failed. */
  private openOrClose(isOpen: boolean): Promise<boolean> {
    return this.turns.take(async () => {
      try {
        await (isOpen ? this.connect() : this.disconnect());
        return true;
      } catch (failure) {
        const text = isOpen ? 'Failed to connect user to sendbird.' : 'failed to disconnect sendbird';
        console.error(text, describeFailure(failure));
        return false;
      }
    });
  }

  private async connect(): Promise<void> {
    const user = this.auth.getUser();
    if (!user || this.sbInstanceService.currentUser || !(await this.isUserApproved())) return;
    this.sendbirdConnectedUser.next(await this.sbInstanceService.instance.connect(user.custom.user_uid));
  }

  private async disconnect(): Promise<void> {
    this.unreadCount$.next(null);
    try {
      await this.sbInstanceService.disconnectUser();
    } finally {
      this.sendbirdConnectedUser.next(null);
    }
  }

  private async isUserApproved(): Promise<boolean> {
    return this.isChatUser() && (await this.accountService.account()).approved === true;
  }

  private isChatUser(): boolean {
    return CHAT_ACCOUNT_TYPES.includes(this.auth.getUser()?.custom.account_type ?? '');
  }

  private askForConversations(params: Record<string, string>): Observable<boolean> {
    return from(this.api.get<{ conversation_exists: boolean }>('/conversations/exist', { auth: true, params })).pipe(
      map(answer => !!answer?.conversation_exists),
      catchError(failure => {
        console.error('The chat does not know whether there are conversations.', describeFailure(failure));
        return EMPTY;
      }),
    );
  }
}
