import { inject, Service } from '@angular/core';
import { OverlaysService } from '../overlays/overlays.service';
import { once } from '../util/once';
import { type DeviceRecord, Phone } from './phone';

/** The phone as the back end knows it. The app's version is there only in the native shell. */
export interface DeviceInfo extends DeviceRecord {
  app?: { version_number: string };
  app_version?: string;
}

/** Android 7. */
const oldestSupportedSdk = 24;

@Service()
export class DeviceAppService {
  private readonly phone = inject(Phone);
  private readonly overlays = inject(OverlaysService);

  /** The finished record; whoever asks while it is being built waits for it. */
  readonly getInfo = once(() => this.buildInfo());

  async getVersion(): Promise<string> {
    return (await this.getInfo()).app?.version_number ?? '';
  }

  /** The old-system notice, for those whom it concerns. */
  async showSDKSupportMessage(): Promise<void> {
    if (!this.phone.isNative || this.phone.os !== 'android') return;
    if ((await this.phone.getSdkVersion()) >= oldestSupportedSdk) return;
    const { DeviceSupportComponent } = await import('@pages/notices/device-support.component');
    await this.overlays.modal({
      component: DeviceSupportComponent,
      cssClass: 'fullpage-modal',
      htmlAttributes: { 'aria-label': 'End of life' },
    });
  }

  private async buildInfo(): Promise<DeviceInfo> {
    const device = await this.phone.getDevice();
    if (!this.phone.isNative) return device;
    const version = await this.phone.getAppVersion();
    return { ...device, app: { version_number: version }, app_version: version };
  }
}
