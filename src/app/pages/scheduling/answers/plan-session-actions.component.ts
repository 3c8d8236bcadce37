import { Component, input } from '@angular/core';
import type { Attendee, ScheduledEvent } from '@core/scheduling/planned-session';
import type { SessionAction } from '@core/scheduling/session-actions';
import { QuietModalComponent } from '@shared/quiet-page/quiet-modal.component';

@Component({
  selector: 'app-plan-session-actions',
  imports: [QuietModalComponent],
  template: '<app-quiet-modal title="Planned session" />',
})
export class PlanSessionActionsComponent {
  readonly scheduledEvent = input.required<ScheduledEvent>();
  readonly participantAttendee = input<Attendee>();
  readonly sessionAction = input.required<SessionAction>();
}
