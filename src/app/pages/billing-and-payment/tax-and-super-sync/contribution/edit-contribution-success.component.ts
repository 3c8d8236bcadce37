import { Component, input } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';

/** Says from which rate to which a wallet has changed. */
@Component({
  selector: 'app-tax-and-super-sync-edit-contribution-success',
  imports: [ButtonComponent, DialogFrameComponent, HeadingComponent],
  template: `
    <app-dialog-frame>
      <zelvo-heading heading="h1" headingStyle="h2" color="purple-500">Percentage updated</zelvo-heading>
      <p>
        We’ve updated the percentage you’ve requested to be deducted from each payment and transferred to your Tax &
        super sync fund.
      </p>
      <p class="figures">
        From: <strong>{{ olderContributionRate() }}%</strong>
      </p>
      <p class="figures">
        To: <strong>{{ updatedContributionRate() }}%</strong>
      </p>
      <p>This change will take effect the next time a payment is sent to you via Zelvo.</p>
      <div class="buttons">
        <zelvo-button category="outline" expand="block" (onClick)="closeModal()">Close</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
})
export class TaxAndSuperSyncEditContributionSuccessComponent {
  protected readonly closeModal = injectCloseOwnModal();

  readonly olderContributionRate = input.required<number>();
  readonly updatedContributionRate = input.required<number>();
}
