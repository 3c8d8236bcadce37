import { BaseNotification } from '@core/push/base-notification';

/** Asks a client to rate a worker, whose user id the message brings. */
export class WorkerFeedbackNotification extends BaseNotification {
  async viewNotification(): Promise<void> {
    await this.goTo(this.placeOf('/feedback', this.item['id']));
  }
}
