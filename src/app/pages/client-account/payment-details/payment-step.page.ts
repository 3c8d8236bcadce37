import { Directive } from '@angular/core';
import type { ClientAttributes } from '@core/api/schema.generated';
import { AccountStepPage } from '../frame/account-page';

export const paymentDetails = '/client-account/payment-details';

/** The base of the steps in which a client says how support is paid. */
@Directive()
export abstract class PaymentStepPage<Loaded> extends AccountStepPage<Loaded> {
  readonly title = 'Payment details';
  readonly start = paymentDetails;
  readonly steps = this.consumerAccountService.paymentDetailsSteps;

  /** The way depends on the answers: whoever comes by an address has none yet. */
  protected override async prepare(): Promise<void> {
    if (!this.steps.isBuilt || !this.isListed()) await this.getPaymentDetails();
  }

  /** Whoever came by an address may only now be on the way of this page. */
  protected async changePayment(clientAttributes: ClientAttributes): Promise<void> {
    await this.consumerAccountService.updateConsumerDetails(clientAttributes);
    if (!this.isListed()) await this.getPaymentDetails();
  }

  /** Takes the way anew from what is stored by now. */
  protected async getPaymentDetails(): Promise<void> {
    this.consumerAccountService.setPaymentDetailsSteps(
      await this.consumerAccountService.getConsumerDetails('paymentDetails'),
    );
  }
}
