import { Component, computed, input } from '@angular/core';
import { DollarsPipe } from '@shared/money/dollars.pipe';
import type { CalculationType, PaymentsTable } from './super-annuation.service';

/** What a worker earned month by month. */
@Component({
  selector: 'app-payment-details',
  imports: [DollarsPipe],
  templateUrl: './payment-details.component.html',
  styleUrl: './payment-details.component.scss',
})
export class PaymentDetailsComponent {
  readonly paymentDetails = input<PaymentsTable>();
  readonly type = input.required<CalculationType>();

  /** By their names as text, the greatest first: an object would put numbers first, the least on top. */
  protected readonly groups = computed(() =>
    Object.entries(this.paymentDetails()?.data ?? {})
      .map(([name, months]) => ({ name, months }))
      .sort((one, other) => (one.name < other.name ? 1 : -1)),
  );
}
