import { Component, input } from '@angular/core';
import type { SessionAction } from '@core/scheduling/session-actions';
import type { ScheduledEventEditOptions } from '@core/scheduling/session-changes.generated';
import { QuietModalComponent } from '@shared/quiet-page/quiet-modal.component';

@Component({
  selector: 'app-plan-session-edit',
  imports: [QuietModalComponent],
  template: '<app-quiet-modal title="Edit planned session" />',
})
export class PlanSessionEditComponent {
  readonly derivedUniqueId = input.required<string>();
  readonly occurrenceType = input<ScheduledEventEditOptions>('single_occurrence');
  readonly isRecurrence = input(false);
  /** Anything but "edit" proposes a new time. */
  readonly sessionAction = input<SessionAction>('edit');
}
