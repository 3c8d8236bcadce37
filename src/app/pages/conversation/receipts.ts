import type { ChatChannel, ChatMember, ChatMessage } from '@domains/chat/chat-client';

const countOthers = (channel: ChatChannel, { sender }: ChatMessage, isWithout: (member: ChatMember) => boolean) =>
  channel.members.filter(member => member.userId !== sender?.userId && isWithout(member)).length;

/** How many of the others have not read the message. */
export const getUnreadMemberCount = (channel: ChatChannel, message: ChatMessage): number =>
  countOthers(channel, message, ({ readAt }) => readAt < message.createdAt);

/** How many of the others have not even received it. */
export const getUndeliveredMemberCount = (channel: ChatChannel, message: ChatMessage): number =>
  countOthers(channel, message, ({ deliveredAt, readAt }) => Math.max(deliveredAt, readAt) < message.createdAt);
