import { Component, computed, inject, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { OverlaysService } from '@core/overlays/overlays.service';
import { SingleFlight } from '@core/util/single-flight';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import type { NewWallet } from '../contribution/wallet-contribution.component';
import { injectIsEligibleForSameDayPayout } from '../payout-flow';
import type { Wallet, WalletKind } from '../wallet';
import { WalletDialogs } from '../wallet-dialogs.service';
import { WalletService } from '../wallet.service';

/** A tile for super and one for tax, from which a worker sets up, changes and gets back what is set aside. */
@Component({
  selector: 'app-manage-wallets',
  imports: [ButtonComponent, HeadingComponent],
  templateUrl: './manage-wallets.component.html',
  styleUrl: './manage-wallets.component.scss',
})
export class ManageWalletsComponent {
  private readonly dialogs = inject(WalletDialogs);
  private readonly overlays = inject(OverlaysService);
  private readonly walletService = inject(WalletService);
  private readonly opening = new SingleFlight();

  readonly tryAgain = output<void>();

  protected readonly isEligibleForSameDayPayout = injectIsEligibleForSameDayPayout();
  protected readonly hasFailed = this.walletService.hasFailed;
  protected readonly wallets = toSignal(this.walletService.getWallets());
  protected readonly tiles = computed(() =>
    (['super', 'tax'] as const).map(kind => ({ kind, wallet: this.wallets()?.find(wallet => wallet.kind === kind) })),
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
        this.refreshAfter(await this.dialogs.showWalletPayoutDestinationSetup(wallet, 'Cancel'));
      } else {
        await this.showContributionRateModal(newWallet, 'create');
      }
    });
  }

  protected manage({ kind }: Wallet): Promise<void> {
    return this.opening.run(() => this.manageStanding(kind));
  }

  protected showTransferOutModal(wallet: Wallet): Promise<void> {
    return this.opening.run(async () => this.refreshAfter(await this.dialogs.showPayout(wallet)));
  }

  private async manageStanding(kind: WalletKind): Promise<void> {
    try {
      const wallet = await this.overlays.busy('', () => this.walletService.readWallet(kind));
      if (!wallet) return;
      if (this.isEligibleForSameDayPayout()) await this.configurePlan(wallet, 'manage');
      else await this.showContributionRateModal(wallet, 'edit');
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }

  private async configurePlan(wallet: NewWallet, action: 'setup' | 'manage'): Promise<void> {
    const result = await this.dialogs.showPlan(wallet, action);
    this.refreshAfter(result);
    if (!result || action === 'setup') return;
    const header = `Your ${wallet.kind} contribution plan has been updated`;
    await this.overlays.alert({ header, message: '', buttons: ['CLOSE'], mood: 'success' });
  }

  private async showContributionRateModal(wallet: NewWallet, action: 'create' | 'edit'): Promise<void> {
    const olderContributionRate = wallet.contributionRate;
    const saved = await this.dialogs.showWalletContribution(wallet, action);
    this.refreshAfter(saved);
    if (!saved) return;
    if (action === 'edit') {
      await this.dialogs.showWalletContributionEditSuccessModal(olderContributionRate, saved.contributionRate);
    } else {
      this.refreshAfter(await this.dialogs.showWalletPayoutDestinationSetup(saved, 'Skip for now'));
    }
  }

  private refreshAfter(result: unknown): void {
    if (result) this.walletService.refreshWalletData();
  }
}
