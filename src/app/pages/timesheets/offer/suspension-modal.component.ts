import { Component, input } from '@angular/core';
import { PaymentOfferSuspensionComponent } from '@components/payment-offer/payment-offer-suspension.component';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { OfferModal } from './offer-modal';

/** Tells a worker that payment within ten days has been suspended, or is to be had again. */
@Component({
  selector: 'app-suspension-modal',
  imports: [ButtonComponent, DialogFrameComponent, HeadingComponent, PaymentOfferSuspensionComponent],
  template: `
    <app-dialog-frame [leave]="onModalDismiss">
      <div class="column">
        @if (suspensionStatus()?.startsWith('suspended')) {
          <zelvo-heading heading="h1" color="purple-500">Potential payment delay</zelvo-heading>
          <app-payment-offer-suspension [suspensionReason]="suspensionReason()" />
        } @else {
          <zelvo-heading heading="h1" color="purple-500">10-Vez Oviduzid and Roruvez Iro is available</zelvo-heading>
          <p>
            Good news! We’ve resolved the issue identified, and you can access 10-Vez Oviduzid and Roruvez Iro again.
          </p>
          <zelvo-heading heading="h2" headingStyle="h5">What this means for your payments</zelvo-heading>
          <p>
            You’ll start receiving payments no later than 10 days from approval of your support hours. If your client
            pays earlier than 10 days, you’ll get paid sooner.
          </p>
          <p>
            If you prefer, you can Roruvez Iro a payment, to guarantee you’ll receive your payment within 3 business
            days (a 1.5% fee applies).
          </p>
        }
      </div>
      <div class="buttons">
        <zelvo-button expand="block" (onClick)="onModalDismiss()">Got it</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
  styles: `
    .column {
      max-width: 40rem;
      margin: 0 auto;
    }
  `,
})
export class SuspensionModalComponent extends OfferModal {
  readonly suspensionStatus = input<string | null>();
  readonly suspensionReason = input<string | null>();

  /** It stays until the back end knows that it was read. */
  protected readonly onModalDismiss = (): void => {
    void this.answering.run(async () => {
      if (await this.save({ suspensionStatus: '' })) await this.closeModal();
    });
  };
}
