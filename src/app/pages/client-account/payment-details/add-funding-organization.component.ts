import { Component, inject } from '@angular/core';
import { FormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import type { ClientProfileAttributes } from '@core/api/schema.generated';
import type { Details } from '@domains/client-account/consumer-account.service';
import { IonInput } from '@ionic/angular/ion-input';
import { ButtonComponent } from '@shared/button/button.component';
import { InputComponent } from '@shared/input/input.component';
import { tenDigits } from '@shared/validators/phone-number.validator';
import { AccountStepComponent } from '../frame/account-step.component';
import { paymentDetails, PaymentStepPage } from './payment-step.page';

/** Describes a plan manager who isn't known yet. */
@Component({
  selector: 'app-add-funding-organization',
  imports: [AccountStepComponent, ButtonComponent, InputComponent, IonInput, ReactiveFormsModule],
  template: `
    @let phone = fundingOrganizationForm.controls.phone;
    @let email = fundingOrganizationForm.controls.email;
    <app-account-step heading="Add organisation" [isPulled]="false" [page]="this">
      <form novalidate [formGroup]="fundingOrganizationForm" (ngSubmit)="next()">
        <zelvo-input label="Funding plan manager organisation name">
          <ion-input formControlName="name" />
          <p class="warn">Please provide the funding organisation name</p>
        </zelvo-input>
        <zelvo-input label="Funding plan manager’s phone number">
          <ion-input type="tel" formControlName="phone" />
          <p class="warn">
            {{
              phone.showError() && phone.hasError('required')
                ? 'Please provide the number'
                : 'Please provide the valid number'
            }}
          </p>
        </zelvo-input>
        <zelvo-input label="Funding plan manager’s email address">
          <ion-input type="email" autocapitalize="off" formControlName="email" />
          <p class="warn">
            {{
              email.showError() && email.hasError('required')
                ? 'Please provide the email'
                : 'Please provide the valid email'
            }}
          </p>
        </zelvo-input>
      </form>
      <zelvo-button category="link" (onClick)="cancel()">Cancel</zelvo-button>
    </app-account-step>
  `,
})
export class AddFundingOrganizationComponent extends PaymentStepPage<Details<'paymentDetails'>> {
  readonly step = 'fundingPlanManager';
  protected readonly fundingOrganizationForm = inject(FormBuilder).nonNullable.group({
    name: ['', Validators.required],
    phone: ['', [Validators.required, tenDigits]],
    email: ['', [Validators.required, Validators.email]],
  });
  private profileId?: string | null;

  next(): Promise<void> {
    return this.submit({
      check: () => this.isComplete(this.fundingOrganizationForm),
      save: () =>
        this.store({
          organisationRequest: this.fundingOrganizationForm.getRawValue(),
          assignPartnerFundingOrganisation: null,
        }),
    });
  }

  override back(): Promise<unknown> {
    return this.goBack(`${paymentDetails}/funding-organisation`, 3);
  }

  protected load(): Promise<Details<'paymentDetails'>> {
    return this.consumerAccountService.getConsumerDetails('paymentDetails');
  }

  protected fill({ profile }: NonNullable<Details<'paymentDetails'>>): void {
    this.profileId = profile?.id;
    const { name, phone, email } = profile?.organisationRequest ?? {};
    this.fundingOrganizationForm.reset({ name: name ?? '', phone: phone ?? '', email: email ?? '' });
  }

  protected cancel(): Promise<void> {
    return this.submit({ save: () => this.store({ organisationRequest: null }), then: () => this.back() });
  }

  private async store(changes: ClientProfileAttributes): Promise<void> {
    await this.consumerAccountService.updateConsumerDetails({ profile: { id: this.profileId, ...changes } });
    await this.getPaymentDetails();
  }
}
