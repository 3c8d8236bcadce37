import { Component, inject } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';

/** For a worker who turned a job down for want of time. */
@Component({
  selector: 'app-update-availability-prompt-modal',
  imports: [ButtonComponent, DialogFrameComponent, IonButtons, ModalBackComponent],
  template: `
    <app-dialog-frame title="Update your availability" wayOut="none">
      <ion-buttons slot="start"><app-modal-back icon="zv-close" ariaLabel="close" /></ion-buttons>
      <p>Turn off your availability if you no longer want to appear in search results or receive job alerts.</p>
      <p>Alternatively, update your preferred days so you get enquires that suit you.</p>
      <p>You can change this at any time.</p>
      <div class="buttons">
        <zelvo-button expand="block" size="large" (onClick)="updateAvailability()">Update availability</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
})
export class UpdateAvailabilityPromptModalComponent {
  private readonly navController = inject(NavController);
  private readonly close = injectCloseOwnModal();

  protected async updateAvailability(): Promise<void> {
    await this.close();
    await this.navController.navigateForward('availability');
  }
}
