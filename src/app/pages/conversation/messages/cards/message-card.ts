import { computed, Directive, inject, input } from '@angular/core';
import type { ChatMessage } from '@domains/chat/chat-client';
import type { MessageStatus } from '@domains/chat/chat.service';
import { dataOf } from '@domains/chat/message-data';
import { ConversationState } from '../../conversation-state.service';

/** What the card of every kind of message has. It loads the record that it shows by itself. */
@Directive({ host: { '[class.mine]': 'isMine()' } })
export abstract class MessageCard {
  protected readonly state = inject(ConversationState);

  readonly message = input.required<ChatMessage>();
  /** How far it has come; only one's own have one. */
  readonly status = input<MessageStatus>();
  /** A card's button is the one thing to do only while nothing was written after it. */
  readonly isLast = input(false);

  protected readonly isMine = computed(() => !!this.status());
  protected readonly data = computed(() => dataOf(this.message()));

  /** Twenty messages that fail for the same reason say so once. */
  protected async fetch<Answer>(ask: () => Promise<Answer>, failed?: string): Promise<Answer | undefined> {
    try {
      return await ask();
    } catch (failure) {
      await this.state.tellOnce(failure, failed);
      return undefined;
    }
  }
}
