import type { AnyConversation, ConversationRecord } from '@domains/chat/conversation-record';
import { AgrStatusMapPipe } from '@shared/status-chips/agr-status-map.pipe';

const statuses = new AgrStatusMapPipe();

/** Nothing for a group. */
export const betweenTwo = (conversation?: AnyConversation | null): ConversationRecord | undefined =>
  conversation && 'otherUser' in conversation ? conversation : undefined;

/** Either has blocked the other. */
export const isBlocked = (conversation?: ConversationRecord): boolean =>
  !!conversation && (conversation.status.userHasBlocked || conversation.status.userIsBlocked);

export const hasAcceptedAgreement = (conversation?: ConversationRecord): boolean =>
  statuses.transform(conversation?.agreement?.status) === 'accepted';

/** Until the two have agreed on work, they reach one another only through the marketplace. */
export const isContactProtected = (conversation?: ConversationRecord): boolean =>
  !conversation?.isHcpManagedOrOtherManagedClient && !hasAcceptedAgreement(conversation);

/** The end of a sentence: names such as "Ana T." bring their own full stop. */
export const endWithName = (name?: string | null) => `${name ?? ''}.`.replace('..', '.');
