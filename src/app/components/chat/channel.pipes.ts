import { Pipe, type PipeTransform } from '@angular/core';
import type { ChatChannel, ChatMember } from '@domains/chat/chat-client';
import { CustomChannelTypeEnum } from '@domains/chat/chat.service';
import { dataOf } from '@domains/chat/message-data';
import { brandImage } from '@core/config/app-config';
import { maskPhoneNumbers } from '@shared/phone-numbers/phone-patterns';

type Channel = ChatChannel | null | undefined;

/** What a row or a header shows of a channel. */
export interface ChannelPreview {
  avatar?: string;
  lastMessage?: string;
  maskedLastMessageContent?: string;
  canMaskPhoneNumber?: boolean;
}

const isBetweenTwo = (channel: Channel) => channel?.customType === CustomChannelTypeEnum.OneOnOne;

const otherOf = (channel: Channel, userId?: string): ChatMember | undefined =>
  channel?.members.find(member => member.userId !== userId);

/** The other person's name, or the group's. */
@Pipe({ name: 'channelName' })
export class ChannelNamePipe implements PipeTransform {
  transform(
    name: string | undefined,
    channel: Channel,
    userId?: string,
    otherUser?: { displayName: string | null } | null,
  ): string {
    if (!isBetweenTwo(channel)) return name ?? '';
    return otherUser?.displayName || (otherOf(channel, userId)?.nickname ?? '');
  }
}

@Pipe({ name: 'channelParser' })
export class ChannelParserPipe implements PipeTransform {
  transform(channel: Channel, userId?: string, mode: 'all' | 'avatar' | 'lastMessage' = 'all'): ChannelPreview {
    return {
      ...(mode !== 'lastMessage' && { avatar: this.avatarOf(channel, userId) }),
      ...(mode !== 'avatar' && this.lastMessageOf(channel, userId)),
    };
  }

  private avatarOf(channel: Channel, userId?: string): string | undefined {
    return isBetweenTwo(channel) ? otherOf(channel, userId)?.profileUrl || undefined : brandImage('group_avatar.svg');
  }

  private lastMessageOf(channel: Channel, userId?: string): ChannelPreview {
    const message = channel?.lastMessage;
    if (!message) return {};
    const { contains_phone_number, can_mask_phone_number } = dataOf(message);
    const { sender } = message;
    const joined = sender?.userId === userId ? 'You have joined' : `${sender?.nickname} has joined`;
    return {
      lastMessage: message.customType === 'lobby_invitation' ? `${joined} the video call.` : message.message,
      maskedLastMessageContent: contains_phone_number ? maskPhoneNumbers(message.message) : message.message,
      canMaskPhoneNumber: can_mask_phone_number,
    };
  }
}

/** Only the other of two can be seen to be there. */
@Pipe({ name: 'onlineStatus' })
export class OnlineStatusPipe implements PipeTransform {
  transform(channel: Channel, userId?: string): boolean {
    return isBetweenTwo(channel) && otherOf(channel, userId)?.connectionStatus === 'online';
  }
}
