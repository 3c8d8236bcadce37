import { Component, input } from '@angular/core';
import { QuietModalComponent } from '@shared/quiet-page/quiet-modal.component';

@Component({
  selector: 'app-create-job-popup',
  imports: [QuietModalComponent],
  template: '<app-quiet-modal title="Post a job" />',
})
export class CreateJobPopupComponent {
  /** What led here, for the analytics side. */
  readonly origin = input<string>();
}
