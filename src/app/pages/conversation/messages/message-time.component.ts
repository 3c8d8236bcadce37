import { Component, computed, input } from '@angular/core';
import type { ChatMessage } from '@domains/chat/chat-client';
import type { MessageStatus } from '@domains/chat/chat.service';
import { DateTime, dateText, now } from '@core/dates';
import { IonIcon } from '@shared/icons/icon.component';

const receipts: Partial<Record<MessageStatus, { icon: string; name: string }>> = {
  delivered: { icon: 'zv-checkmark-double', name: 'message delivered' },
  read: { icon: 'zv-checkmark-double', name: 'message read' },
  failed: { icon: 'zv-alert-triangle-line', name: 'message failed' },
};
const sent = { icon: 'zv-checkmark', name: 'message sent' };

/** A line may end between the date and the time, but not within either. */
const whole = (text: string) => text.replace(/ (?!\d\d:)/g, '\u00a0');

/** When a message was written and, of one's own, how far it has come. */
@Component({
  selector: 'app-message-time',
  imports: [IonIcon],
  template: `
    @if (receipt(); as receipt) {
      <ion-icon role="img" [name]="receipt.icon" [class]="status()" [attr.aria-label]="receipt.name" />
    }
    {{ time() }}
  `,
  styles: `
    :host {
      display: flex;
      flex: none;
      flex-direction: column;
      align-items: flex-start;
      width: min-content;
      color: var(--zv-grey-400);
      font-size: 0.875rem;
      line-height: 1.25rem;
    }
    ion-icon {
      width: 1.125rem;
      height: 1.125rem;
    }
    .read {
      color: var(--zv-green-500);
    }
    .failed {
      color: var(--zv-red-500);
    }
    @container page (width < 18rem) {
      :host {
        flex-direction: row;
        gap: 0.25rem;
        width: auto;
      }
    }
  `,
})
export class MessageTimeComponent {
  readonly message = input.required<ChatMessage>();
  readonly status = input<MessageStatus>();

  protected readonly time = computed(() => {
    const time = DateTime.fromMillis(this.message().createdAt);
    const today = now();
    if (time.hasSame(today, 'day')) return whole(dateText(time, 'timeFieldLower'));
    return whole(dateText(time, time.hasSame(today, 'month') ? 'messageThisMonth' : 'message'));
  });
  protected readonly receipt = computed(() => {
    const status = this.status();
    return status && (receipts[status] ?? sent);
  });
}
