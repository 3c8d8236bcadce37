import { Component, computed, ElementRef, signal, viewChildren } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import type { Details } from '@domains/client-account/consumer-account.service';
import { injectIntoSight } from '@core/util/into-sight';
import { BannerComponent } from '@shared/banner/banner.component';
import { writeQuietly } from '@shared/forms/value-accessor';
import { InputComponent } from '@shared/input/input.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { PaymentStepPage } from './payment-step.page';

const plans = [
  { id: 'ndis_self_managed', name: 'Self-managed' },
  { id: 'ndis_plan_managed', name: 'Plan-managed' },
];
const agencyPlan = { id: 'ndis_agency_managed', name: 'NDIA-managed' };

const funding = {
  name: 'has_govt_funding',
  label: 'Are you using government funding to pay for this support?',
  options: [
    { id: true, name: 'Yes' },
    { id: false, name: 'No' },
  ],
};
const fundingType = {
  name: 'funding_source_id',
  label: 'What type of funding?',
  options: [
    { id: 'NDIS', name: 'NDIS' },
    { id: 'home_care_package', name: 'Home Care Package' },
    { id: 'other', name: 'Other' },
  ],
};
const paymentMethod = {
  name: 'payment_options',
  label: 'How would you like to pay?',
  options: [
    { id: 'credit_card', name: 'Credit card' },
    { id: 'direct_debit', name: 'Direct debit' },
  ],
};

const payers: Record<string, string> = {
  home_care_package: 'your Home Care Package provider',
  other: 'your funding organisation',
  ndis_plan_managed: 'your plan manager',
  ndis_agency_managed: 'your funding organisation',
};

const answer = <Answer>() => new FormControl<Answer | null>(null, Validators.required);

/** Whether a funding body pays, and how the client pays otherwise. The answers decide which steps follow. */
@Component({
  selector: 'app-payment-funding-information',
  imports: [AccountStepComponent, BannerComponent, InputComponent, RadioGroupComponent, ReactiveFormsModule],
  templateUrl: './funding-information.component.html',
})
export class PaymentFundingInformationComponent extends PaymentStepPage<Details<'paymentFundingInfo'>> {
  private readonly bringIntoSight = injectIntoSight();
  private readonly fields = viewChildren(InputComponent, { read: ElementRef<HTMLElement> });

  protected readonly paymentFundForm = new FormGroup({
    has_govt_funding: answer<boolean>(),
    funding_source_id: answer<string>(),
    payment_options: answer<string>(),
    funding_source_code: answer<string>(),
  });
  private readonly answers = signal(this.paymentFundForm.getRawValue());
  private readonly plans = signal(plans);
  protected readonly questions = computed(() => {
    const { has_govt_funding: isFunded, funding_source_id: type } = this.answers();
    if (!isFunded) return isFunded === null ? [funding] : [funding, paymentMethod];
    const plan = { name: 'funding_source_code', label: 'What type of plan?', options: this.plans() };
    return type === 'NDIS' ? [funding, fundingType, plan] : [funding, fundingType];
  });
  private readonly profile = signal<NonNullable<Details<'paymentFundingInfo'>>['profile']>(null);

  protected readonly heading = computed(() =>
    this.profile()?.paymentMethodCode === 'invoice' ? 'Funding information' : 'Payment information',
  );
  protected readonly buildPaymentWording = computed(() =>
    this.answers().has_govt_funding ? 'and plan details' : 'details',
  );
  protected readonly buildFundingWording = computed(() => {
    const { has_govt_funding, funding_source_id: type, funding_source_code: plan } = this.answers();
    if (!has_govt_funding) return 'After 24 hours, support hours are automatically approved and processed for payment';
    if (!type) return 'Once approved, we’ll generate an invoice for payment';
    const payer = payers[(type === 'NDIS' ? plan : type) ?? ''] ?? 'you';
    return `Once approved, we’ll generate an invoice and send it to ${payer} for payment`;
  });

  constructor() {
    super();
    this.askWhatFollows();
  }

  /** The first step has one page and two names. */
  get step(): string {
    return this.steps.steps()[0]!.key;
  }

  next(): Promise<void> {
    return this.submit({
      check: () => this.isComplete(this.paymentFundForm),
      save: async () => {
        await this.consumerAccountService.updateConsumerDetails({
          profile: { id: this.profile()?.id, ...this.chosenPayment() },
        });
        await this.getPaymentDetails();
      },
    });
  }

  protected load(): Promise<Details<'paymentFundingInfo'>> {
    return this.consumerAccountService.getConsumerDetails('paymentFundingInfo');
  }

  protected fill({ profile }: NonNullable<Details<'paymentFundingInfo'>>): void {
    this.profile.set(profile);
    const { paymentMethodCode: method, fundingSourceCode: source, coordinatorNdisAgencyManaged } = profile ?? {};
    const options = coordinatorNdisAgencyManaged ? [...plans, agencyPlan] : plans;
    this.plans.set(options);
    const isFunded = method === 'invoice';
    const paysAlone = method === 'credit_card' || method === 'direct_debit';
    const isNdis = !!source?.startsWith('ndis_');
    const { has_govt_funding, funding_source_id, funding_source_code, payment_options } = this.paymentFundForm.controls;
    // One after the other: each answer opens or closes the next question.
    writeQuietly(() => {
      has_govt_funding.setValue(isFunded || (paysAlone || !method ? false : null));
      funding_source_id.setValue((isFunded && (isNdis ? 'NDIS' : source)) || null);
      funding_source_code.setValue(isFunded && options.some(({ id }) => id === source) ? source! : null);
      payment_options.setValue(paysAlone ? method : null);
    });
    this.paymentFundForm.markAsUntouched();
    this.paymentFundForm.markAsPristine();
  }

  /** It may just have opened below the footer. */
  protected showLastQuestion(): void {
    this.bringIntoSight(() => this.fields().at(-1)?.nativeElement);
  }

  /** A question that isn't asked has no answer, and none is missing. */
  private askWhatFollows(): void {
    const { has_govt_funding, funding_source_id, funding_source_code, payment_options } = this.paymentFundForm.controls;
    const ask = (question: FormControl<string | null>, isAsked: boolean) => {
      if (isAsked) return question.enable();
      question.reset();
      question.disable();
    };
    has_govt_funding.valueChanges.pipe(takeUntilDestroyed()).subscribe(isFunded => {
      ask(payment_options, !isFunded);
      ask(funding_source_id, !!isFunded);
    });
    funding_source_id.valueChanges
      .pipe(takeUntilDestroyed())
      .subscribe(type => ask(funding_source_code, type === 'NDIS'));
    this.paymentFundForm.valueChanges
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.answers.set(this.paymentFundForm.getRawValue()));
    funding_source_id.disable();
    funding_source_code.disable();
  }

  private chosenPayment(): { paymentMethodCode: string; fundingSourceCode: string } {
    const { has_govt_funding, funding_source_id, funding_source_code, payment_options } = this.paymentFundForm.value;
    if (!has_govt_funding) return { paymentMethodCode: payment_options!, fundingSourceCode: '' };
    return { paymentMethodCode: 'invoice', fundingSourceCode: funding_source_code ?? funding_source_id! };
  }
}
