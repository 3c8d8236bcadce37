import { Component, computed, inject } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import { SingleFlight } from '@core/util/single-flight';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import type { NewWallet } from '../contribution/wallet-contribution.component';
import { injectIsEligibleForSameDayPayout } from '../payout-flow';
import type { Wallet, WalletKind } from '../wallet';
import { WalletDialogs } from '../wallet-dialogs.service';
import { WalletService } from '../wallet.service';

/** A tile for super and one for tax, from which a worker sets up, changes and gets back what is set aside. */
@Component({
  selector: 'app-manage-wallets',
  imports: [ButtonComponent, HeadingComponent, NotLoadedComponent],
  templateUrl: './manage-wallets.component.html',
  styleUrl: './manage-wallets.component.scss',
})
export class ManageWalletsComponent {
  private readonly dialogs = inject(WalletDialogs);
  private readonly overlays = inject(OverlaysService);
  private readonly walletService = inject(WalletService);
  private readonly opening = new SingleFlight();

  protected readonly isEligibleForSameDayPayout = injectIsEligibleForSameDayPayout();
  protected readonly hasFailed = this.walletService.hasFailed;
  protected readonly tryAgain = this.walletService.loadWalletsData;
  protected readonly wallets = this.walletService.wallets;
  protected readonly tiles = computed(() =>
    (['super', 'tax'] as const).map(kind => ({ kind, wallet: this.walletService.getWallet(kind) })),
  );
  protected readonly heading = computed(() => {
    if (!this.tiles().some(({ wallet }) => wallet)) return 'Get started';
    return this.isEligibleForSameDayPayout() ? 'Manage payouts' : 'Manage wallets';
  });

  protected canManage({ contributionRate }: Wallet): boolean {
    return contributionRate > 0 || !this.isEligibleForSameDayPayout();
  }

  protected canTransferOut({ status, walletPayoutDestination, effectiveBalance }: Wallet): boolean {
    const hasBalance = !!walletPayoutDestination && effectiveBalance !== 0;
    return !this.isEligibleForSameDayPayout() && status === 'paused' && hasBalance;
  }

  protected setup(kind: WalletKind, wallet?: Wallet): Promise<void> {
    return this.opening.run(async () => {
      const newWallet = { contributionRate: 0, kind };
      if (this.isEligibleForSameDayPayout()) {
        await (wallet ? this.manageStanding(kind) : this.configurePlan(newWallet, 'setup'));
      } else if (wallet) {
        await this.closed(this.dialogs.showWalletPayoutDestinationSetup(wallet, 'Cancel'));
      } else {
        await this.showContributionRateModal(newWallet, 'create');
      }
    });
  }

  protected manage({ kind }: Wallet): Promise<void> {
    return this.opening.run(() => this.manageStanding(kind));
  }

  protected showTransferOutModal({ kind }: Wallet): Promise<void> {
    return this.opening.run(async () => {
      const wallet = await this.readWallet(kind);
      if (wallet && this.canTransferOut(wallet)) await this.closed(this.dialogs.showPayout(wallet));
    });
  }

  private async manageStanding(kind: WalletKind): Promise<void> {
    const wallet = await this.readWallet(kind);
    if (!wallet) return;
    if (this.isEligibleForSameDayPayout()) await this.configurePlan(wallet, 'manage');
    else await this.showContributionRateModal(wallet, 'edit');
  }

  private async readWallet(kind: WalletKind): Promise<Wallet | undefined> {
    try {
      return await this.overlays.busy('', () => this.walletService.readWallet(kind));
    } catch (failure) {
      await this.overlays.tellFailure(failure);
      return undefined;
    }
  }

  private async configurePlan(wallet: NewWallet, action: 'setup' | 'manage'): Promise<void> {
    const result = await this.closed(this.dialogs.showPlan(wallet, action));
    if (!result || action === 'setup') return;
    const header = `Your ${wallet.kind} contribution plan has been updated`;
    await this.overlays.alert({ header, message: '', buttons: ['CLOSE'], mood: 'success' });
  }

  private async showContributionRateModal(wallet: NewWallet, action: 'create' | 'edit'): Promise<void> {
    const olderContributionRate = wallet.contributionRate;
    const saved = await this.closed(this.dialogs.showWalletContribution(wallet, action));
    if (!saved) return;
    if (action === 'edit') {
      await this.dialogs.showWalletContributionEditSuccessModal(olderContributionRate, saved.contributionRate);
    } else {
      await this.closed(this.dialogs.showWalletPayoutDestinationSetup(saved, 'Skip for now'));
    }
  }

  /** Who gave up after a failure may have changed something all the same. */
  private async closed<Result>(dialog: Promise<Result>): Promise<Result> {
    const result = await dialog;
    this.walletService.refreshWalletData();
    return result;
  }
}
