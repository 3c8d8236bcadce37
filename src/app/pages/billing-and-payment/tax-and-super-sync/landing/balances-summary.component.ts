import { Component, input } from '@angular/core';
import type { Cents } from '@core/util/money';
import { CentsPipe } from '@shared/money/cents.pipe';
import type { Wallet } from '../wallet';

@Component({
  selector: 'app-tax-and-super-sync-balances-summary',
  imports: [CentsPipe],
  template: `
    <div class="tile" tabindex="0">
      Super balance
      <h3 class="amount figures">{{ balanceOf(superWallet()) | cents }}</h3>
    </div>
    <div class="tile" tabindex="0">
      Tax balance
      <h3 class="amount figures">{{ balanceOf(taxWallet()) | cents }}</h3>
    </div>
  `,
  styleUrl: './summary-tile.scss',
})
export class TaxAndSuperSyncBalancesSummaryComponent {
  readonly superWallet = input<Wallet | null>();
  readonly taxWallet = input<Wallet | null>();

  /** Blank until the wallet is known. */
  protected balanceOf(wallet?: Wallet | null): Cents | null {
    return wallet === null ? null : (wallet?.effectiveBalance ?? 0);
  }
}
