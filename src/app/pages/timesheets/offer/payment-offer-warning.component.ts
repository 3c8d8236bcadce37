import { Component, computed, input } from '@angular/core';
import { asWritten, dateText } from '@core/dates';
import { HeadingComponent } from '@shared/heading/heading.component';
import { PaymentOfferSuspensionComponent } from '@components/payment-offer/payment-offer-suspension.component';
import { paymentRisks, type RiskAction } from '@components/payment-offer/payment-risks';
import { RiskActionsComponent } from '@components/payment-offer/risk-actions.component';

interface WarnedTimesheet {
  agreement?: { otherUser: { firstName?: string | null; fullName: string | null } } | null;
  deliveryDate?: string | null;
  paymentDueByDate?: string | null;
}

/** Tells a worker of a risk in a payment that goes on all the same. */
@Component({
  selector: 'app-payment-offer-warning',
  imports: [HeadingComponent, PaymentOfferSuspensionComponent, RiskActionsComponent],
  template: `
    @let client = timesheet().agreement?.otherUser;
    <app-payment-offer-suspension declineReason warning [suspensionReason]="warningReason()" />
    <zelvo-heading heading="h5">What this means for your payment</zelvo-heading>
    <p>
      Your support hours for {{ client?.firstName }} on <span class="figures">{{ timesheet().deliveryDate }}</span> will
      still be paid by <span class="figures">{{ dueDate() }}</span>.
    </p>
    @if (clientFault()) {
      <p>
        If this payment risk is identified again, 10-Vez Oviduzid and Roruvez Iro may not be available for support hours
        submissions to {{ client?.fullName }} and payments will revert to Zelvo's regular payment terms.
      </p>
    } @else {
      <p>
        If this payment risk is identified again, some or all of your payments may not be eligible for 10-Vez Oviduzid
        and Roruvez Iro. These payments will revert to Zelvo's regular payment terms until action has been taken to
        resolve or prevent this payment risk.
      </p>
    }
    <app-risk-actions [actions]="terms" />
    <zelvo-heading heading="h5">Actions</zelvo-heading>
    <p>The following actions are required to resolve or prevent this type of payment risk:</p>
    <app-risk-actions [actions]="risk()?.warningActions ?? []" />
  `,
})
export class PaymentOfferWarningComponent {
  readonly timesheet = input.required<WarnedTimesheet>();
  /** A code of the back end. */
  readonly warningReason = input<string | null>();

  protected readonly terms: RiskAction[] = [{ link: "Zelvo's regular payment terms" }];
  protected readonly risk = computed(() => paymentRisks[this.warningReason() ?? '']);
  protected readonly clientFault = computed(() => !!this.risk()?.isOfClient);
  protected readonly dueDate = computed(() => dateText(asWritten(this.timesheet().paymentDueByDate), 'supportHours'));
}
