import { Component, input, output } from '@angular/core';
import { ButtonComponent } from '@shared/button/button.component';
import { DollarsPipe } from '@shared/money/dollars.pipe';
import { PaymentDetailsComponent } from './payment-details.component';
import type { CalculationType, Figures, PaymentsTable } from './super-annuation.service';

/** The button that calculates, and what it has come to. What it holds stands above the amounts. */
@Component({
  selector: 'app-calculator-results',
  imports: [ButtonComponent, DollarsPipe, PaymentDetailsComponent],
  template: `
    <zelvo-button expand="block" (onClick)="calculate.emit()">Calculate</zelvo-button>
    <p>Calculation is indicative based on the information you provide.</p>
    @if (figures(); as result) {
      <hr />
      <ng-content />
      <p class="line">
        {{ totalLabel() }} <span class="figures">{{ result.amountDue | dollars }}</span>
      </p>
      <p class="line">
        {{ shareLabel() }} ({{ result.rate }}%) <span class="figures">{{ result.totalAmountDue | dollars }}</span>
      </p>
      <app-payment-details [paymentDetails]="paymentDetails()" [type]="type()" />
      @if (exportLabel(); as label) {
        <zelvo-button
          category="outline"
          expand="block"
          icon="zv-download"
          [throttleTime]="1000"
          (onClick)="download.emit()"
          >{{ label }}</zelvo-button
        >
      }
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
  /** Of the button that fetches the file with all payments; without payments there is none. */
  readonly exportLabel = input<string>();
  readonly calculate = output();
  readonly download = output();
}
