import { Component, input } from '@angular/core';
import type { OfferedAgreement, SupportTerms } from '@core/agreements/offer';
import { QuietModalComponent } from '@shared/quiet-page/quiet-modal.component';

/** Closes with `SupportTerms`, or nothing. */
@Component({
  selector: 'app-agreement-form-step4',
  imports: [QuietModalComponent],
  template: '<app-quiet-modal title="Agreement" />',
})
export class AgreementFormStepfComponent {
  readonly agreement = input.required<OfferedAgreement>();
  /** What was entered before, when the sending failed. */
  readonly previous = input<SupportTerms>();
}
