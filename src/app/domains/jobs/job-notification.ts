/*
 * Opens the view page of the job whose id the push item carries.
 */
import { BaseNotification } from '@core/push/base-notification';

export class JobNotification extends BaseNotification {
  async viewNotification(): Promise<void> {
    await this.goTo(this.placeOf('/jobs/view', this.item['id']));
  }
}
