import { inject, Service } from '@angular/core';
import { Phone } from '../device/phone';
import { OverlaysService } from '../overlays/overlays.service';

/** Android 7. */
const oldestSupportedSdk = 24;

/** Tells those whose phone is too old for the next versions of the app. */
@Service()
export class OldSystemNotice {
  private readonly phone = inject(Phone);
  private readonly overlays = inject(OverlaysService);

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
}
