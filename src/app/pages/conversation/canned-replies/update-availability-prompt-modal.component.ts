import { Component, inject } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { IonIcon } from '@shared/icons/icon.component';

/** For a worker who turned a job down for want of time. */
@Component({
  selector: 'app-update-availability-prompt-modal',
  imports: [ButtonComponent, IonButton, IonButtons, IonContent, IonFooter, IonHeader, IonIcon, IonTitle, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start">
          <ion-button (click)="close()"><ion-icon slot="icon-only" name="zv-close" aria-label="close" /></ion-button>
        </ion-buttons>
        <ion-title><h1>Update your availability</h1></ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding">
      <p>Turn off your availability if you no longer want to appear in search results or receive job alerts.</p>
      <p>Alternatively, update your preferred days so you get enquires that suit you.</p>
      <p>You can change this at any time.</p>
    </ion-content>
    <ion-footer>
      <ion-toolbar class="ion-padding">
        <zelvo-button expand="block" size="large" (onClick)="updateAvailability()">Update availability</zelvo-button>
      </ion-toolbar>
    </ion-footer>
  `,
})
export class UpdateAvailabilityPromptModalComponent {
  private readonly navController = inject(NavController);
  protected readonly close = injectCloseOwnModal();

  protected async updateAvailability(): Promise<void> {
    await this.close();
    await this.navController.navigateForward('availability');
  }
}
