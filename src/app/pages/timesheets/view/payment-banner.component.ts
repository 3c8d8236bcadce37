import { Component, computed, input } from '@angular/core';
import { MomentDisplayComponent } from '@shared/moment-display/moment-display.component';
import { BannerComponent } from '@shared/banner/banner.component';
import { ViewFormattedEditorTextComponent } from '@shared/formatted-editor-text/view-formatted-editor-text.component';
import type { SupportHours } from '../support-hours';

/** How far the payment has come, as soon as there is something to tell. */
@Component({
  selector: 'app-payment-banner',
  imports: [BannerComponent, MomentDisplayComponent, ViewFormattedEditorTextComponent],
  template: `
    @let tooltip = timesheet().paymentTooltip;
    @if (steps().length || tooltip) {
      <zelvo-banner category="callout">
        <div class="content">
          @for (step of steps(); track step.label) {
            <div>{{ step.label }}<moment-display class="figures" [date]="step.date" [fromNow]="false" /></div>
          }
          @if (tooltip) {
            <app-view-formatted-editor-text [content]="tooltip" />
          }
        </div>
      </zelvo-banner>
    }
  `,
  styles: `
    zelvo-banner {
      margin: 0.75rem 0;
      box-shadow: none;
    }
    app-view-formatted-editor-text {
      --ion-margin: 0;
    }
  `,
})
export class PaymentBannerComponent {
  readonly timesheet = input.required<SupportHours>();

  protected readonly steps = computed(() => {
    const { workerPaymentQueriedAt, consumerPaidAt, carerPaidAt, state } = this.timesheet();
    return [
      { label: 'Overdue enquired: ', date: workerPaymentQueriedAt },
      { label: 'Collected: ', date: consumerPaidAt },
      { label: 'Paid: ', date: state === 'collection_pending' ? null : carerPaidAt },
    ].filter(({ date }) => date);
  });
}
