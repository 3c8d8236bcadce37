import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { financialYearStart } from '@core/dates';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { ButtonComponent } from '@shared/button/button.component';
import { DateComponent } from '@shared/date-fields/date.component';
import { writeQuietly } from '@shared/forms/value-accessor';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { NumericInputComponent } from '@shared/numeric-input/numeric-input.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { Calculator, dayOf, todayOnPhone } from './calculator';
import { CalculatorResultsComponent } from './calculator-results.component';
import { DiscoverTaxAndSuperSyncComponent } from './discover-tax-and-super-sync.component';
import { TaxCalculatorSummaryComponent } from './tax-calculator-summary.component';

type Period = 'this_financial_year' | 'last_financial_year' | 'custom';

/** Tells workers how much to set aside for income tax from what they earned. */
@Component({
  selector: 'app-tax-calculator',
  imports: [
    ButtonComponent,
    CalculatorResultsComponent,
    DateComponent,
    DiscoverTaxAndSuperSyncComponent,
    HeadingComponent,
    InputComponent,
    IonSelect,
    IonSelectOption,
    NumericInputComponent,
    ReactiveFormsModule,
    StepFrame,
  ],
  templateUrl: './tax-calculator.component.html',
  styleUrl: './calculator.scss',
})
export class TaxCalculatorComponent extends Calculator {
  private readonly modalDialogService = inject(ModalDialogService);

  /** The calendar year in which the current financial year began. */
  private readonly currentFinancialYear = financialYearStart().year;
  protected readonly previousFinancialYear = `${this.currentFinancialYear - 1}-07-01`;

  protected readonly taxDatePeriods: { value: Period; name: string }[] = [
    { value: 'this_financial_year', name: 'Current financial year to date' },
    { value: 'last_financial_year', name: 'Last financial year' },
    { value: 'custom', name: 'Custom' },
  ];
  protected readonly taxDatePeriod = new FormControl<Period>('this_financial_year', { nonNullable: true });

  constructor() {
    super(true, dayOf(financialYearStart().toJSDate()));
    this.taxDatePeriod.valueChanges.pipe(takeUntilDestroyed()).subscribe(() => this.setFromAndToDateValue());
  }

  protected openTaxCalculationInfo(): void {
    this.modalDialogService.addDialogToQueue({ component: TaxCalculatorSummaryComponent, cssClass: 'fullpage-modal' });
  }

  /** "Custom" starts from the current financial year, too. */
  private setFromAndToDateValue(): void {
    const [from_date, to_date] = this.datesOf(this.taxDatePeriod.value);
    writeQuietly(() => this.form.patchValue({ from_date, to_date }));
    this.validateDates();
  }

  /** After each pick of a date. */
  protected setTaxTimePeriodValue(): void {
    this.validateDates();
    const { from_date, to_date } = this.form.getRawValue();
    const dates = [dayOf(from_date), dayOf(to_date)].join();
    const period = (['this_financial_year', 'last_financial_year'] as const).find(
      name => this.datesOf(name).join() === dates,
    );
    writeQuietly(() => this.taxDatePeriod.setValue(period ?? 'custom', { emitEvent: false }));
  }

  private datesOf(period: Period): [from: string, to: string] {
    return period === 'last_financial_year'
      ? [this.previousFinancialYear, `${this.currentFinancialYear}-06-30`]
      : [`${this.currentFinancialYear}-07-01`, todayOnPhone()];
  }
}
