import { inject, Service } from '@angular/core';
import { AppConfig } from '../config/app-config';
import { Phone } from '../device/phone';

/** The start-up settings and the cookies of the phone's own road to the network. */
@Service()
export class NativeHttpService {
  private readonly phone = inject(Phone);

  constructor() {
    void this.setUp();
  }

  async clearCookies(): Promise<void> {
    if (this.phone.isNative) await this.phone.http.clearCookies();
  }

  private async setUp(): Promise<void> {
    await this.phone.ready();
    if (!this.phone.isNative) return;
    this.phone.http.setDataSerializer('json');
    this.phone.http.setRequestTimeout(AppConfig.http.timeoutS);
  }
}
