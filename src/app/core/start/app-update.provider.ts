import { inject, Service } from '@angular/core';
import { DeviceAppService } from '../device/device-app.service';
import { type AppVersion, ServicesProvider } from '../rest/services-provider';

/** Asks the back end about the versions in the app stores. */
@Service()
export class AppUpdateProvider {
  private readonly deviceApp = inject(DeviceAppService);
  private readonly servicesProvider = inject(ServicesProvider);

  /** The latest version about which the person has been told in this run of the app. */
  latestVersion?: string;

  async process(): Promise<AppVersion> {
    return this.servicesProvider.latestAppVersion(await this.deviceApp.getVersion());
  }
}
