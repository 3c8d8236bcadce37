import { Component, computed, input } from '@angular/core';
import type { ChatMessage } from '@domains/chat/chat-client';
import type { MessageStatus } from '@domains/chat/chat.service';
import { DateTime, dateText, now } from '@core/dates';
import { IonIcon } from '@shared/icons/icon.component';

const receipts: Partial<Record<MessageStatus, { icon: string; name: string; word: string }>> = {
  delivered: { icon: 'zv-checkmark-double', name: 'message delivered', word: 'Delivered' },
  read: { icon: 'zv-checkmark-double', name: 'message read', word: 'Read' },
  failed: { icon: 'zv-alert-triangle-line', name: 'message failed', word: 'Failed' },
  pending: { icon: 'zv-checkmark', name: 'message sent', word: 'Sending' },
};
const sent = { icon: 'zv-checkmark', name: 'message sent', word: 'Sent' };

/** A line may end between the date and the time, but not within either. */
const whole = (text: string) => text.replace(/ (?!\d\d:)/g, '\u00a0');

/** When a message was written and, of one's own, how far it has come. */
@Component({
  selector: 'app-message-time',
  imports: [IonIcon],
  template: `
    <span class="time">{{ time() }}</span>
    @if (receipt(); as receipt) {
      <span class="receipt" [class]="status()">
        <ion-icon [name]="receipt.icon" [attr.aria-label]="receipt.name" role="img" />
        <span aria-hidden="true">{{ receipt.word }}</span>
      </span>
    }
  `,
  styles: `
    :host,
    .receipt {
      display: inline-flex;
      align-items: center;
      gap: 0.25rem;
      color: var(--zv-grey-400);
      font-size: 0.875rem;
      font-weight: 400;
      line-height: 1.25rem;
      white-space: nowrap;
    }
    :host {
      flex-wrap: wrap;
    }
    .time {
      white-space: normal;
    }
    ion-icon {
      width: 1.125rem;
      height: 1.125rem;
    }
    .read ion-icon {
      color: var(--zv-green-500);
    }
    .failed {
      color: var(--zv-red-500);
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
