import { BaseNotification } from '@core/push/base-notification';

/** Introduces Last Minute jobs to a worker. */
export class FlexAvailabilityNotification extends BaseNotification {
  override async process(): Promise<void> {
    if (!this.pushData.payload.item) return;
    const { NotificationFlexAvailabilityComponent } =
      await import('@flex/notification-flex-availability/notification-flex-availability.component');
    await this.overlays.modal({ component: NotificationFlexAvailabilityComponent });
  }

  async viewNotification(): Promise<void> {}
}
