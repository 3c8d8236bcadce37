import { Component, input } from '@angular/core';
import type { ScheduledEvent } from '@core/scheduling/planned-session';
import { QuietModalComponent } from '@shared/quiet-page/quiet-modal.component';

@Component({
  selector: 'app-set-reminders',
  imports: [QuietModalComponent],
  template: '<app-quiet-modal title="Set reminders" />',
})
export class SetRemindersComponent {
  readonly scheduledEvent = input.required<ScheduledEvent>();
}
