import { TestBed } from '@angular/core/testing';
import { BehaviorSubject, type Observable, Subject } from 'rxjs';
import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { loadChatClient } from '../../../environments/chat-client';
import { AccountService } from '@core/account/account.service';
import { ApiService } from '@core/api';
import { Phone } from '@core/device/phone';
import { LiveChannels } from '@core/live/live-channels';
import { AuthService, SessionEndedError } from '@core/session';
import { StorageService } from '@core/storage/storage.service';
import { ChatPushRegistration } from './chat-push-registration.service';
import { ChatService } from './chat.service';
import type { ChatEvent, ChatUser, MessageQueryOptions, UserEvent } from './chat-client';
import { SandboxChatClient } from './sandbox-chat-client';
import { SbConnectionGqlService } from './sb-connection-gql.service';
import { SbInstanceService } from './sb-instance.service';

/**
 * Notes what is asked of it and keeps one connected person. A test holds it back or makes it fail
 * through `connecting`: a pending promise is a slow network, a rejected one is no network, and
 * undefined lets everything through.
 */
class FakeClient {
  readonly channelEvents$ = new Subject<ChatEvent>();
  readonly userEvents$ = new Subject<UserEvent>();
  currentUser: ChatUser | null = null;
  log: string[] = [];
  connecting?: Promise<void>;
  /** Whose messages are pushed to this phone. */
  readonly pushedTo = new Set<string>();

  getToken?: () => Promise<string>;

  /**
   * The attempt is logged before the wait, so a connection that fails or hangs still shows in
   * `log`. The person is set only at the end, after the token has proved to be theirs: connecting
   * uid-2 with the token of uid-1 would reject here.
   */
  async connect(userId: string, getToken: () => Promise<string>): Promise<ChatUser> {
    this.getToken = getToken;
    this.log.push(`connect ${userId}`);
    await this.connecting;
    expect(await getToken()).toBe(`token of ${userId}`);
    return (this.currentUser = { userId, nickname: '' });
  }

  async disconnect(): Promise<void> {
    // Logged only where somebody was connected, so superfluous calls don't disturb the expected
    // order. A 'disconnect' in the log therefore also proves that the connection before it had
    // been completed.
    if (this.currentUser) this.log.push('disconnect');
    this.currentUser = null;
  }

  setForeground(): void {}

  async registerPushToken(): Promise<void> {
    // Read before the wait: a registration belongs to whoever began it, even when a sign-out comes
    // before its answer. With nobody connected it rejects.
    const { userId } = this.currentUser!;
    await this.connecting;
    this.pushedTo.add(userId);
  }

  async unregisterPushToken(): Promise<void> {
    await this.connecting;
    // Read after the wait, unlike in the registration: the person has to stay connected until the
    // phone is off the list, or this rejects. A sign-out that disconnects too early is thus
    // noticed.
    this.pushedTo.delete(this.currentUser!.userId);
  }

  async getTotalUnreadMessageCount(): Promise<number> {
    return 3;
  }
}

/** Answers that come after a sign-out reject, as those of the real one. */
class FakeAuth {
  readonly userAuthStatusSubject = new BehaviorSubject(false);
  readonly isUserLoggedIn$ = this.userAuthStatusSubject;
  uid = 'uid-1';
  sessionNumber = 0;

  isUserLoggedIn = () => this.userAuthStatusSubject.value;
  getUser = () => ({ custom: { account_type: 'Carer', user_uid: this.uid } });
  userIs = () => false;

  async inThisSession<Answer>(answer: Promise<Answer>): Promise<Answer> {
    // The number is kept from before the wait and compared after it. A sign-out in between makes
    // them differ, even if somebody has signed in again by then; an answer that fails by itself
    // keeps its own failure.
    const { sessionNumber } = this;
    const value = await answer;
    if (sessionNumber !== this.sessionNumber) throw new SessionEndedError();
    return value;
  }

  signIn(uid: string): void {
    this.uid = uid;
    this.userAuthStatusSubject.next(true);
  }

  signOut(): void {
    // Raised before the status is sent, because subscribers run within `next` and must already
    // find the session ended.
    this.sessionNumber++;
    this.userAuthStatusSubject.next(false);
  }
}

let client: FakeClient;
let auth: FakeAuth;
let chat: ChatService;
let account: { approved: boolean };
let records: Subject<typeof account>;
let exists: boolean | Error;
let live: Record<string, Subject<unknown>>;
const stored = new Map<string, unknown>();

/**
 * Gives what the stream has at this moment: only values that come during the subscribing count. A
 * stream that is silent gives undefined, which is why the tests can tell it from one that says
 * null.
 */
const seen = (stream: Observable<unknown>) => {
  let last: unknown;
  stream.subscribe(value => (last = value)).unsubscribe();
  return last;
};
/**
 * Each turn waits for a new timer, so promise chains that are under way can run on between them.
 * It needs real timers: under fake ones it would hang until somebody moves the clock.
 */
const settle = async () => {
  for (let turn = 0; turn < 5; turn++) await new Promise(done => setTimeout(done));
};

beforeAll(async () => void (await loadChatClient())); // fetched before the tests, so that none waits for it

beforeEach(() => {
  vi.spyOn(console, 'error').mockReturnValue();
  // The module below holds on to these very objects. A test has to change their properties, as a
  // new object in the variable would not reach the chat.
  client = new FakeClient();
  auth = new FakeAuth();
  account = { approved: true };
  records = new Subject();
  exists = true;
  stored.clear();
  live = { UserApprovalStatusChannel: new Subject(), ConversationExistChannel: new Subject() };
  TestBed.configureTestingModule({
    providers: [
      { provide: SandboxChatClient, useValue: client },
      { provide: AuthService, useValue: auth },
      { provide: Phone, useValue: { resume$: new Subject(), pause$: new Subject() } },
      {
        provide: AccountService,
        useValue: {
          user: account,
          user$: records,
          account: async () => account,
          // Writes into the same object that the tests hold, so they can see in `account` what the
          // chat has changed.
          changeCopy: (changes: Partial<typeof account>) => void Object.assign(account, changes),
        },
      },
      {
        provide: ApiService,
        useValue: {
          get: async () => {
            if (exists instanceof Error) throw exists;
            return { conversation_exists: exists };
          },
          gqlMutation: async () => ({ createSendbirdChannel: { createSendbirdChannelResponse: {} } }),
        },
      },
      { provide: LiveChannels, useValue: { messages: (name: string) => live[name] } },
      {
        provide: SbConnectionGqlService,
        useValue: { generateSendbirdSessionToken: async () => `token of ${auth.uid}` },
      },
      {
        provide: StorageService,
        useValue: {
          ready: async () => {},
          // A missing key reads as null, which `leftBy` passes on as nobody having left.
          get: async (key: string) => stored.get(key) ?? null,
          set: async (key: string, value: unknown) => void stored.set(key, value),
          remove: async (key: string) => void stored.delete(key),
        },
      },
    ],
  });
  chat = TestBed.inject(ChatService);
});

it('is open while the person is signed in and has somebody to talk to', async () => {
  exists = false;
  auth.signIn('uid-1');
  expect(chat.state()).toBe('opening');
  await settle();
  expect(client.log).toEqual([]);
  expect(seen(chat.getConversationExists())).toBe(false);

  // All four come before the first connection can be completed. The second true adds nothing, but
  // the false is not skipped: the log shows connect, disconnect, connect, so the steps wait for
  // one another.
  for (const conversation_exists of [true, true, false, true]) {
    live['ConversationExistChannel'].next({ conversation_exists });
  }
  await settle();
  expect(client.log).toEqual(['connect uid-1', 'disconnect', 'connect uid-1']);
  expect(seen(chat.getUnreadCount())).toBe(3);
  expect(chat.state()).toBe('open');

  auth.signOut();
  await settle();
  expect(client.currentUser).toBeNull();
  for (const stream of [chat.getUnreadCount(), chat.getSendBirdUser(), chat.getConversationExists()]) {
    expect(seen(stream)).toBeNull();
  }
});

it('waits for the approval of the marketplace, and closes when it is withdrawn', async () => {
  account.approved = false;
  auth.signIn('uid-1');
  await settle();
  expect(seen(chat.getConversationExists())).toBe(true);
  expect(client.log).toEqual([]);
  expect(chat.state()).toBe('closed');

  // No new sign-in is needed: the conversation was already known to exist, and only the approval
  // was lacking.
  live['UserApprovalStatusChannel'].next({ approved: true });
  await settle();
  expect(account.approved).toBe(true);
  live['UserApprovalStatusChannel'].next({ approved: false });
  await settle();
  expect(client.log).toEqual(['connect uid-1', 'disconnect']);
});

it('opens when the next record tells of an approval that nobody heard of', async () => {
  account.approved = false;
  auth.signIn('uid-1');
  await settle();
  // The same object is sent twice, first unapproved and then approved. Only its `approved`
  // differs, so a comparison of the records themselves would miss the change.
  records.next(account);
  account.approved = true;
  records.next(account);
  await settle();
  expect(client.log).toEqual(['connect uid-1']);
});

it('opens from the moment at which the person has begun their first chat', async () => {
  exists = false;
  auth.signIn('uid-1');
  await settle();
  expect(chat.state()).toBe('closed');
  await chat.createOneToOneChannel('7');
  // No live message is sent here. `createChannel` reports the conversation itself before it
  // returns, so the state has changed by the time the call is over.
  expect(chat.state()).toBe('opening');
  await settle();
  expect(chat.state()).toBe('open');
});

it('neither shows nor counts what is meant for the other side', async () => {
  auth.signIn('uid-1');
  await settle();
  // One number serves as time and id. Members have read up to 1, so message 1 is read and later
  // ones are unread; without a viewer the message is for both.
  const message = (createdAt: number, viewer?: string) => ({
    createdAt,
    messageId: createdAt,
    customType: 'SENDBIRD:SESSION_IMPRESSION_PROMPT',
    message: `for ${viewer ?? 'both'}`,
    data: JSON.stringify(viewer ? { viewer_ids: [viewer] } : {}),
  });
  const markAsRead = vi.fn(async () => {});
  const talks: Record<string, ReturnType<typeof message>[]> = {
    last: [message(1), message(2, 'uid-1'), message(3, 'uid-2')],
    between: [message(1), message(2, 'uid-2'), message(3)],
    alone: [message(1), message(3, 'uid-2')],
  };
  Object.assign(client, {
    markAsRead,
    markAsDelivered: async () => {},
    getMessagesQuery: (url: string) => ({ next: async () => talks[url] }),
  });
  const channels = Object.entries(talks).map(([url, messages]) => ({
    url,
    lastMessage: messages.at(-1),
    unreadMessageCount: messages.length - 1,
    members: [{ userId: 'uid-1', readAt: 1 }],
  }));
  const rows = await chat.getChannels({ next: async () => channels } as never);
  // In 'last', 2 are unread and message 3 is for uid-2: 2 - 1 = 1, and message 2 becomes the last
  // word. In 'between' the last message is for both, but a count of 2 still has it looked through,
  // which leaves 1. In 'alone' 1 - 1 = 0, and message 1 is shown.
  expect(rows.map(row => [row.lastMessage?.message, row.unreadMessageCount])).toEqual([
    ['for uid-1', 1],
    ['for both', 1],
    ['for both', 0],
  ]);
  // Only where the count falls to 0 is the channel marked as read; in the other two something for
  // uid-1 is still unread.
  expect(markAsRead.mock.calls).toEqual([['alone']]);
});

it('ends closed when the person signs out while it opens', async () => {
  let open = () => {};
  client.connecting = new Promise(done => (open = done));
  auth.signIn('uid-1');
  await settle();
  auth.signOut();
  // Let go only after the sign-out, so the connection is completed for somebody who has already
  // left and has to be ended afterwards.
  open();
  await settle();
  expect(client.log).toEqual(['connect uid-1', 'disconnect']);
  expect(seen(chat.getSendBirdUser())).toBeNull();
});

it('opens to the next person as themselves, also when the last one could not be disconnected', async () => {
  auth.signIn('uid-1');
  await settle();
  // Fails once and leaves uid-1 connected in the client. The user is gone for the app all the
  // same, and the log shows the disconnecting made up for before uid-2 connects.
  vi.spyOn(client, 'disconnect').mockRejectedValueOnce(new Error('offline'));
  auth.signOut();
  await settle();
  expect(seen(chat.getSendBirdUser())).toBeNull();
  auth.signIn('uid-2');
  await settle();
  expect(client.log).toEqual(['connect uid-1', 'disconnect', 'connect uid-2']);
  expect(seen(chat.getSendBirdUser())).toMatchObject({ userId: 'uid-2' });
});

describe('pushes a person’s messages to the phone', () => {
  let sb: SbInstanceService;
  const register = () => {
    sb = TestBed.inject(SbInstanceService);
    // Set before the registration starts, as `ChatPushRegistration` does it, so that a sign-out
    // halfway finds something to call.
    sb.addUnregisterPushNotificationFn = () => sb.unregisterPush('apns', 'phone');
    return sb.registerPush('apns', 'phone');
  };
  beforeEach(async () => {
    auth.signIn('uid-1');
    await settle();
  });

  it('until the sign-out, also when that overtakes the registration', async () => {
    let goOn = () => {};
    client.connecting = new Promise(done => (goOn = done));
    const registered = register();
    auth.signOut();
    await settle();
    goOn();
    await registered;
    await settle();
    // Had the removal run first, the late registration would have put uid-1 back on the list. It
    // has to wait for its turn behind the registration.
    expect([...client.pushedTo]).toEqual([]);
    expect(client.currentUser).toBeNull();
  });

  it('also when the chat takes the phone only at the second try', async () => {
    vi.useFakeTimers();
    vi.spyOn(console, 'log').mockReturnValue();
    vi.spyOn(client, 'registerPushToken').mockRejectedValueOnce(new Error('pending'));
    const following = TestBed.inject(ChatPushRegistration).follow('fcm', 'phone');
    // The first try has failed by now, and the second comes after 1000 * 4 ** 1 = 4000 ms: not
    // within these 10 ms, but within the 10 seconds below. A third would take 16 seconds more.
    await vi.advanceTimersByTimeAsync(10);
    expect([...client.pushedTo]).toEqual([]);
    await vi.advanceTimersByTimeAsync(10_000);
    expect([...client.pushedTo]).toEqual(['uid-1']);
    following.unsubscribe();
    vi.useRealTimers();
  });

  it('and keeps the newest token, without which the chat would not hear of a sign-out later', async () => {
    await register();
    const tokens = TestBed.inject(SbConnectionGqlService);
    vi.spyOn(tokens, 'generateSendbirdSessionToken').mockResolvedValue('renewed');
    // Calls the function that the chat handed over when connecting, as a client does that needs
    // another token. Only the session token in the stored registration may change, not the
    // phone's.
    await client.getToken!();
    await settle();
    expect(stored.get('chatPushes')).toMatchObject({ userId: 'uid-1', sessionToken: 'renewed', token: 'phone' });
  });

  it('no longer than until the chat can be reached again, and never while somebody else’s is open', async () => {
    // The first round has nobody sign in afterwards, the second uid-2. Each ends with uid-1 signed
    // in, which the next round's registration relies on.
    for (const isNextThere of [false, true]) {
      await register();
      client.connecting = Promise.reject(new Error('offline'));
      auth.signOut();
      await settle();
      expect([...client.pushedTo]).toEqual(['uid-1']);

      // Being offline is no refusal, as the error has neither status nor code. The stored
      // registration is therefore kept, and the next attempt can still use it.
      await expect(chat.endLeftPushes()).rejects.toThrow('offline');
      client.connecting = undefined;
      if (isNextThere) auth.signIn('uid-2');
      else await chat.endLeftPushes();
      await settle();
      // The fake takes only the connected person off the list, so this holds only if the chat was
      // opened once more as uid-1, with the stored token, before uid-2 got theirs.
      expect([...client.pushedTo]).toEqual([]);
      expect(client.currentUser?.userId).toBe(isNextThere ? 'uid-2' : undefined);
      auth.signIn('uid-1');
      await settle();
    }
  });
});

it('says that the chat can’t be reached, and tries again when the person asks for it', async () => {
  exists = new Error('offline');
  auth.signIn('uid-1');
  await settle();
  expect(chat.state()).toBe('failed');

  // Now the question about conversations is answered and the connecting fails instead. Both lead
  // to 'failed', and `tryAgain` has to get past either.
  exists = true;
  client.connecting = Promise.reject(new Error('offline'));
  chat.tryAgain();
  await settle();
  expect(seen(chat.getConversationExists())).toBe(true);
  expect(chat.state()).toBe('failed');

  client.connecting = undefined;
  chat.tryAgain();
  await settle();
  expect(chat.state()).toBe('open');
});

it('takes a new connection when one has ended for good, and whoever is in a chat stays there', async () => {
  auth.signIn('uid-1');
  await settle();
  const onReconnected = vi.fn();
  chat.addUserEventHandler('page', { onReconnected });
  const users: unknown[] = [];
  chat.getSendBirdUser().subscribe(user => users.push(user?.userId));

  client.currentUser = null;
  client.userEvents$.next({ name: 'onEnded', details: [] });
  expect(chat.state()).toBe('failed');
  chat.tryAgain();
  await settle();
  expect(chat.state()).toBe('open');
  expect(client.log).toEqual(['connect uid-1', 'connect uid-1']);
  // Nothing comes between the two users: a null in the middle would tell an open page that the
  // person is gone.
  expect(users).toEqual(['uid-1', 'uid-1']);
  expect(onReconnected).toHaveBeenCalledOnce();

  auth.signOut();
  // The sign-out wins over the lost connection: neither the event nor the new try may bring back
  // 'failed' or a connection.
  client.userEvents$.next({ name: 'onEnded', details: [] });
  chat.tryAgain();
  await settle();
  expect(client.currentUser).toBeNull();
  expect(chat.state()).toBe('closed');
});

describe('what the two may do', () => {
  /** Custom types of what each has written. */
  const cases: [string, string[], string[], [phone: boolean, video: boolean, meeting: boolean]][] = [
    ['both have typed', ['message'], ['message', 'job'], [true, true, true]],
    ['one has typed, the other sent a link', ['message'], ['single_link'], [false, true, true]],
    ['only one has written', ['message'], [], [false, false, false]],
  ];
  it.each(cases)('%s', async (_, mine, theirs, allowed) => {
    auth.signIn('uid-1');
    await settle();
    const written: Record<string, string[]> = { 'uid-1': mine, 'uid-2': theirs };
    Object.assign(client, {
      getChannel: async (url: string) => ({
        url,
        lastMessage: {},
        members: [{ userId: 'uid-1' }, { userId: 'uid-2' }],
      }),
      getMessagesQuery: (_url: string, { senderUserIdsFilter, customTypesFilter }: MessageQueryOptions) => ({
        // Gives bare custom types in place of messages, since only their number is looked at. For
        // a link, the filter ['message'] leaves 0, which forbids the phone call; the second
        // question comes without a filter and finds 1, so video call and meeting stay.
        next: async () =>
          written[senderUserIdsFilter![0]!]!.filter(type => !customTypesFilter || customTypesFilter.includes(type)),
      }),
    });
    // All begin as allowed, because the check only takes permissions away, and does so in this
    // object. Their order is that of the expected values.
    const actions = {
      phoneCall: { isAllowed: true },
      videoCall: { isAllowed: true },
      meetAndGreet: { isAllowed: true },
    };
    await chat.checkMessageExchangeInAllowActions(actions, 'channel');
    expect(Object.values(actions).map(({ isAllowed }) => isAllowed)).toEqual(allowed);
  });
});
