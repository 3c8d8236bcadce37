import { inject, Service } from '@angular/core';
import { OverlaysService } from '../overlays/overlays.service';

const standardAnswer =
  'Thank you for your response. Unfortunately, on this occasion, the client has chosen not to progress your application.';

/** What screens ask people about applications. */
@Service()
export class ExpressionOfInterestInteractionService {
  private readonly overlays = inject(OverlaysService);

  async confirmDeclineWorkerExpressionOfInterest(firstName: string): Promise<boolean> {
    const alert = await this.overlays.alert({
      header: 'Decline application?',
      message: `${firstName}'s application will be removed from this list. We'll let them know they've been unsuccessful by sending them the following message.\n\n "${standardAnswer}"`,
      buttons: [
        { text: 'Decline application', role: 'confirm' },
        { text: 'Cancel', role: 'cancel' },
      ],
      backdropDismiss: false,
    });
    return (await alert.closed).role === 'confirm';
  }
}
