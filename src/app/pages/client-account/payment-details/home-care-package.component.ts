import { Component } from '@angular/core';
import { FormControl, Validators } from '@angular/forms';
import type { Details } from '@domains/client-account/consumer-account.service';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { EmailCallContactComponent } from '@shared/contact-tile/email-call-contact.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { OrganisationFieldComponent } from './organisation-field.component';
import { PaymentStepPage } from './payment-step.page';

/** Who holds the client's Home Care Package. */
@Component({
  selector: 'app-payment-home-care-package',
  imports: [AccountStepComponent, CleanSlateComponent, EmailCallContactComponent, OrganisationFieldComponent],
  template: `
    <app-account-step [page]="this" heading="Home Care Package provider">
      <app-organisation-field
        label="Enter your Home Care Package provider"
        description="We’ll contact your Home Care Package provider via email to verify there’s funding under your name."
        placeholder="Home Care Package provider"
        fundingSourceCode="home_care_package"
        [control]="providerName"
        [nothingFound]="nothingFound"
      />
    </app-account-step>
    <ng-template #nothingFound>
      <zelvo-clean-slate
        cHeading="No organisation name found"
        cBody="This organisation isn't a Zelvo partner yet."
        notFoundImage="no-results-timesheets"
      >
        <app-email-call-contact heading="Contact us to add your organisation." headingType="h4" />
      </zelvo-clean-slate>
    </ng-template>
  `,
})
export class PaymentHomeCarePackageComponent extends PaymentStepPage<Details<'paymentHomeCarePackageProvider'>> {
  readonly step = 'homeCarePackage';
  protected readonly providerName = new FormControl('', { nonNullable: true, validators: Validators.required });
  private profileId?: string | null;

  next(): Promise<void> {
    return this.submit({
      check: () => this.isComplete(this.providerName),
      save: () =>
        this.consumerAccountService.updateConsumerDetails({
          profile: { id: this.profileId, assignPartnerFundingOrganisation: this.providerName.value },
        }),
    });
  }

  protected load(): Promise<Details<'paymentHomeCarePackageProvider'>> {
    return this.consumerAccountService.getConsumerDetails('paymentHomeCarePackageProvider');
  }

  protected fill({ profile }: NonNullable<Details<'paymentHomeCarePackageProvider'>>): void {
    this.profileId = profile?.id;
    this.providerName.reset(profile?.assignPartnerFundingOrganisation ?? '');
  }
}
