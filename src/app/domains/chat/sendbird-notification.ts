/*
 * Opens the conversation of a pushed chat message, whose channel address lies inside its `channel`
 * object; without that object, viewing does nothing.
 */
import { ConversationNotification } from './conversation-notification';

/** A message that the chat service itself pushed. */
export class SendbirdNotification extends ConversationNotification {
  override async viewNotification(): Promise<void> {
    if (this.item['channel']) await super.viewNotification();
  }

  protected override channelUrl(): unknown {
    return (this.item['channel'] as { channel_url?: string } | undefined)?.channel_url;
  }
}
