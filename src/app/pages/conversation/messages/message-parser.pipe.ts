import { Pipe, type PipeTransform } from '@angular/core';
import type { ChatChannel, ChatMessage } from '@domains/chat/chat-client';
import { type MessageStatus, MessageStatusEnum } from '@domains/chat/chat.service';
import type { AnyConversation } from '@domains/chat/conversation-record';
import { dataOf, isMeantFor, type MessageData } from '@domains/chat/message-data';
import { getUndeliveredMemberCount, getUnreadMemberCount } from '../receipts';
import { maskPhoneNumbers } from '@shared/phone-numbers/phone-patterns';

export interface ParsedMessage {
  isMine: boolean;
  status?: MessageStatus;
  data: MessageData;
  maskedMessageContent: string;
}

/** How far a message has come. Each test counts only where those before it don't hold. */
function statusOf(message: ChatMessage, channel: ChatChannel): MessageStatus {
  if (['pending', 'canceled'].includes(message.sendingStatus)) return MessageStatusEnum.PENDING;
  if (message.sendingStatus === 'failed') return MessageStatusEnum.FAILED;
  if (!getUnreadMemberCount(channel, message)) return MessageStatusEnum.READ;
  return getUndeliveredMemberCount(channel, message) ? MessageStatusEnum.SENT : MessageStatusEnum.DELIVERED;
}

@Pipe({ name: 'messageParser' })
export class MessageParserPipe implements PipeTransform {
  transform(message: ChatMessage, channel: ChatChannel, userId?: string): ParsedMessage {
    const isMine = message.messageType !== 'admin' && !!userId && message.sender?.userId === userId;
    const data = dataOf(message);
    return {
      isMine,
      status: isMine ? statusOf(message, channel) : undefined,
      data,
      maskedMessageContent: data.contains_phone_number ? maskPhoneNumbers(message.message) : message.message,
    };
  }
}

/** Some messages are for one side only. */
@Pipe({ name: 'viewerPipe' })
export class ViewerPipe implements PipeTransform {
  transform({ data }: Pick<ParsedMessage, 'data'>, conversation?: AnyConversation | null): boolean {
    return isMeantFor(conversation?.currentUser.uid, data);
  }
}
