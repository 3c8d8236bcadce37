import { Component, inject } from '@angular/core';
import { AccountMenu } from '@components/accounts/account-menu.service';
import { UserAccountAlertsDirective } from '@components/accounts/user-account-alerts.directive';
import { AccountService } from '@core/account/account.service';
import { ShownRecord } from '@core/lists/shown-record';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { MobileTapEvents } from '@core/services/analytics/mobile-tap-events';
import { AuthService } from '@core/session';
import { AccountDialogsService, type AccountSection } from '@domains/accounts/account-dialogs.service';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { NavController } from '@ionic/angular/nav-controller';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { IonIcon } from '@shared/icons/icon.component';
import { ViewMyProfileDirective } from '@shared/profile-links/view-my-profile.directive';
import { StepFrame } from '@shared/step-frame/step-frame';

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
  private readonly navController = inject(NavController);
  protected readonly dialogs = inject(AccountDialogsService);
  protected readonly menu = inject(AccountMenu);

  private readonly account = new ShownRecord(() => this.accountService.account());
  protected readonly user = this.account.value;
  protected readonly loadUser = this.account.refresh;
  protected readonly isWorker = this.auth.userIs('carer');

  ionViewDidEnter(): void {
    void this.loadUser();
  }

  protected viewAccountPage(section: AccountSection): Promise<void> {
    return this.dialogs.open(section);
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
}
