import { Service } from '@angular/core';
import type { ChatChannel } from '@domains/chat/chat-client';
import type { ConversationMetadata, ConversationsService } from '@domains/chat/conversations.service';
import type { AuthService } from '@core/session';

/** By the address of their channels. */
export type ConversationsMetadata = Record<string, ConversationMetadata>;

@Service()
export class ConversationsMetadataService {
  /** What the back end adds to a client's chats; there is nothing for workers. */
  async upsertConversationsMetadata(
    auth: AuthService,
    conversationsService: ConversationsService,
    channels: ChatChannel[],
  ): Promise<ConversationsMetadata> {
    if (!auth.userIs('consumer')) return {};
    const nodes = await conversationsService.getConversationsMetadata(channels.map(({ url }) => url));
    return Object.fromEntries(nodes.map(node => [node.sendbirdChannelDetail?.channelUrl, node]));
  }
}
