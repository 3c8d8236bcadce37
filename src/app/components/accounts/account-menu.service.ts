import { inject, Service, signal, type Type } from '@angular/core';
import { Phone } from '@core/device/phone';
import { OverlaysService } from '@core/overlays/overlays.service';
import { FirebaseAnalyticsService } from '@core/services/analytics/firebase-analytics.service';
import { SingleFlight } from '@core/util/single-flight';
import { environment } from '@env';
import { NavController } from '@ionic/angular/nav-controller';

/** What the account menus of workers and clients have in common: the settings' pages, the version and the way out. */
@Service()
export class AccountMenu {
  private readonly firebaseAnalyticsService = inject(FirebaseAnalyticsService);
  private readonly navController = inject(NavController);
  private readonly overlays = inject(OverlaysService);
  private readonly phone = inject(Phone);
  private readonly opening = new SingleFlight();

  readonly showDocumentation = environment.environmentName !== 'production';
  /** Empty in a browser. */
  readonly version = signal('');

  constructor() {
    if (this.phone.isNative) void this.readVersion();
  }

  /** Opens a page over the menu; with a name, it is reported as seen. */
  show(component: Type<unknown> | Promise<Type<unknown>>, screenName?: string): Promise<void> {
    return this.opening.run(async () => void (await this.open(component, screenName)));
  }

  reportBug(): Promise<void> {
    return this.show(import('@pages/accounts/bug/bug.page').then(({ BugPage }) => BugPage));
  }

  deleteAccount(): Promise<void> {
    return this.opening.run(async () => {
      const { DeleteAccountComponent } = await import('@pages/accounts/delete-account/delete-account.component');
      if (await this.open(DeleteAccountComponent)) await this.navController.navigateRoot('/logout');
    });
  }

  logout(): Promise<void> {
    return this.opening.run(async () => {
      const question = { header: 'Logout', message: 'Are you sure you want to logout?', no: 'No', yes: 'Yes' };
      if (await this.overlays.ask(question)) await this.navController.navigateRoot('/logout');
    });
  }

  private async open(component: Type<unknown> | Promise<Type<unknown>>, screenName?: string): Promise<unknown> {
    if (screenName) void this.firebaseAnalyticsService.logScreenEvent(screenName);
    const modal = await this.overlays.modal({ component: await component, cssClass: 'fullpage-modal' });
    return (await modal.closed).data;
  }

  /** The build is named only when it came as a live update. */
  private async readVersion(): Promise<void> {
    const [version, build] = await Promise.all([this.phone.getAppVersion(), this.phone.updates.getBuildId()]);
    this.version.set(`v ${version}${build ? ` (${build})` : ''}`);
  }
}
