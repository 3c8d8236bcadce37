import { Component, input } from '@angular/core';
import type { ScheduledEvent } from '@core/scheduling/planned-session';
import { QuietModalComponent } from '@shared/quiet-page/quiet-modal.component';

@Component({
  selector: 'app-timesheets-new',
  imports: [QuietModalComponent],
  template: '<app-quiet-modal title="New support hours" />',
})
export class TimesheetsNewComponent {
  /** The planned session that the hours are logged for. */
  readonly scheduleEventDetail = input<ScheduledEvent>();
}
