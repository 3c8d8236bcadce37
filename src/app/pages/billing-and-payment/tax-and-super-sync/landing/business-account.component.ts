import { Component, computed, inject } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { AccountService } from '@core/account/account.service';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { injectOwnPage } from '@core/routes/own-page';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonContent } from '@ionic/angular/ion-content';
import { BannerComponent } from '@shared/banner/banner.component';
import { IonIcon } from '@shared/icons/icon.component';
import { filter, firstValueFrom, from } from 'rxjs';
import { TaxAndSuperSyncHeaderComponent } from '../help/header.component';
import { TaxAndSuperSyncWalletTransactionsComponent } from '../history/wallet-transactions.component';
import { injectIsEligibleForSameDayPayout } from '../payout-flow';
import type { Wallet, WalletKind } from '../wallet';
import { WalletDialogs } from '../wallet-dialogs.service';
import { WalletService } from '../wallet.service';
import { ManageWalletsComponent } from './manage-wallets.component';
import { TaxAndSuperSyncWalletPauseDeductionsComponent } from './wallet-pause-deductions.component';
import { TaxAndSuperSyncWalletSetupBannerComponent } from './wallet-setup-banner.component';
import { TaxAndSuperSyncWalletSummaryComponent } from './wallet-summary.component';

const flagKeys = {
  isBeta: FeatureFlagKey.THE_TOOLS_TASS_BETA_CHIP_VISIBLE,
  isTakingContributions: FeatureFlagKey.ZELVO_SAVER_CONTRIBUTION_TAKING,
  hasSetupBanner: 'zelvo_saver_capture_and_save_payout_details',
};

/** The page of Tax & super sync, with what a worker sets aside: sums, wallets and their history. */
@Component({
  selector: 'app-business-account',
  imports: [
    BannerComponent,
    IonChip,
    IonContent,
    IonIcon,
    ManageWalletsComponent,
    TaxAndSuperSyncHeaderComponent,
    TaxAndSuperSyncWalletPauseDeductionsComponent,
    TaxAndSuperSyncWalletSetupBannerComponent,
    TaxAndSuperSyncWalletSummaryComponent,
    TaxAndSuperSyncWalletTransactionsComponent,
  ],
  providers: [WalletService],
  templateUrl: './business-account.component.html',
  styleUrl: './business-account.component.scss',
})
export class BusinessAccountComponent {
  private readonly dialogs = inject(WalletDialogs);
  private readonly ownPage = injectOwnPage();
  private readonly walletService = inject(WalletService);
  private readonly flagsKnown = inject(FeatureFlagFacade).isFeatureEnabled(Object.values(flagKeys));

  protected readonly flagKeys = flagKeys;
  /** Nothing shows before: what they add at the top would move the buttons under the finger. */
  protected readonly flags = toSignal(from(this.flagsKnown));
  protected readonly isEligibleForSameDayPayout = injectIsEligibleForSameDayPayout();
  private readonly walletsKnown = toObservable(this.walletService.wallets).pipe(filter(wallets => !!wallets));
  protected readonly wallets = computed(() => this.walletService.wallets() ?? []);
  /** Null until the list is known: nobody is told that nothing is set aside before that is sure. */
  protected readonly superWallet = computed(() => this.walletOf('super'));
  protected readonly taxWallet = computed(() => this.walletOf('tax'));

  constructor() {
    // A failure is in the log already, and the page goes on with what is known of the worker.
    inject(AccountService)
      .account(true)
      .catch(() => {});
  }

  ionViewDidEnter(): void {
    this.load();
    void this.introduce();
  }

  protected load(): void {
    this.walletService.refreshWalletData();
  }

  private walletOf(kind: WalletKind): Wallet | undefined | null {
    return this.walletService.wallets() ? this.walletService.getWallet(kind) : null;
  }

  /** Who sets nothing aside reads what there is to win, on each visit and at its start: later they may be in a set-up. */
  private async introduce(): Promise<void> {
    await this.flagsKnown;
    const wallets = await firstValueFrom(this.walletsKnown);
    const hasNoPlan = this.isEligibleForSameDayPayout() && wallets.every(({ contributionRate }) => !contributionRate);
    if (this.ownPage.isOnTop() && (!wallets.length || hasNoPlan)) void this.dialogs.showAdvantages();
  }
}
