import { Directive, inject } from '@angular/core';
import { AccountDialogsService } from '@domains/accounts/account-dialogs.service';

/** Opens the page on which people choose what they hear about by e-mail. */
@Directive({ selector: '[appUserAccountAlerts]', host: { '(click)': 'onClick()' } })
export class UserAccountAlertsDirective {
  private readonly dialogs = inject(AccountDialogsService);

  protected onClick(): void {
    void this.dialogs.open('alerts');
  }
}
