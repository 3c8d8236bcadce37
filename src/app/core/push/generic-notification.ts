import { BaseNotification } from './base-notification';

/** A message whose whole content the back end composed. */
export class GenericNotification extends BaseNotification {
  override async process(): Promise<void> {
    const { item } = this.pushData.payload;
    if (!item) return;
    const { GenericNotificationComponent } = await import('@pages/notices/generic-notification.component');
    await this.overlays.modal({ component: GenericNotificationComponent, componentProps: { item } });
  }

  async viewNotification(): Promise<void> {}
}
