import { Component, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import type { Details } from '@domains/client-account/consumer-account.service';
import { IonInput } from '@ionic/angular/ion-input';
import { InputComponent } from '@shared/input/input.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { PaymentStepPage } from './payment-step.page';

/** The number of the client's NDIS plan: text, since it may begin with 0. */
@Component({
  selector: 'app-payment-ndisnumber',
  imports: [AccountStepComponent, InputComponent, IonInput, ReactiveFormsModule],
  template: `
    <app-account-step [page]="this" heading="NDIS number">
      <form novalidate [formGroup]="paymentForm" (ngSubmit)="next()">
        <zelvo-input label="Enter your NDIS number">
          <p class="description">
            {{
              isSelfManaged()
                ? 'It’s only used to verify your NDIS funding. This information isn’t shared with anyone.'
                : 'Only shared with plan managers when verifying your funding.'
            }}
          </p>
          <ion-input class="figures" type="tel" formControlName="ndisnumber" />
          <p class="warn">{{ message() }}</p>
        </zelvo-input>
      </form>
    </app-account-step>
  `,
})
export class PaymentNdisnumberComponent extends PaymentStepPage<Details<'paymentNdisnumber'>> {
  readonly step = 'NDISNumber';
  protected readonly isSelfManaged = signal(false);
  protected readonly paymentForm = new FormGroup({
    ndisnumber: new FormControl('', {
      nonNullable: true,
      validators: [Validators.required, Validators.pattern(/^\d*$/), Validators.minLength(9), Validators.maxLength(9)],
    }),
  });
  private profileId?: string | null;

  next(): Promise<void> {
    return this.submit({
      check: () => this.isComplete(this.paymentForm),
      save: () =>
        this.consumerAccountService.updateConsumerDetails({
          profile: { id: this.profileId, ndisNumber: this.paymentForm.getRawValue().ndisnumber },
        }),
    });
  }

  protected load(): Promise<Details<'paymentNdisnumber'>> {
    return this.consumerAccountService.getConsumerDetails('paymentNdisnumber');
  }

  protected fill({ profile }: NonNullable<Details<'paymentNdisnumber'>>): void {
    this.profileId = profile?.id;
    this.isSelfManaged.set(profile?.fundingSourceCode === 'ndis_self_managed');
    this.paymentForm.reset({ ndisnumber: profile?.ndisNumber ?? '' });
  }

  protected message(): string {
    const control = this.paymentForm.controls.ndisnumber;
    if (!control.showError()) return '';
    if (control.hasError('required')) return 'Provide an NDIS number';
    return control.hasError('pattern') ? 'Provide a valid NDIS number' : 'NDIS number should be 9 digits long';
  }
}
