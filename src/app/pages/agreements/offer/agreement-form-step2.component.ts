import { Component, input } from '@angular/core';
import { QuietModalComponent } from '@shared/quiet-page/quiet-modal.component';

@Component({
  selector: 'app-agreement-form-step2',
  imports: [QuietModalComponent],
  template: '<app-quiet-modal title="Agreement" />',
})
export class AgreementFormStep2Component {
  readonly agreement = input<unknown>();
  readonly jobs = input<unknown[]>([]);
}
