import { Component, input } from '@angular/core';
import type { InvitedIn } from '@core/scheduling/invited-in';
import { QuietModalComponent } from '@shared/quiet-page/quiet-modal.component';

@Component({
  selector: 'app-plan-session',
  imports: [QuietModalComponent],
  template: '<app-quiet-modal title="Plan a session" />',
})
export class PlanSessionComponent {
  readonly otherUserId = input<string>();
  readonly invitedIn = input<InvitedIn>();
}
