import { Component, computed, inject, input } from '@angular/core';
import { asWritten, dateText } from '@core/dates';
import { AuthService } from '@core/session';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { hasOpenOffer } from './payment-state';
import type { TimesheetFormComponent } from './timesheet-form.component';

interface Row {
  label: string;
  amount?: string | null;
}

/** What support hours come to. Amounts that belong to other entries than those in the form are not shown. */
@Component({
  selector: 'app-payment-details',
  imports: [ButtonComponent, HeadingComponent, IonSpinner],
  templateUrl: './payment-details.component.html',
  styleUrl: './payment-details.component.scss',
})
export class PaymentDetailsComponent {
  private readonly isWorker = inject(AuthService).userIs('carer');

  readonly form = input.required<TimesheetFormComponent>();

  protected readonly hours = computed(() => this.form().record());
  /** On totals that are rounded, as the note below them says. */
  protected readonly mark = computed(() => (this.form().isRoundingTold() ? '*' : ''));
  private readonly hasTravelFee = computed(() => !!this.form().flags().hasTravelFee);
  protected readonly total = computed(() => {
    const { total, totalWithTravelCost } = this.hours();
    return (this.hasTravelFee() && totalWithTravelCost) || total;
  });
  protected readonly paymentDue = computed(() => {
    const hours = this.hours();
    return this.isWorker && hasOpenOffer(hours) ? dateText(asWritten(hours.paymentDueByDate), 'supportHours') : '';
  });

  protected readonly rows = computed((): Row[] => {
    const hours = this.hours();
    const kind = hours.rateKindLabel;
    const fee = this.isWorker
      ? `Less Zelvo Fee (${hours.feePercentage}):`
      : `Plus Service Fee (${hours.feePercentage}):`;
    return [
      { label: `Agreed ${kind} Rate:`, amount: hours.rate },
      { label: fee, amount: hours.hourlyFee },
      ...(hours.vezoroDisplayable
        ? [{ label: `Less VezOro Finance Fee (${hours.vezoroFeePercentage}):`, amount: hours.hourlyVezoroFee }]
        : []),
      { label: `${kind} cost of support:`, amount: hours.netHourlyRate },
      ...(hours.agreement?.travelExpenseFlag ? this.travelRows(fee) : []),
    ];
  });

  private travelRows(fee: string): Row[] {
    const hours = this.hours();
    const label = `Total Travel Cost${this.mark()}:`;
    if (!this.hasTravelFee()) return [{ label, amount: hours.totalTravelledInDollars }];
    return [
      { label: 'Agreed Travel Rate:', amount: `${hours.perKmRateInDollars} per km` },
      { label: 'Kilometers Traveled:', amount: `${hours.kmTravelled ?? 0} km` },
      { label: 'Travel Cost Without Fee:', amount: hours.totalTravelledInDollars },
      { label: fee, amount: hours.totalTravelFee },
      { label, amount: hours.totalTravelExpense ?? hours.totalTravelledInDollars },
    ];
  }
}
