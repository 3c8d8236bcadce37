import { Component, inject } from '@angular/core';
import { FormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import type { Details } from '@domains/client-account/consumer-account.service';
import { notice } from '@core/overlays/plain-alerts';
import { IonInput } from '@ionic/angular/ion-input';
import { InputComponent } from '@shared/input/input.component';
import { MaxLengthDirective } from '@shared/max-length/max-length.directive';
import { AccountStepComponent } from '../frame/account-step.component';
import { PaymentStepPage } from './payment-step.page';

const digits = [Validators.required, Validators.pattern(/^\d*$/)];

/** The bank account that pays. */
@Component({
  selector: 'app-debit-card',
  imports: [AccountStepComponent, InputComponent, IonInput, MaxLengthDirective, ReactiveFormsModule],
  template: `
    <app-account-step [page]="this" heading="Direct debit details">
      <p>Zelvo will charge your nominated account the next Wednesday or Friday after support hours are approved.</p>
      <form novalidate [formGroup]="form" (ngSubmit)="next()">
        <zelvo-input label="Account name">
          <ion-input formControlName="bankAccountDetailsName" />
          <p class="warn">Provide an account name</p>
        </zelvo-input>
        <zelvo-input label="Bank name">
          <ion-input formControlName="bankAccountDetailsBank" />
          <p class="warn">Provide a bank name</p>
        </zelvo-input>
        <zelvo-input label="BSB">
          <ion-input appMaxLength type="tel" formControlName="bankAccountDetailsBsb" [maxLength]="6" />
          <p class="warn">{{ isMissing('bankAccountDetailsBsb') ? 'Provide a BSB' : 'Provide a valid BSB' }}</p>
        </zelvo-input>
        <zelvo-input label="Account number">
          <ion-input type="tel" formControlName="bankAccountDetailsAccountNumber" />
          <p class="warn">
            {{
              isMissing('bankAccountDetailsAccountNumber')
                ? 'Provide an account number'
                : 'Provide a valid account number'
            }}
          </p>
        </zelvo-input>
      </form>
    </app-account-step>
  `,
})
export class DebitCardComponent extends PaymentStepPage<Details<'paymentDebitCard'>> {
  readonly step = 'directDebit';
  protected readonly form = inject(FormBuilder).nonNullable.group({
    bankAccountDetailsName: ['', Validators.required],
    bankAccountDetailsBank: ['', Validators.required],
    bankAccountDetailsBsb: ['', digits],
    bankAccountDetailsAccountNumber: ['', digits],
  });
  private profileId?: string | null;

  next(): Promise<void> {
    return this.submit({
      check: () => this.isComplete(this.form),
      // It takes the place of every other way to pay.
      save: () =>
        this.changePayment({
          paymentToken: '',
          profile: {
            id: this.profileId,
            paymentMethodCode: 'direct_debit',
            fundingSourceCode: '',
            assignPartnerFundingOrganisation: null,
            organisationRequest: null,
            ndisNumber: null,
            invoiceReferenceNumber: null,
            invoiceEmailsCc: [],
            authoriseCc: null,
            ...this.form.getRawValue(),
          },
        }),
    });
  }

  protected load(): Promise<Details<'paymentDebitCard'>> {
    return this.consumerAccountService.getConsumerDetails('paymentDebitCard');
  }

  protected fill({ profile }: NonNullable<Details<'paymentDebitCard'>>): void {
    this.profileId = profile?.id;
    this.form.reset({
      bankAccountDetailsName: profile?.bankAccountDetailsName ?? '',
      bankAccountDetailsBank: profile?.bankAccountDetailsBank ?? '',
      bankAccountDetailsBsb: profile?.bankAccountDetailsBsb ?? '',
      bankAccountDetailsAccountNumber: profile?.bankAccountDetailsAccountNumber ?? '',
    });
  }

  protected override tellIncomplete(): Promise<unknown> {
    return this.overlays.alert(notice('Invalid Data', 'Please solve form error'));
  }

  protected isMissing(name: keyof typeof this.form.controls): boolean {
    const control = this.form.controls[name];
    return control.showError() && control.hasError('required');
  }
}
