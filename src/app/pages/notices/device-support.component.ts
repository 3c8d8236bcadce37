import { Component, inject } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { UtilityService } from '@core/overlays/utility.service';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';

/** Tells the owner of an old Android phone that the app is about to leave it behind. */
@Component({
  selector: 'app-device-support',
  imports: [ButtonComponent, IonButtons, IonContent, IonHeader, IonToolbar, ModalBackComponent],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><app-modal-back /></ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding">
      <p>
        Apple and Google have announced that mobile operating systems older than Android 7 are now end-of-life and will
        no longer receive software and security updates. As a result, from August 1st, the Zelvo app will only be
        accessible on mobile devices with Android OS 7+ to avoid potential performance issues and security risks. To
        continue using the Zelvo app, please upgrade your mobile operating system or use a computer to access your
        account via the Zelvo website.
      </p>
      <p>Please see End of life link for more information:</p>
      <zelvo-button category="link" class="ion-no-padding" (onClick)="openEndOfLifeLink()">End of life</zelvo-button>
    </ion-content>
  `,
})
export class DeviceSupportComponent {
  private readonly utilityService = inject(UtilityService);

  protected openEndOfLifeLink(): Promise<void> {
    return this.utilityService.openExternalLink(AppConfig.links.endOfLife);
  }
}
