/*
 * Checks how the conversation page words and judges its messages: notices about a group, receipt
 * status, who may see a message, masked numbers, marketplace notices, the typing line and the
 * search for contact details. Small factories build members, a channel and messages with plain
 * defaults, and a case overrides just the fields it is about. The pipes are made with new and
 * called through transform, so no Angular test bed is needed. Ana is the default sender and the
 * usual viewer, and the default message was created at 10, the number that receipt times are
 * measured against.
 */
import type { ChatChannel, ChatMember, ChatMessage } from '@domains/chat/chat-client';
import type { ConversationRecord } from '@domains/chat/conversation-record';
import { describe, expect, it } from 'vitest';
import { isEmailSharingDetected, isPhoneNumberSharingDetected } from '../composer/contact-details';
import { AdminMessageParserPipe } from './admin-message-parser.pipe';
import { ChannelTypingIndicatorPipe } from './channel-typing-indicator.pipe';
import { MessageParserPipe, ViewerPipe } from './message-parser.pipe';
import { IsSystemNudgePipe } from './is-system-nudge.pipe';

/**
 * Both times start at 0, before the message's 10, so a member without overrides has neither
 * received nor read it.
 */
const member = (userId: string, more: Partial<ChatMember> = {}): ChatMember => ({
  userId,
  nickname: userId,
  profileUrl: '',
  connectionStatus: 'online',
  role: 'none',
  isBlockedByMe: false,
  readAt: 0,
  deliveredAt: 0,
  ...more,
});
/**
 * Mara is the operator here. Notices whose data names no requester still say who acted, and her
 * name can come only from this list.
 */
const channel = (more: Partial<ChatChannel> = {}) =>
  ({
    url: 'c1',
    customType: 'group_chat',
    myRole: 'none',
    members: [member('Mara', { role: 'operator' }), member('Ana'), member('Tom')],
    typingUsers: [],
    ...more,
  }) as ChatChannel;
const message = (more: Partial<ChatMessage>) =>
  ({
    messageType: 'user',
    sendingStatus: 'succeeded',
    createdAt: 10,
    data: '',
    message: '',
    sender: member('Ana'),
    ...more,
  }) as ChatMessage;
/**
 * Event data spells its keys user_id and nickname, unlike the userId of a ChatMember.
 */
const people = (...names: string[]) => names.map(name => ({ user_id: name, nickname: name }));

describe('a change in a group', () => {
  // The text 'Note' stands in the message itself, so a result of 'Note' means that the pipe fell
  // back to it.
  const tell = (data: object, me = 'Ana', more?: Partial<ChatChannel>) =>
    new AdminMessageParserPipe().transform(message({ data: JSON.stringify(data), message: 'Note' }), channel(more), me);
  const [mara] = people('Mara');

  // Two kinds of silence are kept apart. An unknown type, or a creation without a requester, falls
  // back to the message's own text, while a known event with nothing to tell gives an empty
  // string, as when the operator is the only one who joined. Markup in a new name comes out as it
  // went in.
  it.each([
    [{ type: 'CHANNEL_CREATE', requester: mara }, 'Mara created a group.'],
    [{ type: 'CHANNEL_CREATE' }, 'Note'],
    [{ type: 'USER_JOIN', users: people('Mara', 'Ana', 'Tom') }, 'Mara added you and Tom to the group.'],
    [{ type: 'USER_JOIN', users: people('Mara') }, ''],
    [{ type: 'USER_LEAVE', users: people('Tom'), reason: 'LEFT_BY_OWN_CHOICE' }, 'Tom left the group.'],
    [{ type: 'USER_LEAVE', reason: 'LEFT_BY_OWN_CHOICE' }, ''],
    [{ type: 'USER_LEAVE', users: people('Tom') }, 'Mara removed Tom from the group.'],
    [
      { type: 'CHANNEL_CHANGE', requester: mara, changes: [{ key: 'name', old: 'Team', new: '<b>Us</b>' }] },
      "Mara changed name from 'Team' to '<b>Us</b>'",
    ],
    [{ type: 'CHANNEL_CHANGE', requester: mara }, ''],
    [{ type: 'SOMETHING_NEW' }, 'Note'],
  ])('%j reads "%s"', (data, text) => expect(tell(data)).toBe(text));

  // Between two people the result is undefined, not the empty string of an event without content.
  it('is told to the admin as their own, and in a chat between two not at all', () => {
    const joined = { type: 'USER_JOIN', users: people('Ana', 'Tom', 'Wei') };
    expect(tell(joined, 'Mara', { myRole: 'operator' })).toBe('You added Ana, Tom and Wei to the group.');
    expect(tell(joined, 'Mara', { customType: 'one_on_one' })).toBeUndefined();
  });
});

describe('a message', () => {
  // The entries of read belong to Mara and Tom in that order. A missing entry leaves the member at
  // 0 for both times.
  const parse = (more: Partial<ChatMessage>, read: Partial<ChatMember>[] = []) => {
    const members = ['Mara', 'Tom'].map((name, index) => member(name, read[index]));
    return new MessageParserPipe().transform(message(more), channel({ members: [member('Ana'), ...members] }), 'Ana');
  };

  // The member who is furthest behind decides. With Mara at 10 and Tom at 0 the message is merely
  // sent; once Mara has read it and Tom has received it, it is delivered. A time equal to
  // createdAt already counts, and a failed sending outweighs read times.
  it.each([
    ['sent', {}, [{ deliveredAt: 10 }]],
    ['delivered', {}, [{ deliveredAt: 10, readAt: 10 }, { deliveredAt: 10 }]],
    ['read', {}, [{ readAt: 10 }, { readAt: 11 }]],
    ['pending', { sendingStatus: 'pending' }, []],
    ['failed', { sendingStatus: 'failed' }, [{ readAt: 10 }, { readAt: 10 }]],
  ] as const)('of one’s own is %s by what the others have of it', (status, more, read) =>
    expect(parse(more, [...read]).status).toBe(status),
  );

  // Broken JSON becomes an empty object. Without viewer_ids the message is shown, even when no
  // conversation is passed.
  it('of others and of the marketplace has no receipt, and unreadable data hides nothing', () => {
    expect(parse({ sender: member('Mara') })).toMatchObject({ isMine: false, status: undefined });
    const parsed = parse({ messageType: 'admin', sender: undefined, data: '{oops' });
    expect(parsed).toMatchObject({ isMine: false, data: {} });
    expect(new ViewerPipe().transform(parsed)).toBe(true);
  });

  it('for one side is shown to nobody else', () => {
    // Without a uid no conversation is passed, which stands for a viewer who is not known yet.
    const seenBy = (viewer_ids: string[], uid?: string) =>
      new ViewerPipe().transform(
        parse({ data: JSON.stringify({ viewer_ids }) }),
        uid ? ({ currentUser: { uid } } as ConversationRecord) : undefined,
      );
    // An empty list hides the message from everybody, unlike a missing one, and a list without a
    // known viewer hides it too.
    expect([seenBy(['Ana'], 'Ana'), seenBy(['Ana'], 'Tom'), seenBy([], 'Ana'), seenBy(['Ana'])]).toEqual([
      true,
      false,
      false,
      false,
    ]);
  });

  it('keeps its number for who may read it', () => {
    const data = JSON.stringify({ contains_phone_number: true });
    // Digits become asterisks one for one and the spaces stay, so groups of 4, 3 and 3 remain
    // visible as groups.
    expect(parse({ data, message: 'Call 0412 345 678' }).maskedMessageContent).toBe('Call **** *** ***');
  });
});

it('only known names make a notice of the marketplace', () => {
  const pipe = new IsSystemNudgePipe();
  // 'toString' is inherited by every plain object, so a bare lookup by key would find it.
  const names = ['SENDBIRD:SYSTEM_MESSAGE', 'SENDBIRD:OTHER', 'toString'];
  expect(names.map(name => pipe.transform(name))).toEqual([true, false, false]);
  expect(pipe.transform('SENDBIRD:SESSION_IMPRESSION_RESPONSE', 'isTimestamped')).toBe(true);
});

it.each([
  ['one_on_one', ['Ana'], 'is typing...'],
  ['group_chat', ['Ana'], 'Ana is typing...'],
  ['group_chat', ['Ana', 'Tom'], 'Ana and Tom are typing...'],
  ['group_chat', ['Ana', 'Tom', 'Wei'], 'People are typing...'],
  ['group_chat', [], ''],
])('in a %s, %j typing reads "%s"', (customType, names, text) => {
  const typingUsers = names.map(name => member(name));
  const pipe = new ChannelTypingIndicatorPipe();
  expect(pipe.transform(channel({ customType, typingUsers }), 'c1')).toBe(text);
  // The second argument is compared with the channel's url, 'c1'. For another channel the answer
  // is undefined, whereas an empty string means that nobody types in this one.
  expect(pipe.transform(channel({ customType, typingUsers }), 'c2')).toBeUndefined();
});

it('a text is searched for numbers and addresses each time anew', () => {
  // The same text comes twice on purpose: a regular expression with the global flag remembers
  // where its last test ended, and would miss the number the second time.
  const texts = ['Call 0412 345 678', 'Call 0412 345 678', '+61 2 9876 5432', '1800 123 456', 'See you at 9'];
  expect(texts.map(isPhoneNumberSharingDetected)).toEqual([true, true, true, false, false]);
  expect(['Write to ana@example.com.au!', 'ana@home', 'at 9'].map(isEmailSharingDetected)).toEqual([
    true,
    false,
    false,
  ]);
});
