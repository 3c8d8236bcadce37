import { Component, input } from '@angular/core';
import type { ScheduledEvent } from '@core/scheduling/planned-session';
import { QuietModalComponent } from '@shared/quiet-page/quiet-modal.component';

@Component({
  selector: 'app-session-delete-action',
  imports: [QuietModalComponent],
  template: '<app-quiet-modal title="Delete session" />',
})
export class SessionDeleteActionComponent {
  readonly scheduledEvent = input.required<ScheduledEvent>();
}
