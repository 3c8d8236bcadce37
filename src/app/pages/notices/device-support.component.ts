import { Component, inject } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { UtilityService } from '@core/overlays/utility.service';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';

/** Tells the owner of an old Android phone that the app is about to leave it behind. */
@Component({
  selector: 'app-device-support',
  imports: [ButtonComponent, DialogFrameComponent],
  template: `
    <app-dialog-frame wayOut="back">
      <p>
        Apple and Google have announced that mobile operating systems older than Android 7 are now end-of-life and will
        no longer receive software and security updates. As a result, from August 1st, the Zelvo app will only be
        accessible on mobile devices with Android OS 7+ to avoid potential performance issues and security risks. To
        continue using the Zelvo app, please upgrade your mobile operating system or use a computer to access your
        account via the Zelvo website.
      </p>
      <p>Please see End of life link for more information:</p>
      <zelvo-button category="link" class="ion-no-padding" (onClick)="openEndOfLifeLink()">End of life</zelvo-button>
    </app-dialog-frame>
  `,
})
export class DeviceSupportComponent {
  private readonly utilityService = inject(UtilityService);

  protected openEndOfLifeLink(): Promise<void> {
    return this.utilityService.openExternalLink(AppConfig.links.endOfLife);
  }
}
