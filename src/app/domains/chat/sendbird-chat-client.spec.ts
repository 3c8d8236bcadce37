/*
 * Runs the chat client against hand-written doubles of the Sendbird library, so no network is
 * needed. The `SENDBIRD` token is replaced by `sendbird`, whose mocks record the handlers that the
 * client registers; a test takes these from `lastCall` and calls them as the library would. What
 * the client makes of it is then read from its promises, its two event streams and its
 * `currentUser`. The doubles are shared by all tests, while the client is built anew for each.
 */
import { TestBed } from '@angular/core/testing';
import type { ConnectionHandler, SessionHandler, UserEventHandler } from '@sendbird/chat';
import type { GroupChannelHandler } from '@sendbird/chat/groupChannel';
import { beforeEach, expect, it, vi } from 'vitest';
import { isLost } from '@core/api';
import type { ChatEvent, UserEvent } from './chat-client';
import { getUndeliveredMemberCount, getUnreadMemberCount } from '@pages/conversation/receipts';
import { SENDBIRD, SendbirdChatClient } from './sendbird-chat-client';

const me = { userId: 'uid-1', nickname: 'Ana T.', profileUrl: '' };
/**
 * The null `role` matters: the client has to turn it into 'none', which the channel test checks.
 */
const other = { userId: 'uid-2', nickname: 'Mara K.', profileUrl: 'mara.png', connectionStatus: 'online', role: null };

/** A message as the library has it, with more than the app reads. */
const message = (messageId: number, more = {}) => ({
  messageId,
  messageType: 'user',
  customType: 'message',
  message: `text ${messageId}`,
  data: '{}',
  createdAt: messageId * 100,
  sender: me,
  reqId: `request ${messageId}`,
  sendingStatus: 'succeeded',
  reactions: [],
  ...more,
});

/** Stands in for the library's objects: their shape is checked against its types where the client uses them. */
const channel = {
  url: 'channel-1',
  name: '',
  customType: 'one_on_one',
  members: [{ ...me, connectionStatus: 'online', role: 'operator', isBlockedByMe: false }, other],
  memberCount: 2,
  myRole: 'operator',
  myPushTriggerOption: 'default',
  isHidden: false,
  isFrozen: false,
  createdAt: 1,
  lastMessage: message(2),
  unreadMessageCount: 1,
  // The person who types has more fields here than the app's user type, so the mapping has
  // something to drop.
  getTypingUsers: () => [other],
  // The last message is number 2, created at 2 * 100 = 200. The other member has read up to 100
  // only, so that message counts as unread by one member.
  getReadStatus: () => ({ 'uid-1': { readAt: 200 }, 'uid-2': { readAt: 100 } }),
  // Both members have deliveries up to 200, the very time of the last message, so nobody is left
  // as undelivered. This also covers the edge where the two times are equal.
  getDeliveryStatus: () => ({ 'uid-1': { deliveryAt: 200 }, 'uid-2': { deliveryAt: 200 } }),
  hide: vi.fn(async () => {}),
  sendUserMessage: vi.fn(),
  createPreviousMessageListQuery: vi.fn(),
};

/**
 * Connecting sets `currentUser` and only disconnecting clears it, so the person outlives a session
 * that has failed. The client has to hide that. The value also carries over from one test to the
 * next, because the setup clears recorded calls and not this field.
 */
const sendbird = {
  currentUser: null as typeof me | null,
  setSessionHandler: vi.fn<(handler: SessionHandler) => void>(),
  connect: vi.fn(async (userId: string, _token: string) => (sendbird.currentUser = { ...me, userId })),
  disconnect: vi.fn(async () => void (sendbird.currentUser = null)),
  addConnectionHandler: vi.fn<(id: string, handler: ConnectionHandler) => void>(),
  removeConnectionHandler: vi.fn(),
  addUserEventHandler: vi.fn<(id: string, handler: UserEventHandler) => void>(),
  removeUserEventHandler: vi.fn(),
  registerFCMPushTokenForCurrentUser: vi.fn(async () => pushAnswer),
  unregisterAPNSPushTokenForCurrentUser: vi.fn(async () => pushAnswer),
  groupChannel: {
    addGroupChannelHandler: vi.fn<(id: string, handler: GroupChannelHandler) => void>(),
    removeGroupChannelHandler: vi.fn(),
    // Both ways of fetching give the same object, so a test can't tell from the result which one
    // the client used.
    getChannel: async () => channel,
    getChannelWithoutCache: async () => channel,
    createMyGroupChannelListQuery: vi.fn(),
  },
};

/**
 * The push mocks read this when they are called, not when they are made, so a test can change the
 * answer between two calls.
 */
let pushAnswer: string;
let client: SendbirdChatClient;

beforeEach(async () => {
  // Clears the recorded calls, so `lastCall` and `toHaveBeenCalledOnce` speak of the current test
  // alone. The implementations given to `vi.fn` stay.
  vi.clearAllMocks();
  vi.spyOn(console, 'log').mockReturnValue();
  // The override has to come before the first `inject`, or the token's own factory would start the
  // real library.
  TestBed.configureTestingModule({ providers: [{ provide: SENDBIRD, useValue: sendbird }] });
  client = TestBed.inject(SendbirdChatClient);
});

it('connects with a token of the back end, and gets a new one whenever the library asks', async () => {
  // Counts the tokens handed out, so that a reused token would show: connecting takes 'token 1',
  // and the library's later request must get 'token 2'.
  let number = 0;
  const getToken = async () => `token ${++number}`;
  expect(await client.connect('uid-1', getToken)).toEqual({ userId: 'uid-1', nickname: 'Ana T.' });
  expect(sendbird.connect).toHaveBeenCalledWith('uid-1', 'token 1');

  // The handler is given to the library before it connects; its callback takes two functions, one
  // for the token and one for a refusal, which fit a promise's own pair.
  const { onSessionTokenRequired } = sendbird.setSessionHandler.mock.lastCall![0];
  expect(await new Promise((give, refuse) => onSessionTokenRequired!(give, refuse))).toBe('token 2');
});

it('reads channels and their receipts, and asks for the channels that the app wants', async () => {
  const read = await client.getChannel('channel-1');
  expect(read).toMatchObject({ url: 'channel-1', typingUsers: [{ userId: 'uid-2' }], unreadMessageCount: 1 });
  expect(read.members[1]).toMatchObject({ role: 'none', readAt: 100, deliveredAt: 200, profileUrl: 'mara.png' });
  // Feeds the mapped channel to the receipt helpers of the conversation page, so the names and
  // units of `readAt` and `deliveredAt` are checked together with their reader.
  expect(getUnreadMemberCount(read, read.lastMessage!)).toBe(1);
  expect(getUndeliveredMemberCount(read, read.lastMessage!)).toBe(0);

  // Fetching the page turns `hasNext` to false on the library's object. The last check of this
  // test holds only if the client's page reads that object each time and keeps no copy.
  const query = { hasNext: true, isLoading: false, next: async () => ((query.hasNext = false), [channel]) };
  sendbird.groupChannel.createMyGroupChannelListQuery.mockReturnValue(query);
  const page = client.getChannelQuery({
    limit: 1,
    includeEmpty: false,
    hiddenChannelFilter: 'all',
    customTypesFilter: ['one_on_one'],
    userIdsFilter: ['uid-1', 'uid-2'],
  });
  // `toEqual` checks the whole request: the fixed order is added, and the plain list of user ids
  // becomes a filter that asks for all of them together.
  expect(sendbird.groupChannel.createMyGroupChannelListQuery.mock.lastCall![0]).toEqual({
    limit: 1,
    includeEmpty: false,
    order: 'latest_last_message',
    hiddenChannelFilter: 'all',
    customTypesFilter: ['one_on_one'],
    userIdsFilter: { userIds: ['uid-1', 'uid-2'], includeMode: true, queryType: 'AND' },
  });
  expect((await page.next()).map(({ url }) => url)).toEqual(['channel-1']);
  expect(page.hasNext).toBe(false);
});

it('shows a message while it is on its way, then as sent or refused', async () => {
  // Sets how the next sending ends. `outcome` gets the handlers that the client has attached by
  // then, and calls those that fit the case.
  const send = (outcome: (handlers: Record<string, (value: unknown) => void>) => void) =>
    channel.sendUserMessage.mockImplementation(() => {
      const handlers: Record<string, (value: unknown) => void> = {};
      // Each method stores its handler under its own name and returns the same chain, so the
      // client may attach them in any order.
      const chain = Object.fromEntries(
        ['onPending', 'onSucceeded', 'onFailed'].map(name => [
          name,
          (handler: () => void) => ((handlers[name] = handler), chain),
        ]),
      );
      // Waits for a later task, since the client attaches its handlers only after this mock has
      // returned. Called at once, `outcome` would find none of them.
      setTimeout(() => outcome(handlers));
      return chain;
    });
  const text = { message: 'Hello', customType: 'message', data: '{}' };
  const seen = vi.fn();
  // A pending message comes first and goes to the `seen` callback; the sent one, number 3, settles
  // the promise.
  send(({ onPending, onSucceeded }) => {
    onPending!(message(0, { sendingStatus: 'pending' }));
    onSucceeded!(message(3));
  });
  expect(await client.sendMessage('channel-1', text, seen)).toMatchObject({ messageId: 3, message: 'text 3' });
  expect(seen).toHaveBeenCalledWith(expect.objectContaining({ sendingStatus: 'pending' }));

  // 900060 lies outside the range that the client takes for a lost connection, so the failure
  // counts as an answer. 800180 below lies inside it and counts as lost.
  send(({ onFailed }) => onFailed!(Object.assign(new Error('Refused'), { code: 900060 })));
  const refused = await client.sendMessage('channel-1', text).catch(failure => failure);
  expect([refused.code, isLost(refused)]).toEqual([900060, false]);
  send(({ onFailed }) => onFailed!(Object.assign(new Error('Command received no ack.'), { code: 800180 })));
  expect(isLost(await client.sendMessage('channel-1', text).catch(failure => failure))).toBe(true);
});

it('tells what happens in the channels, also what the person changes here', async () => {
  const events: (ChatEvent | UserEvent)[] = [];
  client.channelEvents$.subscribe(event => events.push(event));
  client.userEvents$.subscribe(event => events.push(event));
  await client.connect('uid-1', async () => 'token');
  // The second argument is the handler object, the first being the id it is registered under.
  const of = sendbird.groupChannel.addGroupChannelHandler.mock.lastCall![1];
  of.onMessageReceived!(channel as never, message(5) as never);
  of.onTypingStatusUpdated!(channel as never);
  sendbird.addUserEventHandler.mock.lastCall![1].onTotalUnreadMessageCountChanged!({ groupChannelCount: 4 } as never);
  sendbird.addConnectionHandler.mock.lastCall![1].onReconnectSucceeded!();
  // The double calls no handler for this, so the last event in the list can come only from the
  // client itself.
  await client.hide('channel-1');
  expect(channel.hide).toHaveBeenCalledWith({ hidePreviousMessages: false, allowAutoUnhide: false });
  // Names and numbers of details are enough here: a received message brings its channel and
  // itself, a reconnection brings nothing.
  expect(events.map(({ name, details }) => [name, details.length])).toEqual([
    ['onMessageReceived', 2],
    ['onTypingStatusUpdated', 1],
    ['onTotalUnreadMessageCountChanged', 1],
    ['onReconnected', 0],
    ['onChannelChanged', 1],
  ]);
});

it.each(['onReconnectFailed', 'onSessionClosed'])('begins anew after %s, at which the library gives up', async name => {
  const events: string[] = [];
  client.userEvents$.subscribe(event => events.push(event.name));
  await client.connect('uid-1', async () => 'token');
  // Joins both handler objects, so one test body can call either name.
  const handlers = {
    ...sendbird.setSessionHandler.mock.lastCall![0],
    ...sendbird.addConnectionHandler.mock.lastCall![1],
  };
  (handlers as Record<string, () => void>)[name]!();
  expect(events).toEqual(['onEnded']);
  // The double still holds its `currentUser` at this point, so the null comes from the client's
  // own mark.
  expect(client.currentUser).toBeNull();

  await client.connect('uid-1', async () => 'token');
  // Once, and by the second `connect`: the first found nothing to close.
  expect(sendbird.disconnect).toHaveBeenCalledOnce();
  expect(client.currentUser).toMatchObject({ userId: 'uid-1' });
});

it('takes only a success for one where push messages begin and end', async () => {
  pushAnswer = 'success';
  await client.registerPushToken('fcm', 'phone');
  await client.unregisterPushToken('apns', 'phone');
  // The loop assigns to the shared variable itself, so each round changes what the mocks answer.
  // Both calls resolve, yet the client must reject with the state in its message.
  for (pushAnswer of ['pending', 'error']) {
    await expect(client.registerPushToken('fcm', 'phone')).rejects.toThrow(pushAnswer);
    await expect(client.unregisterPushToken('apns', 'phone')).rejects.toThrow(pushAnswer);
  }
});
