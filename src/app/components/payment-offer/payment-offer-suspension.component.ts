import { booleanAttribute, Component, computed, input } from '@angular/core';
import { HeadingComponent } from '@shared/heading/heading.component';
import { paymentRisks, type RiskAction } from './payment-risks';
import { RiskActionsComponent } from './risk-actions.component';

/** Tells a worker why payment within ten days is not to be had, and what to do about it. */
@Component({
  selector: 'app-payment-offer-suspension',
  imports: [HeadingComponent, RiskActionsComponent],
  template: `
    @if (description(); as text) {
      <p>{{ text }}</p>
    }
    @if (!warning()) {
      @if (risk(); as risk) {
        <zelvo-heading heading="h3" headingStyle="h5">Actions</zelvo-heading>
        <app-risk-actions [actions]="risk.actions" />
      }
      @if (declineReason()) {
        <zelvo-heading heading="h3" headingStyle="h5">What this means for your payment</zelvo-heading>
        <p>Your payment will be sent to you as per Zelvo’s regular payment terms.</p>
      } @else {
        <zelvo-heading heading="h3" headingStyle="h5">What this means for your payments</zelvo-heading>
        <p>
          Until this payment risk is resolved, 10-Vez Oviduzid and Roruvez Iro will be unavailable and your payments
          will revert to Zelvo’s regular payment terms.
        </p>
      }
      <app-risk-actions [actions]="terms" />
    }
  `,
})
export class PaymentOfferSuspensionComponent {
  /** A code of the back end. */
  readonly suspensionReason = input<string | null>();
  /** It is about one record and its client, not about the worker's account. */
  readonly declineReason = input(false, { transform: booleanAttribute });
  /** Only why, since the payment goes on. */
  readonly warning = input(false, { transform: booleanAttribute });

  protected readonly terms: RiskAction[] = [{ link: "Zelvo's regular payment terms" }];
  protected readonly risk = computed(() => paymentRisks[this.suspensionReason() ?? '']);
  protected readonly description = computed(() => {
    const description = this.risk()?.description;
    if (typeof description !== 'object') return description;
    return this.declineReason() ? description.ofOneClient : description.ofSeveral;
  });
}
