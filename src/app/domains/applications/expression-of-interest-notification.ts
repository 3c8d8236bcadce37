import { BaseNotification } from '@core/push/base-notification';

export class ExpressionOfInterestNotification extends BaseNotification {
  async viewNotification(): Promise<void> {
    const state = { clientRequestUuid: this.item['uuid'] };
    // The page may be open, with another application.
    await this.goTo('/tabs/manage-clients/view-filtered-requests', { state, onSameUrlNavigation: 'reload' });
  }
}
