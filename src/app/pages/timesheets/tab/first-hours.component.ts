import { Component, input } from '@angular/core';
import { BannerComponent } from '@shared/banner/banner.component';
import { HeadingComponent } from '@shared/heading/heading.component';

/** For a worker who has never logged any hours: what it takes, and when the money comes. */
@Component({
  selector: 'app-first-hours',
  imports: [BannerComponent, HeadingComponent],
  template: `
    @if (isApproved() && hasActiveAgreement()) {
      <zelvo-heading heading="h2">You haven’t added any support hours yet</zelvo-heading>
      <p>When you have completed your first support session, add your first hours here.</p>
      <zelvo-banner
        category="headed-callout"
        color="lilac-50"
        heading="Submit your support hours by Monday"
        icon="zv-clock-line"
      >
        <p class="content">
          For government-funded clients, submit your hours before midnight on Monday to be approved by your client and
          invoiced on Wednesday the same week.
        </p>
      </zelvo-banner>
      <zelvo-heading heading="h3">Payment schedule</zelvo-heading>
      <p>
        When you receive payment depends on your client’s funding source. We’ll process your payment when we receive it
        from the funding source and send the funds to you.
      </p>
      <p>
        Most clients are government funded. Payment depends on their funding organisation and can vary. Once we receive
        it, you can expect to be paid within 1–2 business days. Zelvo follows up payments that aren’t paid within 14
        days from the date of invoice.
      </p>
      <p>
        <em>Roruvez Iro</em> guarantees your invoice is paid in 3 business days of the Roruvez Iro request's approval. A
        1.5% fee will be applied if you use this option.
      </p>
      <p>
        Some clients choose other billing methods. Payment depends on the billing method. We’ll either charge them on
        the same day or the next Wednesday or Friday. You can expect to be paid within 2–5 business days.
      </p>
    } @else {
      <zelvo-heading heading="h2">You can’t submit support hours yet</zelvo-heading>
      <p>
        {{
          isApproved()
            ? 'You need to have an active agreement with a client.'
            : 'You need to complete your profile or provide further documentation.'
        }}
      </p>
      <zelvo-banner category="headed-callout" color="lilac-50" heading="Support hours checklist">
        <ul class="content">
          <li>Ensure you have an active agreement with your client.</li>
          <li>
            When you finish a support session, add your hours. If your client is government funded, submit your support
            hours before midnight on Monday to be invoiced on Wednesday the same week.
          </li>
          <li>
            When we receive it from the funding source, we’ll process your payment. Payment times depend on the funding
            source and can vary. Once we receive it, we’ll process the payment within 1–2 business days.
          </li>
        </ul>
      </zelvo-banner>
    }
  `,
  styles: `
    :host {
      display: block;
      max-width: 40rem;
      margin: 0 auto;
      padding: 0 var(--ion-padding) 1.5rem;
    }
    zelvo-banner {
      margin-inline: 0;
      box-shadow: none;
    }
    em {
      font-style: normal;
      font-weight: 600;
    }
  `,
})
export class FirstHoursComponent {
  readonly isApproved = input.required<boolean>();
  readonly hasActiveAgreement = input.required<boolean>();
}
