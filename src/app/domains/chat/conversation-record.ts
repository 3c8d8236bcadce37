import type { SendbirdChannelDetailQuery as AllowedActionsQuery } from './allowed-actions.generated';
import type { SendbirdChannelDetailQuery as GroupQuery } from './group-conversation.generated';
import type { SendbirdChannelDetailQuery as OneToOneQuery } from './one-to-one-conversation.generated';

/** What the back end knows of a conversation between two. */
export type ConversationRecord = OneToOneQuery['sendbirdChannelDetail']['conversation'];

/** The least of what the two may do, as every question about it selects it. */
export type AllowedActions = AllowedActionsQuery['sendbirdChannelDetail']['conversation']['allowedActions'];

export type GroupConversationRecord = GroupQuery['sendbirdChannelDetail']['conversation'] & {
  /** By chat user id. */
  displayNames: Record<string, string>;
};

export type AnyConversation = ConversationRecord | GroupConversationRecord;

/** Who of two has blocked whom, as it is from now on. */
export interface BlockChange {
  /** Of the other person. */
  userId: string;
  status: Partial<Pick<ConversationRecord['status'], 'userHasBlocked' | 'userHasBlockedCalls'>>;
}

export function withBlocks<Conversation extends AnyConversation | undefined>(
  conversation: Conversation,
  { userId, status }: BlockChange,
): Conversation {
  const isOther = conversation && 'otherUser' in conversation && conversation.otherUser?.id === userId;
  return isOther ? { ...conversation, status: { ...conversation.status, ...status } } : conversation;
}
