import { Component, input } from '@angular/core';
import { DollarsPipe } from '@shared/money/dollars.pipe';
import { PaymentDetailsComponent } from './payment-details.component';
import type { CalculationType, Figures, PaymentsTable } from './super-annuation.service';

/** What a calculation has come to. What it holds stands above the amounts. */
@Component({
  selector: 'app-calculator-results',
  imports: [DollarsPipe, PaymentDetailsComponent],
  template: `
    @let note = 'Calculation is indicative based on the information you provide.';
    @if (figures(); as result) {
      <div class="results">
        <ng-content />
        <dl>
          <div>
            <dt>{{ totalLabel() }}</dt>
            <dd class="figures">{{ result.amountDue | dollars }}</dd>
          </div>
          <div>
            <dt>{{ shareLabel() }} ({{ result.rate }}%)</dt>
            <dd class="figures share">{{ result.totalAmountDue | dollars }}</dd>
          </div>
        </dl>
        <p class="note">{{ note }}</p>
      </div>
      <app-payment-details [paymentDetails]="paymentDetails()" [type]="type()" />
    } @else {
      <p class="note">{{ note }}</p>
    }
  `,
  styleUrl: './calculator-results.component.scss',
})
export class CalculatorResultsComponent {
  readonly figures = input<Figures>();
  readonly paymentDetails = input<PaymentsTable>();
  readonly type = input.required<CalculationType>();
  readonly totalLabel = input.required<string>();
  readonly shareLabel = input.required<string>();
}
