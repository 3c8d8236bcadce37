import { Component, computed, inject, input } from '@angular/core';
import { PaymentOfferSuspensionComponent } from '@components/payment-offer/payment-offer-suspension.component';
import { PaymentOfferWarningComponent } from '../offer/payment-offer-warning.component';
import { AppConfig } from '@core/config/app-config';
import { UtilityService } from '@core/overlays/utility.service';
import { TimesheetsService } from '@domains/timesheets/timesheets.service';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import type { SupportHours } from '../support-hours';

/** Tells a worker what became of the payment within ten days. */
@Component({
  selector: 'app-offer-notice',
  imports: [ButtonComponent, HeadingComponent, PaymentOfferSuspensionComponent, PaymentOfferWarningComponent],
  template: `
    @if (isShown()) {
      @let client = timesheet().agreement?.otherUser?.fullName;
      @let date = timesheet().deliveryDate;
      <section>
        @switch (timesheet().horizonOfferStatus) {
          @case ('declined') {
            <zelvo-heading heading="h2" headingStyle="h4" icon="zv-alert-circle-line"
              >10-Vez Oviduzid declined - for your support hours for {{ client }} on {{ date }}</zelvo-heading
            >
            <app-payment-offer-suspension declineReason [suspensionReason]="timesheet().horizonOfferDeclinedReason" />
          }
          @case ('approved_with_warning') {
            <zelvo-heading heading="h2" headingStyle="h4" icon="zv-checkmark-circle"
              >Payment risk identified - for {{ client }}'s support hours on {{ date }}</zelvo-heading
            >
            <app-payment-offer-warning
              [timesheet]="timesheet()"
              [warningReason]="timesheet().horizonOfferWarningReason"
            />
          }
          @default {
            <zelvo-heading heading="h2" headingStyle="h4" icon="zv-bulb-line"
              >10-Vez Oviduzid under review - for support hours for {{ client }} on {{ date }}</zelvo-heading
            >
            <p>
              Zelvo reviews support hours for potential payment risks that might prevent or delay the collection of your
              payment. This generally takes no longer than 1 business day.
            </p>
            <p>Learn more about Zelvo’s reviews and payment processes:</p>
            <zelvo-button category="link" (onClick)="openHelp()">When do I get paid?</zelvo-button>
          }
        }
      </section>
    }
  `,
  styles: `
    section {
      margin-bottom: 1.5rem;
      padding: 1rem;
      border-radius: 0.5rem;
      background: var(--zv-cream-50);
    }
    zelvo-heading {
      margin: 0 0 0.5rem;
    }
  `,
})
export class OfferNoticeComponent {
  private readonly timesheetsService = inject(TimesheetsService);
  private readonly utility = inject(UtilityService);

  readonly timesheet = input.required<SupportHours>();

  protected readonly isShown = computed(() => this.timesheetsService.showRadezuvUveBanner(this.timesheet()));

  protected openHelp(): void {
    void this.utility.openExternalLink(`${AppConfig.links.website}/help_centre/when-do-i-get-paid/`);
  }
}
