import { inject } from '@angular/core';
import { BaseNotification } from '@core/push/base-notification';
import { LastMinuteDialogsService } from '../last-minute/last-minute-dialogs.service';

/** Introduces Last Minute jobs to a worker. */
export class FlexAvailabilityNotification extends BaseNotification {
  private readonly dialogs = inject(LastMinuteDialogsService);

  override async process(): Promise<void> {
    if (this.pushData.payload.item) await this.dialogs.introduce();
  }

  async viewNotification(): Promise<void> {}
}
