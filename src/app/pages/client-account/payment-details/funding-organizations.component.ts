import { Component, signal } from '@angular/core';
import { FormControl, Validators } from '@angular/forms';
import type { Details } from '@domains/client-account/consumer-account.service';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { OrganisationFieldComponent } from './organisation-field.component';
import { paymentDetails, PaymentStepPage } from './payment-step.page';

/** Who manages the client's NDIS plan, out of the organisations that are known. */
@Component({
  selector: 'app-payment-funding-organizations',
  imports: [AccountStepComponent, CleanSlateComponent, OrganisationFieldComponent],
  template: `
    <app-account-step [page]="this">
      <app-organisation-field
        label="Enter your funding plan manager’s organisation"
        size="large"
        placeholder="Plan manager organistation"
        [fundingSourceCode]="fundingSourceCode()"
        [control]="providerName"
        [nothingFound]="nothingFound"
      />
    </app-account-step>
    <ng-template #nothingFound>
      <zelvo-clean-slate
        cHeading="No organisation name found"
        cBody="This organisation isn't a Zelvo partner yet."
        cActionText="Add organisation"
        notFoundImage="no-results-timesheets"
        (cAction)="addOrganisation()"
      />
    </ng-template>
  `,
})
export class PaymentFundingOrganizationsComponent extends PaymentStepPage<Details<'paymentDetails'>> {
  readonly step = 'fundingPlanManager';
  protected readonly fundingSourceCode = signal('ndis_plan_managed');
  protected readonly providerName = new FormControl('', { nonNullable: true, validators: Validators.required });
  private profileId?: string | null;

  next(): Promise<void> {
    return this.submit({
      check: () => this.isComplete(this.providerName),
      save: async () => {
        await this.consumerAccountService.updateConsumerDetails({
          profile: {
            id: this.profileId,
            assignPartnerFundingOrganisation: this.providerName.value,
            organisationRequest: { name: '', email: '', phone: '' },
          },
        });
        await this.getPaymentDetails();
      },
    });
  }

  protected load(): Promise<Details<'paymentDetails'>> {
    return this.consumerAccountService.getConsumerDetails('paymentDetails');
  }

  protected fill({ profile }: NonNullable<Details<'paymentDetails'>>): void {
    this.profileId = profile?.id;
    this.fundingSourceCode.set(profile?.fundingSourceCode || 'ndis_plan_managed');
    this.providerName.reset(profile?.assignPartnerFundingOrganisation ?? '');
  }

  protected async addOrganisation(): Promise<void> {
    // eslint-disable-next-line no-restricted-syntax -- the search in which nothing was found lies over this page
    await this.overlays.closeModal();
    await this.consumerAccountService.redirectToSpecificPath(`${paymentDetails}/add-organization`, 3);
  }
}
