import { Component, input } from '@angular/core';
import type { ScheduledEvent } from '@core/scheduling/planned-session';
import { QuietModalComponent } from '@shared/quiet-page/quiet-modal.component';

@Component({
  selector: 'app-session-accept-action',
  imports: [QuietModalComponent],
  template: '<app-quiet-modal title="Accept planned session" />',
})
export class SessionAcceptActionComponent {
  readonly scheduledEvent = input.required<ScheduledEvent>();
}
