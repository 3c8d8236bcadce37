import { Component, input } from '@angular/core';
import { CentsPipe } from '../cents.pipe';
import type { Wallet } from '../wallet';

@Component({
  selector: 'app-tax-and-super-sync-balances-summary',
  imports: [CentsPipe],
  template: `
    <div class="tile" tabindex="0">
      Super balance
      <h3 class="amount figures">{{ superWallet()?.effectiveBalance ?? 0 | cents }}</h3>
    </div>
    <div class="tile" tabindex="0">
      Tax balance
      <h3 class="amount figures">{{ taxWallet()?.effectiveBalance ?? 0 | cents }}</h3>
    </div>
  `,
  styleUrl: './summary-tile.scss',
})
export class TaxAndSuperSyncBalancesSummaryComponent {
  readonly superWallet = input<Wallet>();
  readonly taxWallet = input<Wallet>();
}
