import { inject, Service } from '@angular/core';
import { once } from '../util/once';
import { type DeviceRecord, Phone } from './phone';

/** The phone as the back end knows it. The app's version is there only in the native shell. */
export interface DeviceInfo extends DeviceRecord {
  app?: { version_number: string };
  app_version?: string;
}

@Service()
export class DeviceAppService {
  private readonly phone = inject(Phone);

  /** The finished record; whoever asks while it is being built waits for it. */
  readonly getInfo = once(() => this.buildInfo());

  async getVersion(): Promise<string> {
    return (await this.getInfo()).app?.version_number ?? '';
  }

  private async buildInfo(): Promise<DeviceInfo> {
    const device = await this.phone.getDevice();
    if (!this.phone.isNative) return device;
    const version = await this.phone.getAppVersion();
    return { ...device, app: { version_number: version }, app_version: version };
  }
}
