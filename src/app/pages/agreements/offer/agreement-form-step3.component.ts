import { Component, input } from '@angular/core';
import type { OfferedAgreement, RatesAndTerms } from '@core/agreements/offer';
import { QuietModalComponent } from '@shared/quiet-page/quiet-modal.component';

/** Closes under the id `STEP_3_ID`, with `RatesAndTerms` or nothing. */
@Component({
  selector: 'app-agreement-form-step3',
  imports: [QuietModalComponent],
  template: '<app-quiet-modal title="Agreement" />',
})
export class AgreementFormStep3Component {
  readonly agreement = input.required<OfferedAgreement>();
  /** What was entered before, when the sending failed. */
  readonly previous = input<RatesAndTerms>();
}
