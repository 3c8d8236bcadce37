import { Component, input } from '@angular/core';
import { QuietModalComponent } from '@shared/quiet-page/quiet-modal.component';

@Component({
  selector: 'app-one-off-evaluation-modal',
  imports: [QuietModalComponent],
  template: '<app-quiet-modal title="Session evaluation" />',
})
export class OneOffEvaluationModalComponent {
  readonly assessmentId = input<string | number>();
}
