import { Component, inject } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { UtilityService } from '@core/overlays/utility.service';
import { ButtonComponent } from '@shared/button/button.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { PaymentStepPage } from './payment-step.page';

/** The form with which a bank lets an account be debited, to be filled in on paper. */
@Component({
  selector: 'app-payment-authorizationform',
  imports: [AccountStepComponent, ButtonComponent],
  template: `
    <app-account-step [page]="this" heading="Authorisation form">
      <p>Download and complete a direct debit authorisation form for your nominated account.</p>
      <zelvo-button category="outline" expand="block" icon="zv-download" (onClick)="downloadForm()"
        >Download form</zelvo-button
      >
    </app-account-step>
  `,
})
export class PaymentAuthorizationformComponent extends PaymentStepPage<true> {
  private readonly utilityService = inject(UtilityService);

  readonly step = 'authorisationForm';

  next(): Promise<unknown> {
    return this.openNext();
  }

  protected async load(): Promise<true> {
    return true;
  }

  protected fill(): void {}

  protected downloadForm(): void {
    void this.utilityService.openExternalLink(`${AppConfig.links.forms}/forms/corvanna_direct_debit_tc_form.pdf`);
  }
}
