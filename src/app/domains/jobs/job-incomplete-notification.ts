/*
 * Opens the client's jobs tab, whatever the message carries.
 */
import { BaseNotification } from '@core/push/base-notification';

export class JobIncompleteNotification extends BaseNotification {
  async viewNotification(): Promise<void> {
    await this.goTo('/tabs/jobs/consumer');
  }
}
