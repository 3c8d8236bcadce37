import { Component } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { TaxAndSuperSyncTermsAndConditionsComponent } from './terms-and-conditions.component';

@Component({
  selector: 'app-tax-and-super-sync-terms-and-conditions-modal',
  imports: [ButtonComponent, DialogFrameComponent, HeadingComponent, TaxAndSuperSyncTermsAndConditionsComponent],
  template: `
    <app-dialog-frame>
      <zelvo-heading heading="h1" headingStyle="h2" color="purple-500">Review terms and conditions</zelvo-heading>
      <div class="box" tabindex="0" role="region" aria-label="Terms and conditions">
        <app-tax-and-super-sync-terms-and-conditions />
      </div>
      <div class="buttons">
        <zelvo-button expand="block" (onClick)="closeModal()">Close</zelvo-button>
      </div>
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
