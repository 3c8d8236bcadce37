import { Component, inject } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import { ButtonComponent } from '@shared/button/button.component';
import { UserAccountAlertsDirective } from '@components/accounts/user-account-alerts.directive';

/** Says that a job search has become an alert, and where alerts are kept. */
@Component({
  selector: 'app-job-filter-success-msg',
  imports: [ButtonComponent, UserAccountAlertsDirective],
  template: `
    <h2 class="h4">Your job alert has been saved</h2>
    <p>Job alerts can be managed from account settings.</p>
    <div class="buttons">
      <zelvo-button category="outline" expand="block" (onClick)="close()">Close</zelvo-button>
      <zelvo-button appUserAccountAlerts expand="block" (onClick)="close()">Account settings</zelvo-button>
    </div>
  `,
  styleUrl: './job-alert-popover.scss',
})
export class JobFilterSuccessMsgComponent {
  private readonly overlays = inject(OverlaysService);

  protected close(): void {
    void this.overlays.closePopover();
  }
}
