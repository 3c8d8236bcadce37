import { Component, input } from '@angular/core';
import type { OpenJob } from '@core/clients/consumers.service';
import { QuietModalComponent } from '@shared/quiet-page/quiet-modal.component';

@Component({
  selector: 'app-agreement-form-step1',
  imports: [QuietModalComponent],
  template: '<app-quiet-modal title="Agreement" />',
})
export class AgreementFormStep1Component {
  readonly agreement = input<unknown>();
  readonly jobs = input<OpenJob[]>([]);
}
