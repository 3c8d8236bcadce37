import { Component, input } from '@angular/core';
import { QuietModalComponent } from '@shared/quiet-page/quiet-modal.component';

@Component({
  selector: 'app-weekly-evaluation-modal',
  imports: [QuietModalComponent],
  template: '<app-quiet-modal title="Weekly evaluation" />',
})
export class WeeklyEvaluationModalComponent {
  readonly assessmentId = input<string | number>();
}
