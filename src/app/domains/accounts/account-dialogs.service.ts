import { inject, Service, type Type } from '@angular/core';
import { AccountService } from '@core/account/account.service';
import { type OpenOverlay, OverlaysService } from '@core/overlays/overlays.service';
import { FirebaseAnalyticsService } from '@core/services/analytics/firebase-analytics.service';
import { SingleFlight } from '@core/util/single-flight';

const sections = {
  credentials: async () => (await import('@pages/accounts/credentials/credentials.page')).CredentialsPage,
  address: async () => (await import('@pages/accounts/address/address.page')).AddressPage,
  contacts: async () => (await import('@pages/accounts/emergency-contact/emergency-contact.page')).EmergencyContactPage,
  notifications: async () => (await import('@pages/accounts/notifications/notifications.page')).NotificationsPage,
  alerts: async () => (await import('@pages/accounts/alerts/alerts.page')).AlertsPage,
};
export type AccountSection = keyof typeof sections;

/** Opens what people can change about their own account. Each promise ends when the dialog is closed. */
@Service()
export class AccountDialogsService {
  private readonly accountService = inject(AccountService);
  private readonly firebaseAnalyticsService = inject(FirebaseAnalyticsService);
  private readonly overlays = inject(OverlaysService);
  private readonly opening = new SingleFlight<OpenOverlay>();

  async open(section: AccountSection): Promise<void> {
    try {
      // All of it is saved again, so it has to be what stands there now.
      await this.overlays.busy('', () => this.accountService.account(true));
    } catch (failure) {
      return this.overlays.tellFailure(failure);
    }
    await this.show(() => {
      void this.firebaseAnalyticsService.logScreenEvent(`Account ${section}`);
      return sections[section]();
    });
  }

  async reportBug(): Promise<void> {
    await this.show(async () => (await import('@pages/accounts/bug/bug.page')).BugPage);
  }

  /** True when the account is gone. */
  async deleteAccount(): Promise<boolean> {
    const result = await this.show(
      async () => (await import('@pages/accounts/delete-account/delete-account.component')).DeleteAccountComponent,
    );
    return result === true;
  }

  /** Two presses open one dialog. */
  private async show(load: () => Promise<Type<object>>): Promise<unknown> {
    const modal = await this.opening.run(async () =>
      this.overlays.modal({ component: await load(), cssClass: 'fullpage-modal' }),
    );
    return (await modal.closed).data;
  }
}
