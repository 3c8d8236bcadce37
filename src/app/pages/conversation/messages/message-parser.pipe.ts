import { Pipe, type PipeTransform } from '@angular/core';
import type { ChatChannel, ChatMessage } from '@domains/chat/chat-client';
import { type MessageStatus, MessageStatusEnum } from '@domains/chat/chat.service';
import type { ConversationRecord, GroupConversationRecord } from '@domains/chat/conversation-record';
import { getUndeliveredMemberCount, getUnreadMemberCount } from '../receipts';
import { jsonRecord } from '@core/util/json-record';
import { maskPhoneNumbers } from '@shared/phone-numbers/phone-patterns';

/** What messages of every kind may carry. Outsiders write it, so nothing is sure to be there. */
export interface MessageData {
  contains_phone_number?: boolean;
  meta?: { link_text?: string; link_url?: string };
  posted_job_id?: string | number;
  meet_and_greet_id?: string | number;
  derived_unique_id?: string;
  viewer_ids?: string[];
  creator_id?: string;
  link?: string | { ref?: string; text?: string };
}

export interface ParsedMessage {
  isMine: boolean;
  status?: MessageStatus;
  data: MessageData;
  maskedMessageContent: string;
}

export const dataOf = ({ data }: ChatMessage) => jsonRecord(data) as MessageData;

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
  transform({ data }: ParsedMessage, conversation?: ConversationRecord | GroupConversationRecord | null): boolean {
    return !data.viewer_ids || data.viewer_ids.includes(conversation?.currentUser.uid ?? '');
  }
}
