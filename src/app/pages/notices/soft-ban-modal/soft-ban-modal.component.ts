import { Component, inject } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { UtilityService } from '@core/overlays/utility.service';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';

const { links, support } = AppConfig;

/** Tells a restricted person what is closed to them, why, and whom to ask. */
@Component({
  selector: 'app-soft-ban-modal',
  imports: [ButtonComponent, IonContent, IonFooter, IonHeader, IonTitle, IonToolbar],
  templateUrl: './soft-ban-modal.component.html',
  // Each link belongs to the words above it.
  styles: 'p { margin-block-end: 0 }',
})
export class SoftBanModalComponent {
  private readonly utilityService = inject(UtilityService);
  protected readonly close = injectCloseOwnModal();
  protected readonly email = support.trustAndSafetyEmail;

  protected openTerms(): void {
    void this.utilityService.openExternalLink(`${links.website}/terms-of-use/#anti-avoidance`);
  }

  protected writeEmail(): void {
    void this.utilityService.openExternalLink(`mailto:${this.email}`);
  }
}
