import { Component } from '@angular/core';
import { QuietModalComponent } from '@shared/quiet-page/quiet-modal.component';

@Component({
  selector: 'app-notification-flex-availability',
  imports: [QuietModalComponent],
  template: '<app-quiet-modal title="Last Minute jobs" />',
})
export class NotificationFlexAvailabilityComponent {}
