/*
 * Describes the directive that opens the account alerts page and puts it on a sample button. The
 * button has no click handler of its own: the attribute alone brings the behaviour.
 */
import { Component } from '@angular/core';
import { UserAccountAlertsDirective } from '@components/accounts/user-account-alerts.directive';
import { ButtonComponent } from '@shared/button/button.component';

@Component({
  selector: 'app-user-account-alerts-section',
  imports: [ButtonComponent, UserAccountAlertsDirective],
  template: `
    <p>
      The user account alerts page directive, <code>UserAccountAlertsDirective</code>, opens the account alerts page.
    </p>
    <p>example:</p>
    <zelvo-button appUserAccountAlerts category="purple-500">Redirect to alerts page</zelvo-button>
  `,
})
export default class UserAccountAlertsSection {}
