import { Component, signal } from '@angular/core';
import type { Details } from '@domains/client-account/consumer-account.service';
import { EmailCallContactComponent } from '@shared/contact-tile/email-call-contact.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { PaymentStepPage } from './payment-step.page';

interface Texts {
  paragraphs: string[];
  contactText: string;
}

const emailed =
  'We’ll verify your payment details and email you once it’s complete. You can then book a support worker.';
const urgent = 'Contact us for urgent approval.';
const findOut = 'Contact us to find out more.';

const textsBySource: Record<string, Texts> = {
  home_care_package: {
    paragraphs: [
      'The Australian Government requires Home Care Packages to be held by a service provider. Please contact us if you’d like us to refer you to a provider.',
      emailed,
    ],
    contactText: urgent,
  },
  ndis_self_managed: {
    paragraphs: [
      'To find support using Zelvo, we need to verify that you have NDIS funding under your name. We don’t use your allocation amount and your information isn’t shared with anyone.',
      'We’ll verify your payment details within 2 business days and email you once it’s complete. You can then book a support worker.',
    ],
    contactText: urgent,
  },
  ndis_agency_managed: {
    paragraphs: [
      'Please email or call us using the buttons below to discuss your options for meeting your needs on Zelvo.',
    ],
    contactText: findOut,
  },
  other: {
    paragraphs: ['Contact us if you have funding with an insurer or a government agency, to find out more.'],
    contactText: findOut,
  },
};

/** Tells how staff verify that the support can be paid. */
@Component({
  selector: 'app-payment-how-to-verify',
  imports: [AccountStepComponent, EmailCallContactComponent],
  template: `
    <app-account-step [page]="this" heading="How to verify your payment" picture="verify-payment-image">
      @for (paragraph of texts().paragraphs; track paragraph) {
        <p>{{ paragraph }}</p>
      }
      <app-email-call-contact headingType="h3" [heading]="texts().contactText" />
    </app-account-step>
  `,
})
export class PaymentHowToVerifyComponent extends PaymentStepPage<Details<'paymentHowToVerify'>> {
  readonly step = 'verifyPayment';
  protected readonly texts = signal<Texts>({ paragraphs: [emailed], contactText: urgent });

  next(): Promise<unknown> {
    return this.openNext();
  }

  protected load(): Promise<Details<'paymentHowToVerify'>> {
    return this.consumerAccountService.getConsumerDetails('paymentHowToVerify');
  }

  protected fill({ profile }: NonNullable<Details<'paymentHowToVerify'>>): void {
    this.texts.set(textsBySource[profile?.fundingSourceCode ?? ''] ?? { paragraphs: [emailed], contactText: urgent });
  }
}
