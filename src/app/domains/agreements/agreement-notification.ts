import { inject } from '@angular/core';
import { AgreementDialogsService } from './agreement-dialogs.service';
import { AgreementsService } from './agreements.service';
import { describeFailure, isRequestEnded } from '@core/api';
import type { AlertOptions } from '@core/overlays/overlays.service';
import { BaseNotification } from '@core/push/base-notification';

/** These leave nothing to do. */
const ended = ['offer_declined', 'terminated'];

export class AgreementNotification extends BaseNotification {
  private readonly agreementsService = inject(AgreementsService);
  private readonly dialogs = inject(AgreementDialogsService);

  override buttons(): NonNullable<AlertOptions['buttons']> {
    return ended.includes(String(this.item['status'])) ? [{ text: 'OK', role: 'cancel' }] : super.buttons();
  }

  async viewNotification(): Promise<void> {
    const { id, type } = this.item;
    if (type !== 'update') return this.goTo(this.placeOf('/agreement/view', id));
    try {
      await this.dialogs.offer(async () => {
        const agreement = await this.agreementsService.getEditableAgreement(String(id));
        if (!agreement) throw new Error('There is no such agreement');
        return { agreement };
      });
    } catch (failure) {
      if (isRequestEnded(failure)) return;
      console.error('Error trying to redirect SP to update agreement section', describeFailure(failure));
      await this.goTo('/tabs/manage-clients?tab=agreements');
    }
  }
}
