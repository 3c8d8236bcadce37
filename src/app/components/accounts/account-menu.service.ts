import { inject, Service, signal } from '@angular/core';
import { Phone } from '@core/device/phone';
import { OverlaysService } from '@core/overlays/overlays.service';
import { SingleFlight } from '@core/util/single-flight';
import { AccountDialogsService } from '@domains/accounts/account-dialogs.service';
import { environment } from '@env';
import { NavController } from '@ionic/angular/nav-controller';

/** What the account menus of workers and clients have in common: the version and the ways out. */
@Service()
export class AccountMenu {
  private readonly dialogs = inject(AccountDialogsService);
  private readonly navController = inject(NavController);
  private readonly overlays = inject(OverlaysService);
  private readonly phone = inject(Phone);
  private readonly leaving = new SingleFlight();

  readonly showDocumentation = environment.environmentName !== 'production';
  /** Empty in a browser. */
  readonly version = signal('');

  constructor() {
    if (this.phone.isNative) void this.readVersion();
  }

  deleteAccount(): Promise<void> {
    return this.leaving.run(async () => {
      if (await this.dialogs.deleteAccount()) await this.navController.navigateRoot('/logout');
    });
  }

  logout(): Promise<void> {
    return this.leaving.run(async () => {
      const isSure = await this.overlays.ask({
        header: 'Logout',
        message: 'Are you sure you want to logout?',
        yes: 'Yes',
        no: 'No',
        isYesFirst: true,
      });
      if (isSure) await this.navController.navigateRoot('/logout');
    });
  }

  /** The build is named only when it came as a live update. */
  private async readVersion(): Promise<void> {
    const [version, build] = await Promise.all([this.phone.getAppVersion(), this.phone.updates.getBuildId()]);
    this.version.set(`v ${version}${build ? ` (${build})` : ''}`);
  }
}
