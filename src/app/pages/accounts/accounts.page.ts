import { Component, inject, signal, type Type } from '@angular/core';
import { UserAccountAlertsDirective } from '@components/account-settings/user-account-alerts.directive';
import { AccountService, type AccountUser } from '@core/account/account.service';
import { Phone } from '@core/device/phone';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { FirebaseAnalyticsService } from '@core/services/analytics/firebase-analytics.service';
import { MobileTapEvents } from '@core/services/analytics/mobile-tap-events';
import { AuthService } from '@core/session';
import { SingleFlight } from '@core/util/single-flight';
import { environment } from '@env';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { NavController } from '@ionic/angular/nav-controller';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { IonIcon } from '@shared/icons/icon.component';
import { ViewMyProfileDirective } from '@shared/profile-links/view-my-profile.directive';
import { StepFrame } from '@shared/step-frame/step-frame';
import { AddressPage } from './address/address.page';
import { BugPage } from './bug/bug.page';
import { CredentialsPage } from './credentials/credentials.page';
import { DeleteAccountComponent } from './delete-account/delete-account.component';
import { EmergencyContactPage } from './emergency-contact/emergency-contact.page';
import { NotificationsPage } from './notifications/notifications.page';

const sections = {
  credentials: CredentialsPage,
  address: AddressPage,
  contacts: EmergencyContactPage,
  notifications: NotificationsPage,
};

/** The menu of everything that people can change about their account. */
@Component({
  selector: 'app-accounts',
  imports: [
    IonChip,
    IonIcon,
    IonItem,
    IonLabel,
    StepFrame,
    UserAccountAlertsDirective,
    UserAvatarGqlComponent,
    ViewMyProfileDirective,
  ],
  templateUrl: './accounts.page.html',
  styleUrl: './accounts.page.scss',
})
export class AccountsPage {
  private readonly accountService = inject(AccountService);
  private readonly analytics = inject(AnalyticsService);
  private readonly auth = inject(AuthService);
  private readonly firebaseAnalyticsService = inject(FirebaseAnalyticsService);
  private readonly navController = inject(NavController);
  private readonly overlays = inject(OverlaysService);
  private readonly phone = inject(Phone);
  private readonly opening = new SingleFlight();

  protected readonly user = signal<AccountUser | undefined>(undefined);
  protected readonly isWorker = this.auth.userIs('carer');
  protected readonly isApproved = !!this.auth.getUser()?.custom.approved;
  protected readonly showDocumentation = environment.environmentName !== 'production';
  protected readonly version = signal('');

  constructor() {
    if (this.phone.isNative) void this.readVersion();
  }

  ionViewDidEnter(): void {
    void this.loadUser();
  }

  protected readonly loadUser = async () => {
    try {
      this.user.set(await this.accountService.account());
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  };

  protected viewAccountPage(section: keyof typeof sections): Promise<void> {
    void this.firebaseAnalyticsService.logScreenEvent(`Account ${section}`);
    return this.show(sections[section]);
  }

  protected reportBug(): Promise<void> {
    return this.show(BugPage);
  }

  protected deleteAccount(): Promise<void> {
    return this.show(DeleteAccountComponent, async isDeleted => {
      if (isDeleted) await this.navController.navigateRoot('/logout');
    });
  }

  protected open(path: string): Promise<boolean> {
    return this.navController.navigateForward(path);
  }

  protected analyticsEvent(): void {
    this.analytics.clicked({
      object_type: 'Link',
      object_target: MobileTapEvents.myProfileTappedFromAccountSettingsOnMobile,
    });
  }

  protected logout(): Promise<void> {
    return this.opening.run(async () => {
      const question = { header: 'Logout', message: 'Are you sure you want to logout?', no: 'No', yes: 'Yes' };
      if (await this.overlays.ask(question)) await this.navController.navigateRoot('/logout');
    });
  }

  private show(component: Type<unknown>, then?: (result: unknown) => Promise<void>): Promise<void> {
    return this.opening.run(async () => {
      const modal = await this.overlays.modal({ component, cssClass: 'fullpage-modal' });
      await then?.((await modal.closed).data);
    });
  }

  /** The build is named only when it came as a live update. */
  private async readVersion(): Promise<void> {
    const [version, build] = await Promise.all([this.phone.getAppVersion(), this.phone.updates.getBuildId()]);
    this.version.set(`v ${version}${build ? ` (${build})` : ''}`);
  }
}
