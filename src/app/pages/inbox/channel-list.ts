import { computed, inject, signal } from '@angular/core';
import { describeFailure } from '@core/api';
import type { ChatChannel, PagedQuery } from '@domains/chat/chat-client';
import { ChatService } from '@domains/chat/chat.service';
import { ConversationsService } from '@domains/chat/conversations.service';
import { PagedList } from '@core/lists/paged-list';
import { AuthService } from '@core/session';
import { Latest } from '@core/util/latest';
import { type ConversationsMetadata, ConversationsMetadataService } from './conversations-metadata.service';

/** A list of chats, page by page, with what the back end adds to its rows. */
export class ChannelList {
  private readonly chatService = inject(ChatService);
  private readonly auth = inject(AuthService);
  private readonly conversationsService = inject(ConversationsService);
  private readonly conversationsMetadataService = inject(ConversationsMetadataService);
  private readonly labels = new Latest();

  readonly channels: PagedList<ChatChannel, PagedQuery<ChatChannel>>;
  readonly conversationsMetadata = signal<ConversationsMetadata>({});
  private readonly hasFailed = signal(false);
  private isStale = false;
  /** There is nothing to show because nothing came. */
  readonly isMissing = computed(() => this.hasFailed() && !this.channels.list().length);

  constructor(getQuery: () => PagedQuery<ChatChannel>) {
    this.channels = new PagedList(
      async next => {
        const query = next ?? getQuery();
        return { rows: await this.chatService.getChannels(query), next: query.hasNext ? query : null };
      },
      { idOf: ({ url }) => url },
    );
  }

  load(): Promise<void> {
    return this.follow(this.channels.load());
  }

  /** Everything that is there anew, while people keep their place. */
  renew(): Promise<void> {
    return this.keepUp(() => this.channels.renew());
  }

  /** What was written last. */
  renewFront(): Promise<void> {
    return this.keepUp(() => this.channels.renewFront());
  }

  loadNextPage(): Promise<void> {
    return this.follow(this.channels.loadNextPage());
  }

  /** A change during a load may have come too late for its answer: then the list is read once more after it. */
  private async keepUp(read: () => Promise<void>): Promise<void> {
    this.isStale = this.channels.loading();
    if (!this.isStale) await this.follow(read());
  }

  private async follow(page: Promise<void>): Promise<void> {
    try {
      await page;
      this.hasFailed.set(false);
      const metadata = await this.labels.ask(() =>
        this.conversationsMetadataService.upsertConversationsMetadata(
          this.auth,
          this.conversationsService,
          this.channels.list(),
        ),
      );
      if (metadata) this.conversationsMetadata.set(metadata);
    } catch (failure) {
      console.error('getChannels error', describeFailure(failure));
      this.hasFailed.set(true);
    }
    if (this.isStale) await this.renew();
  }
}
