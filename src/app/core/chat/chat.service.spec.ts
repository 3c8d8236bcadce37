/*
 * Checks when ChatService connects and disconnects as sign-in, approval and the existence of
 * conversations change. A test pushes values through subjects and shared variables that are
 * rebuilt before it, lets the asynchronous work run with `settle`, then compares the fake client's
 * log and the streams' current values with what it expects.
 */
import { TestBed } from '@angular/core/testing';
import { BehaviorSubject, type Observable, Subject } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { AccountService } from '../account/account.service';
import { ApiService } from '../api';
import { LiveChannels } from '../live/live-channels';
import { AuthService } from '../session';
import { ChatService } from './chat.service';
import type { ChatClient, ChatUser } from './chat-client';
import { SandboxChatClient } from './sandbox-chat-client';

class FakeClient implements ChatClient {
  readonly unreadCount$ = new Subject<number>();
  currentUser: ChatUser | null = null;
  log: string[] = [];
  connecting?: Promise<void>;

  /**
   * Logs before it waits, so an attempt that fails or is still held up by `connecting` shows in
   * the log too. `currentUser` is set only after the wait and stays null on a rejection.
   */
  async connect(userId: string): Promise<ChatUser> {
    this.log.push(`connect ${userId}`);
    await this.connecting;
    this.unreadCount$.next(3);
    return (this.currentUser = { userId, nickname: '' });
  }

  async disconnect(): Promise<void> {
    // Closing without a connection leaves no trace, so each 'disconnect' in a log ended a
    // connection that had been made.
    if (this.currentUser) this.log.push('disconnect');
    this.currentUser = null;
  }

  async registerPushToken(): Promise<void> {}
  async unregisterPushToken(): Promise<void> {}
}

let client: FakeClient;
let chat: ChatService;
let isSignedIn$: BehaviorSubject<boolean>;
let account: { approved: boolean };
/**
 * Read at each request, so a test sets it before signing in.
 */
let exists: boolean;
let live: Record<string, Subject<unknown>>;

/**
 * Gives undefined unless the stream emits during the subscribe call itself, as a BehaviorSubject
 * does.
 */
const seen = (stream: Observable<unknown>) => {
  let last: unknown;
  stream.subscribe(value => (last = value));
  return last;
};
/**
 * A timer fires only after the promise callbacks already queued, and those they queue in turn,
 * have run.
 */
const settle = () => new Promise(done => setTimeout(done));

beforeEach(() => {
  client = new FakeClient();
  isSignedIn$ = new BehaviorSubject(false);
  account = { approved: true };
  exists = true;
  live = { UserApprovalStatusChannel: new Subject(), ConversationExistChannel: new Subject() };
  const user = { custom: { account_type: 'Carer', user_uid: 'uid-1' } };
  TestBed.configureTestingModule({
    providers: [
      { provide: SandboxChatClient, useValue: client },
      {
        provide: AuthService,
        useValue: { userAuthStatusSubject: isSignedIn$, getUser: () => user, userIs: () => false },
      },
      {
        provide: AccountService,
        useValue: {
          user: account,
          account: async () => account,
          // Changes the very object the test holds, which is how a test can see the service's
          // update in `account.approved`.
          changeCopy: (changes: Partial<typeof account>) => void Object.assign(account, changes),
        },
      },
      { provide: ApiService, useValue: { get: async () => ({ conversation_exists: exists }) } },
      { provide: LiveChannels, useValue: { messages: (name: string) => live[name] } },
    ],
  });
  chat = TestBed.inject(ChatService);
});

it('is open while the person is signed in and has somebody to talk to', async () => {
  exists = false;
  isSignedIn$.next(true);
  await settle();
  expect(client.log).toEqual([]);
  expect(seen(chat.getConversationExists())).toBe(false);

  // Four messages give three log entries: the repeated true must not connect again, the false
  // disconnects, and the last true connects anew.
  for (const conversation_exists of [true, true, false, true]) {
    live['ConversationExistChannel'].next({ conversation_exists });
  }
  await settle();
  expect(client.log).toEqual(['connect uid-1', 'disconnect', 'connect uid-1']);
  expect(seen(chat.getUnreadCount())).toBe(3);

  isSignedIn$.next(false);
  await settle();
  expect(client.currentUser).toBeNull();
  for (const stream of [chat.getUnreadCount(), chat.getSendBirdUser(), chat.getConversationExists()]) {
    expect(seen(stream)).toBeNull();
  }
});

it('waits for the approval of the marketplace, and closes when it is withdrawn', async () => {
  account.approved = false;
  isSignedIn$.next(true);
  await settle();
  // That a conversation exists is known even while the missing approval keeps the chat closed.
  expect(seen(chat.getConversationExists())).toBe(true);
  expect(client.log).toEqual([]);

  live['UserApprovalStatusChannel'].next({ approved: true });
  await settle();
  expect(account.approved).toBe(true);
  live['UserApprovalStatusChannel'].next({ approved: false });
  await settle();
  expect(client.log).toEqual(['connect uid-1', 'disconnect']);
});

it('ends closed when the person signs out while it opens, and opens later when it failed', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  client.connecting = Promise.reject(new Error('offline'));
  isSignedIn$.next(true);
  await settle();
  expect(seen(chat.getSendBirdUser())).toBeNull();

  let open = () => {};
  client.connecting = new Promise(done => (open = done));
  live['ConversationExistChannel'].next({ conversation_exists: true });
  await settle();
  // The sign-out comes while `connect` still waits. The fake logs 'disconnect' only once a user is
  // set, so the expected log also proves that closing waited for the opening to end.
  isSignedIn$.next(false);
  open();
  await settle();
  expect(client.log).toEqual(['connect uid-1', 'connect uid-1', 'disconnect']);
  expect(seen(chat.getSendBirdUser())).toBeNull();
});
