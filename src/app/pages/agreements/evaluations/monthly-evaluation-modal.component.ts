import { Component, input } from '@angular/core';
import { QuietModalComponent } from '@shared/quiet-page/quiet-modal.component';

@Component({
  selector: 'app-monthly-evaluation-modal',
  imports: [QuietModalComponent],
  template: '<app-quiet-modal title="Monthly evaluation" />',
})
export class MonthlyEvaluationModalComponent {
  readonly assessmentId = input<string | number>();
}
