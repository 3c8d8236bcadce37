import { Component } from '@angular/core';

import { QuietModalComponent } from '@shared/quiet-page/quiet-modal.component';

@Component({
  selector: 'app-plan-session-guidance',
  imports: [QuietModalComponent],
  template: '<app-quiet-modal title="Planned support sessions" />',
})
export class PlanSessionGuidanceComponent {}
