import { BaseNotification } from '@core/push/base-notification';

export class TimesheetNotification extends BaseNotification {
  async viewNotification(): Promise<void> {
    await this.goTo(this.placeOf('/timesheet/view', this.item['id']));
  }
}
