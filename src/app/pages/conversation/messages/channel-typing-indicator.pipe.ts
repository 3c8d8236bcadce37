import { Pipe, type PipeTransform } from '@angular/core';
import type { ChatChannel } from '@domains/chat/chat-client';
import { CustomChannelTypeEnum } from '@domains/chat/chat.service';

export const TypingIndicatorText = {
  TYPING_INDICATOR__IS_TYPING: 'is typing...',
  TYPING_INDICATOR__AND: 'and',
  TYPING_INDICATOR__ARE_TYPING: 'are typing...',
  TYPING_INDICATOR__MULTIPLE_TYPING: 'People are typing...',
} as const;

/** Who writes in the channel that is open; nothing for another channel's event. */
@Pipe({ name: 'channelTypingIndicator' })
export class ChannelTypingIndicatorPipe implements PipeTransform {
  transform(channel: ChatChannel | undefined, openUrl: string | undefined): string | undefined {
    if (!channel || channel.url !== openUrl) return undefined;
    const [first, second, third] = channel.typingUsers;
    const texts = TypingIndicatorText;
    if (!first) return '';
    if (channel.customType === CustomChannelTypeEnum.OneOnOne) return texts.TYPING_INDICATOR__IS_TYPING;
    if (!second) return `${first.nickname} ${texts.TYPING_INDICATOR__IS_TYPING}`;
    if (third) return texts.TYPING_INDICATOR__MULTIPLE_TYPING;
    const names = `${first.nickname} ${texts.TYPING_INDICATOR__AND} ${second.nickname}`;
    return `${names} ${texts.TYPING_INDICATOR__ARE_TYPING}`;
  }
}
