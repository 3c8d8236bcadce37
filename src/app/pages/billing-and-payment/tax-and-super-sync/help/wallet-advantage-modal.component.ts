import { Component } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';
import { DialogFrameComponent } from '../dialogs/dialog-frame.component';
import { TaxAndSuperSyncValuePropositionComponent } from './value-proposition.component';

@Component({
  selector: 'app-tax-and-super-sync-wallet-advantage-modal',
  imports: [
    ButtonComponent,
    DialogFrameComponent,
    HeadingComponent,
    ModalBackComponent,
    TaxAndSuperSyncValuePropositionComponent,
  ],
  template: `
    <app-dialog-frame color="lilac-50">
      <app-modal-back icon="zv-close" ariaLabel="close" />
      <zelvo-heading heading="h1" color="purple-500">Tax & super sync</zelvo-heading>
      <app-tax-and-super-sync-value-proposition />
      <zelvo-button footer expand="block" (onClick)="closeModal()">OK, got it</zelvo-button>
    </app-dialog-frame>
  `,
})
export class TaxAndSuperSyncWalletAdvantageModalComponent {
  protected readonly closeModal = injectCloseOwnModal();
}
