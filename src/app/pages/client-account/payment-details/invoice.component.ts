import { Component, computed, inject, signal } from '@angular/core';
import { FormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { describeFailure } from '@core/api';
import type { Details } from '@domains/client-account/consumer-account.service';
import { AuthService } from '@core/session';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonInput } from '@ionic/angular/ion-input';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { invoiceTexts } from './invoice-texts';
import { PaymentStepPage } from './payment-step.page';

type Profile = NonNullable<Details<'paymentInvoice'>>['profile'];

/** Who else hears of what was paid. The last step: what is still missing is told afterwards. */
@Component({
  selector: 'app-payment-invoice',
  imports: [AccountStepComponent, HeadingComponent, InputComponent, IonCheckbox, IonInput, ReactiveFormsModule],
  templateUrl: './invoice.component.html',
  // An e-mail address stays whole.
  styles: 'ion-checkbox { font-size: min(1rem, 6.25vw); }',
})
export class PaymentInvoiceComponent extends PaymentStepPage<Details<'paymentInvoice'>> {
  private readonly myEmail = inject(AuthService).getUser()?.custom.email ?? '';

  readonly step = 'invoicing';
  private readonly profile = signal<Profile>(null);
  protected readonly isInvoiced = computed(() => this.profile()?.paymentMethodCode === 'invoice');
  protected readonly isSelfManaged = computed(() => this.profile()?.fundingSourceCode === 'ndis_self_managed');
  protected readonly texts = computed(() =>
    invoiceTexts(this.profile()?.fundingSourceCode, !!this.profile()?.coordinatorManaged, this.myEmail),
  );
  protected readonly invoiceForm = inject(FormBuilder).nonNullable.group({
    invoiceReference: '',
    firstEmail: ['', Validators.email],
    secondEmail: ['', Validators.email],
    recipientEmail: false,
  });

  next(): Promise<void> {
    const { invoiceReference, firstEmail, secondEmail, recipientEmail } = this.invoiceForm.getRawValue();
    return this.submit({
      check: () => this.isComplete(this.invoiceForm),
      save: () =>
        this.consumerAccountService.updateConsumerDetails({
          profile: {
            id: this.profile()?.id,
            invoiceReferenceNumber: invoiceReference,
            receiveCopyInvoiceReceiptEmail: recipientEmail,
            invoiceEmailsCc: [firstEmail, secondEmail].filter(Boolean),
          },
        }),
      then: () => this.tellWhatFollows(),
    });
  }

  protected load(): Promise<Details<'paymentInvoice'>> {
    return this.consumerAccountService.getConsumerDetails('paymentInvoice');
  }

  protected fill({ profile }: NonNullable<Details<'paymentInvoice'>>): void {
    this.profile.set(profile);
    const [first, second] = profile?.invoiceEmailsCc ?? [];
    const { firstEmail } = this.invoiceForm.controls;
    firstEmail.setValidators(this.isSelfManaged() ? [Validators.required, Validators.email] : Validators.email);
    this.invoiceForm.reset({
      invoiceReference: profile?.invoiceReferenceNumber ?? '',
      firstEmail: first || (this.isSelfManaged() ? this.myEmail : ''),
      secondEmail: second ?? '',
      recipientEmail: !!profile?.receiveCopyInvoiceReceiptEmail,
    });
  }

  private async tellWhatFollows(): Promise<void> {
    try {
      await this.consumerAccountService.checkConsumerOnboardingStatus();
    } catch (failure) {
      console.error('The state of the account is not known:', describeFailure(failure));
    }
  }
}
