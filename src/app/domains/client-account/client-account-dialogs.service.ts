/*
 * Chooses one of three full-page confirmations by funding source and payment method, and shows it
 * through the overlays service.
 */
import { inject, Service } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';

const cssClass = 'fullpage-modal';

/** What a client has told once nothing is missing. */
interface CompleteAccount {
  /**
   * Handed on to the card and verification screens; the contact screen gets no data.
   */
  hasAgreement: boolean;
  paymentMethodCode?: string | null;
  fundingSourceCode?: string | null;
}

/** Opens what belongs to a client's account over other screens. */
@Service()
export class ClientAccountDialogsService {
  private readonly overlays = inject(OverlaysService);

  /** Says what happens next. */
  async confirm({ hasAgreement, paymentMethodCode, fundingSourceCode }: CompleteAccount): Promise<void> {
    // Imported on demand, so these screens are loaded only when a confirmation is due.
    const { AccountVerificationComponent, ContactUsComponent, CreditCardConfirmationComponent } =
      await import('@pages/client-account/confirmations');
    // The funding source is checked first, so these two sources lead to the contact screen even
    // where the payment method is a credit card.
    if (fundingSourceCode === 'other' || fundingSourceCode === 'ndis_agency_managed') {
      await this.overlays.modal({ component: ContactUsComponent, cssClass });
    } else if (paymentMethodCode === 'credit_card') {
      const componentProps = { hasAgreement };
      await this.overlays.modal({ component: CreditCardConfirmationComponent, componentProps, cssClass });
    } else {
      const componentProps = { hasAgreement, fundingSourceCode };
      await this.overlays.modal({ component: AccountVerificationComponent, componentProps, cssClass });
    }
  }
}
