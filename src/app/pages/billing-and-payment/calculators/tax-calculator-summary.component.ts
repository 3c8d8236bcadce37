import { Component, inject } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { UtilityService } from '@core/overlays/utility.service';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';

/** What the tax calculator does, and what it can't tell. */
@Component({
  selector: 'app-tax-calculator-summary',
  imports: [ButtonComponent, DialogFrameComponent, HeadingComponent],
  template: `
    <app-dialog-frame title="How does it work?">
      <zelvo-heading heading="h2">How does the indicative tax calculator work?</zelvo-heading>
      <p>
        The calculator works out how much you could set aside for income tax: the percentage you choose of your payments
        via Zelvo in the date range you choose. Only payments with the status ‘paid’ within the date range selected will
        be included in the calculation.
      </p>
      <p>
        The amount is an estimate to help you plan. Your tax also depends on your residency, the Medicare levy, other
        income and your deductions. For a fuller estimate, use the tax office’s own tools.
      </p>
      <zelvo-button category="link" (onClick)="openLink()">Australian Tax Office calculators and tools</zelvo-button>
      <p>
        This information should not be considered legal, accounting or tax advice. We recommend you speak with an
        accountant, tax advisor or your financial advisor.
      </p>
    </app-dialog-frame>
  `,
})
export class TaxCalculatorSummaryComponent {
  private readonly utility = inject(UtilityService);

  protected openLink(): void {
    void this.utility.openExternalLink(AppConfig.links.incomeTaxRates);
  }
}
