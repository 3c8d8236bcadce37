/*
 * Shows an alert for a push about a conversation unless that conversation is already open, and
 * leads to it when the notification is viewed.
 */
import { BaseNotification } from '@core/push/base-notification';

export class ConversationNotification extends BaseNotification {
  protected readonly conversation = this.placeOf('/conversation', this.channelUrl());

  override async process(): Promise<void> {
    if (!this.isOpen(this.conversation)) await this.showAlert();
  }

  async viewNotification(): Promise<void> {
    await this.goTo(this.conversation);
  }

  protected channelUrl(): unknown {
    return this.item['channel_url'];
  }
}
