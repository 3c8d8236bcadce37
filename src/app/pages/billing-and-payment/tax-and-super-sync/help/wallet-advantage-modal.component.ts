import { Component } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { TaxAndSuperSyncValuePropositionComponent } from './value-proposition.component';

@Component({
  selector: 'app-tax-and-super-sync-wallet-advantage-modal',
  imports: [ButtonComponent, DialogFrameComponent, HeadingComponent, TaxAndSuperSyncValuePropositionComponent],
  template: `
    <app-dialog-frame color="lilac-50">
      <zelvo-heading heading="h1" headingStyle="h2" color="purple-500">Tax & super sync</zelvo-heading>
      <app-tax-and-super-sync-value-proposition />
      <div class="buttons">
        <zelvo-button expand="block" (onClick)="closeModal()">OK, got it</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
})
export class TaxAndSuperSyncWalletAdvantageModalComponent {
  protected readonly closeModal = injectCloseOwnModal();
}
