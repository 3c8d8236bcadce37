/*
 * Shows a banner with a set-up button for each of the super and tax wallets that exists but has no
 * payout destination; with neither, nothing is rendered. A button opens the set-up dialog for its
 * wallet. Once that call has resolved, the wallet data is refreshed, without a look at how the
 * dialog ended.
 */
import { Component, computed, inject } from '@angular/core';
import { SingleFlight } from '@core/util/single-flight';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import type { Wallet, WalletKind } from '../wallet';
import { WalletDialogs } from '../wallet-dialogs.service';
import { WalletService } from '../wallet.service';

/** Reminds a worker of money that collects without a way out. */
@Component({
  selector: 'app-tax-and-super-sync-wallet-setup-banner',
  imports: [BannerComponent, ButtonComponent],
  template: `
    @let superWallet = unfinishedSuper();
    @let taxWallet = unfinishedTax();
    @if (superWallet || taxWallet) {
      <zelvo-banner
        category="headed-banner"
        color="cream-50"
        heading="Wallet set-up"
        icon="zv-alert-triangle-line"
        [canClose]="false"
      >
        <div class="content">
          <p>
            Please complete setting up your
            @if (superWallet && taxWallet) {
              wallet
            } @else {
              <strong>{{ superWallet ? 'super' : 'tax' }}</strong>
            }
            details to ensure your contributions are paid out.
          </p>
        </div>
        <div class="controls">
          @if (superWallet) {
            <zelvo-button category="outline" expand="block" (onClick)="showSetup(superWallet)"
              >Set up super</zelvo-button
            >
          }
          @if (taxWallet) {
            <zelvo-button category="outline" expand="block" (onClick)="showSetup(taxWallet)">Set up tax</zelvo-button>
          }
        </div>
      </zelvo-banner>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    p {
      margin: 0;
    }
    .controls {
      display: grid;
      gap: 0.5rem;
    }
  `,
})
export class TaxAndSuperSyncWalletSetupBannerComponent {
  private readonly dialogs = inject(WalletDialogs);
  private readonly walletService = inject(WalletService);
  /**
   * One for both buttons, so that the super and the tax dialog share the same guard.
   */
  private readonly opening = new SingleFlight();

  protected readonly unfinishedSuper = computed(() => this.unfinished('super'));
  protected readonly unfinishedTax = computed(() => this.unfinished('tax'));

  protected showSetup(wallet: Wallet): Promise<void> {
    return this.opening.run(async () => {
      // The refresh has to wait for the dialog: sent earlier, it could still bring the wallet
      // without its new destination.
      await this.dialogs.showWalletPayoutDestinationSetup(wallet, 'Cancel');
      this.walletService.refreshWalletData();
    });
  }

  private unfinished(kind: WalletKind): Wallet | undefined {
    const wallet = this.walletService.getWallet(kind);
    // Undefined stands for two cases, a wallet that is set up and one that does not exist: for the
    // latter the optional chain gives undefined and the missing wallet itself is returned. The
    // banner treats both alike.
    return wallet?.walletPayoutDestination ? undefined : wallet;
  }
}
