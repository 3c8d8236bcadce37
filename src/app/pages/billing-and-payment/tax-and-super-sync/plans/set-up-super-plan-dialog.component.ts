import { Component, input } from '@angular/core';
import { QuietModalComponent } from '@shared/quiet-page/quiet-modal.component';
import type { NewWallet } from '../contribution/wallet-contribution.component';

@Component({
  selector: 'app-tax-and-super-sync-set-up-super-plan-dialog',
  imports: [QuietModalComponent],
  template: '<app-quiet-modal title="Tax & super sync" />',
})
export class TaxAndSuperSyncSetUpSuperPlanDialogComponent {
  readonly action = input.required<'setup' | 'manage'>();
  readonly wallet = input.required<NewWallet>();
}
