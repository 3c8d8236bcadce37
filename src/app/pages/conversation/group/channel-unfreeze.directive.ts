import { Directive, inject, input } from '@angular/core';
import type { ChatChannel } from '@domains/chat/chat-client';
import { ChatService } from '@domains/chat/chat.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';

/** Lets a group's admin come back, and the others write again. */
@Directive({ selector: '[appChannelUnfreeze]', host: { '(click)': 'rejoin()' } })
export class ChannelUnfreezeDirective {
  private readonly chatService = inject(ChatService);
  private readonly overlays = inject(OverlaysService);

  readonly channel = input.required<ChatChannel>();

  protected async rejoin(): Promise<void> {
    const channel = this.channel();
    if (!channel.isFrozen || channel.myRole !== 'operator') return;
    try {
      await this.overlays.busy('Loading...', () => this.chatService.unfreezeChannel(channel));
    } catch {
      const text = "Can't rejoin the group right now. Please try again later.";
      await this.overlays.alert(notice('Changes currently unavailable', text));
    }
  }
}
