import { Component, input } from '@angular/core';
import type { ScheduledEvent } from '@core/scheduling/planned-session';
import type { SessionAction } from '@core/scheduling/session-actions';
import { QuietModalComponent } from '@shared/quiet-page/quiet-modal.component';

@Component({
  selector: 'app-session-reschedule-response',
  imports: [QuietModalComponent],
  template: '<app-quiet-modal title="New time" />',
})
export class SessionRescheduleResponseComponent {
  readonly scheduledEvent = input<ScheduledEvent>();
  readonly rescheduleResponseAction = input<SessionAction>('accept_reschedule');
}
