import { jsonRecord } from '@core/util/json-record';
import type { ChatMessage } from './chat-client';

/** What messages of every kind may carry. Outsiders write it, so nothing is sure to be there. */
export interface MessageData {
  contains_phone_number?: boolean;
  can_mask_phone_number?: boolean;
  meta?: { link_text?: string; link_url?: string };
  posted_job_id?: string | number;
  meet_and_greet_id?: string | number;
  derived_unique_id?: string;
  viewer_ids?: string[];
  creator_id?: string;
  link?: string | { ref?: string; text?: string };
}

const known = new WeakMap<ChatMessage, MessageData>();

/** Read once a message: a long chat asks for the data of each of its messages whenever something happens there. */
export function dataOf(message: ChatMessage): MessageData {
  const data = known.get(message) ?? (jsonRecord(message.data) as MessageData);
  known.set(message, data);
  return data;
}

/** Some messages are for one side only. */
export const isMeantFor = (userId: string | null | undefined, { viewer_ids }: MessageData): boolean =>
  !viewer_ids || viewer_ids.includes(userId ?? '');
