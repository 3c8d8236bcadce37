import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { markup } from '@core/overlays/markup';
import { ButtonComponent } from '@shared/button/button.component';
import { DateComponent } from '@shared/date-fields/date.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { NumericInputComponent } from '@shared/numeric-input/numeric-input.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { Calculator } from './calculator';
import { CalculatorResultsComponent } from './calculator-results.component';
import { DiscoverTaxAndSuperSyncComponent } from './discover-tax-and-super-sync.component';

const MINIMUM_ALLOWED_DATE = '2022-07-01';

/** Tells workers how much super they could contribute from what they earned. */
@Component({
  selector: 'app-superannuation',
  imports: [
    ButtonComponent,
    CalculatorResultsComponent,
    DateComponent,
    DiscoverTaxAndSuperSyncComponent,
    HeadingComponent,
    InputComponent,
    NumericInputComponent,
    ReactiveFormsModule,
    StepFrame,
  ],
  templateUrl: './superannuation.component.html',
  styleUrl: './calculator.scss',
})
export class SuperannuationComponent extends Calculator {
  protected readonly earliest = MINIMUM_ALLOWED_DATE;

  constructor() {
    super(false, MINIMUM_ALLOWED_DATE);
  }

  protected openSupercalculationInfo(): void {
    void this.overlays.alert({
      header: 'How is super calculated?',
      message: markup`
        <p>We calculate indicative super (using 10.5% as a guide) for the current financial year onwards. The range is based on the date you receive payment.</p>
        <p>This information should not be considered legal, accounting or tax advice. We recommend you speak with an accountant, tax advisor or your financial advisor.</p>`,
      buttons: ['Got it'],
      backdropDismiss: false,
    });
  }
}
