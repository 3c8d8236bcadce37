import { Directive, inject, input, output } from '@angular/core';
import type { ChatChannel } from '@domains/chat/chat-client';
import { ChatService } from '@domains/chat/chat.service';
import { type Markup, markup } from '@core/overlays/markup';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';

/** Archives the chat when pressed, and brings it back when it is archived. */
@Directive({ selector: '[appToggleChannelVisibility]', host: { '(click)': 'toggle()' } })
export class ToggleChannelVisibilityDirective {
  private readonly chatService = inject(ChatService);
  private readonly overlays = inject(OverlaysService);

  readonly channel = input.required<ChatChannel>();
  /** The person has read that it is done. */
  readonly channelUpdated = output<void>();

  protected async toggle(): Promise<void> {
    const channel = this.channel();
    if (channel.isHidden) {
      return this.change(channel, 'unarchive', () => this.chatService.unarchiveChannel(channel));
    }
    await this.overlays.alert({
      header: `Archive ${wordFor(channel)}?`,
      message: this.consequences(channel),
      buttons: [
        { text: 'Cancel', role: 'cancel' },
        {
          text: 'Archive',
          handler: () => void this.change(channel, 'archive', () => this.chatService.archiveChannel(channel)),
        },
      ],
    });
  }

  private consequences(channel: ChatChannel): Markup {
    const text = `You won't receive new messages but you can unarchive the ${wordFor(channel)} at any time.`;
    if (!isGroup(channel) || channel.myRole !== 'operator') return markup`${text}`;
    return markup`<p>${text}</p><p>Assign a new admin to let others continue the chat in the group.</p>`;
  }

  private async change(channel: ChatChannel, action: 'archive' | 'unarchive', work: () => Promise<void>) {
    const word = wordFor(channel);
    try {
      await this.overlays.busy('Loading...', work);
    } catch (failure) {
      const what = isGroup(channel) ? 'group' : 'chant';
      return this.overlays.tellFailure(failure, `Unable to ${action} ${what}, Please try again`);
    }
    const header = `${isGroup(channel) ? 'Group' : 'Chat'} ${action}d`;
    const message = `You successfully ${action}d the ${word}.`;
    await this.overlays.alert(notice(header, message, () => this.channelUpdated.emit()));
  }
}

/** Two people who talk are no group to anybody, whatever their channel is called. */
const isGroup = ({ members }: ChatChannel) => members.length > 2;
const wordFor = (channel: ChatChannel) => (isGroup(channel) ? 'group' : 'chat');
