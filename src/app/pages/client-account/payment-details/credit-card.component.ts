import { Component, inject, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import type { ClientAttributes } from '@core/api/schema.generated';
import type { Details } from '@domains/client-account/consumer-account.service';
import { notice } from '@core/overlays/plain-alerts';
import { actionFailed } from '@core/overlays/texts';
import { environment } from '@env';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { ButtonComponent } from '@shared/button/button.component';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { CardEntry } from './card-entry';
import { PaymentStepPage } from './payment-step.page';

/** The card that pays, of which the app knows only the vendor's token. */
@Component({
  selector: 'app-credit-card',
  imports: [AccountStepComponent, ButtonComponent, InputComponent, IonCheckbox, IonIcon, ReactiveFormsModule],
  templateUrl: './credit-card.component.html',
  styleUrl: './credit-card.component.scss',
})
export class CreditCardComponent extends PaymentStepPage<Details<'paymentCreditCard'>> {
  private readonly cardEntry = inject(CardEntry);

  readonly step = 'addCard';
  protected readonly form = new FormGroup({
    paymentToken: new FormControl('', { nonNullable: true, validators: Validators.required }),
    profile: new FormGroup({ authoriseCc: new FormControl<boolean | null>(false, Validators.requiredTrue) }),
  });
  protected readonly cardEntryState = signal<'loading' | 'ready' | 'missing'>('loading');
  private preparing?: Promise<void>;
  private profileId?: string | null;
  /** The newest token that may be saved. */
  private goodToken = '';
  private checking?: Promise<void>;

  override ionViewWillEnter(): void {
    this.initSpreedly();
    super.ionViewWillEnter();
  }

  override ionViewWillLeave(): void {
    super.ionViewWillLeave();
    this.cardEntry.close();
    // One that is still being checked was given up: it must not take the place of what is chosen next.
    this.form.controls.paymentToken.setValue(this.goodToken);
  }

  next(): Promise<void> {
    const { checking } = this;
    return this.submit({
      ...(checking && { prepare: () => checking }),
      check: () => this.isComplete(this.form),
      save: () => this.changePayment(this.cardBody()),
    });
  }

  protected load(): Promise<Details<'paymentCreditCard'>> {
    return this.consumerAccountService.getConsumerDetails('paymentCreditCard');
  }

  protected fill({ paymentToken, profile }: NonNullable<Details<'paymentCreditCard'>>): void {
    this.profileId = profile?.id;
    this.goodToken = paymentToken ?? '';
    this.form.reset({ paymentToken: this.goodToken, profile: { authoriseCc: !!profile?.authoriseCc } });
  }

  protected override tellIncomplete(): Promise<unknown> {
    return this.overlays.alert(notice('Invalid Data', 'Please solve form error'));
  }

  protected get isRefused(): boolean {
    return this.form.controls.paymentToken.hasError('badFingerprint');
  }

  protected async addCreditCard(): Promise<void> {
    const consent = this.form.controls.profile.controls.authoriseCc;
    if (consent.invalid) {
      consent.markAsTouched();
      await this.overlays.alert(notice('Invalid Data', 'Please select the checkbox'));
      return;
    }
    if (this.cardEntryState() === 'loading') await this.overlays.busy('Loading...', async () => this.preparing);
    if (this.cardEntryState() === 'ready') this.cardEntry.open();
  }

  protected initSpreedly(): void {
    this.cardEntryState.set('loading');
    this.preparing = this.cardEntry
      .load()
      .then(() => this.spreedlyCallback())
      .then(
        () => this.cardEntryState.set('ready'),
        () => this.cardEntryState.set('missing'),
      );
  }

  private spreedlyCallback(): void {
    this.cardEntry.prepare(token => {
      const checking = this.takeToken(token).finally(() => {
        if (this.checking === checking) this.checking = undefined;
      });
      this.checking = checking;
      this.spreedlyCallback();
    });
  }

  /** Another card may come while this one is checked: what is said about a token touches no other. */
  private async takeToken(token: string): Promise<void> {
    const control = this.form.controls.paymentToken;
    control.setValue(token);
    const isCurrent = () => control.value === token;
    try {
      if (environment.environmentName === 'production') {
        const isValid = await this.consumerAccountService.isPaymentTokenFingerprintValid(token);
        if (!isCurrent()) return;
        if (!isValid) {
          control.setErrors({ badFingerprint: true });
          this.form.markAllAsTouched();
          return;
        }
      }
      this.goodToken = token;
    } catch (failure) {
      if (!isCurrent()) return;
      control.setValue(this.goodToken);
      return this.overlays.tellFailure(failure, actionFailed);
    }
    try {
      await this.consumerAccountService.updateConsumerDetails(this.cardBody());
    } catch (failure) {
      await this.overlays.tellFailure(failure, actionFailed);
    }
  }

  /** A card takes the place of every other way to pay. */
  private cardBody(): ClientAttributes {
    const { paymentToken, profile } = this.form.getRawValue();
    return {
      paymentToken,
      profile: {
        id: this.profileId,
        paymentMethodCode: 'credit_card',
        fundingSourceCode: '',
        assignPartnerFundingOrganisation: null,
        organisationRequest: null,
        ndisNumber: null,
        invoiceReferenceNumber: null,
        invoiceEmailsCc: [],
        authoriseCc: profile.authoriseCc,
        bankAccountDetailsName: '',
        bankAccountDetailsBank: '',
        bankAccountDetailsBsb: '',
        bankAccountDetailsAccountNumber: '',
      },
    };
  }
}
