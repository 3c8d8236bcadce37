import type { ChatChannel, ChatMessage } from '@domains/chat/chat-client';
import { describe, expect, it } from 'vitest';
import { ChannelNamePipe, ChannelParserPipe, OnlineStatusPipe } from './channel.pipes';

const me = 'uid-1';
const member = (userId: string, nickname: string, profileUrl = '') =>
  ({ userId, nickname, profileUrl, connectionStatus: 'online' }) as ChatChannel['members'][number];
const channel = (customType: string, lastMessage: Partial<ChatMessage> | null = null) =>
  ({
    name: 'Weekend team',
    customType,
    members: [member(me, 'Ana T.'), member('uid-2', 'Mara K.', 'mara.png')],
    lastMessage,
  }) as ChatChannel;
const pair = channel('one_on_one');
const group = channel('group_chat');

it('shows the other of two, and a group as itself', () => {
  const name = (chat: ChatChannel, displayName?: string) =>
    new ChannelNamePipe().transform(chat.name, chat, me, displayName ? { displayName } : null);
  expect([name(pair), name(pair, 'Mara Kemp'), name(group, 'Mara Kemp')]).toEqual([
    'Mara K.',
    'Mara Kemp',
    'Weekend team',
  ]);
  const avatar = (chat?: ChatChannel) => new ChannelParserPipe().transform(chat, me, 'avatar').avatar;
  expect(avatar(pair)).toBe('mara.png');
  expect(avatar(group)).toBe('assets/img/zelvo/group_avatar.svg');
  expect(avatar()).toBe('assets/img/zelvo/group_avatar.svg');
  expect([pair, group, undefined].map(chat => new OnlineStatusPipe().transform(chat, me))).toEqual([
    true,
    false,
    false,
  ]);
});

describe('the last message', () => {
  const read = (lastMessage: Partial<ChatMessage> | null) =>
    new ChannelParserPipe().transform(channel('one_on_one', lastMessage), me, 'lastMessage');

  it.each([
    [me, 'You have joined the video call.'],
    ['uid-2', 'Mara K. has joined the video call.'],
  ])('names who joined the call: %s', (userId, text) => {
    const sender = { userId, nickname: 'Mara K.', profileUrl: '' };
    expect(read({ customType: 'lobby_invitation', message: 'x', sender }).lastMessage).toBe(text);
  });

  it('hides each phone number where its data says that there is one', () => {
    const message = 'Call 0412 345 678, +61 412-345-678 or (02) 9123 4567 before 2/3/2027';
    const hidden = 'Call **** *** ***, **** *** *** or **** *** *** before 2/3/2027';
    const marked = read({ message, data: '{"contains_phone_number":true,"can_mask_phone_number":true}' });
    expect(marked).toEqual({ lastMessage: message, maskedLastMessageContent: hidden, canMaskPhoneNumber: true });
    for (const data of ['', 'no JSON', '{"contains_phone_number":false}']) {
      expect(read({ message, data }).maskedLastMessageContent).toBe(message);
    }
    expect(read(null)).toEqual({});
  });
});
