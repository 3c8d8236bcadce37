import { Component } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';
import { DialogFrameComponent } from '../dialogs/dialog-frame.component';
import { TaxAndSuperSyncTermsAndConditionsComponent } from './terms-and-conditions.component';

@Component({
  selector: 'app-tax-and-super-sync-terms-and-conditions-modal',
  imports: [
    ButtonComponent,
    DialogFrameComponent,
    HeadingComponent,
    ModalBackComponent,
    TaxAndSuperSyncTermsAndConditionsComponent,
  ],
  template: `
    <app-dialog-frame>
      <app-modal-back icon="zv-close" ariaLabel="close" />
      <zelvo-heading heading="h1" headingStyle="h2" color="purple-500">Review terms and conditions</zelvo-heading>
      <div class="box" tabindex="0" role="region" aria-label="Terms and conditions">
        <app-tax-and-super-sync-terms-and-conditions />
      </div>
      <zelvo-button footer expand="block" (onClick)="closeModal()">Close</zelvo-button>
    </app-dialog-frame>
  `,
  styles: `
    .box {
      max-height: calc(100cqh - 17rem);
      min-height: 12rem;
      padding: 0 1rem;
      overflow-y: auto;
      border: 2px solid var(--zv-grey-200);
      border-radius: 0.5rem;
    }
  `,
})
export class TaxAndSuperSyncTermsAndConditionsModalComponent {
  protected readonly closeModal = injectCloseOwnModal();
}
