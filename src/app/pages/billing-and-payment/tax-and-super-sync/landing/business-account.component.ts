import { Component, computed, DestroyRef, inject, type OnInit, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { AccountService } from '@core/account/account.service';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { OverlaysService } from '@core/overlays/overlays.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonContent } from '@ionic/angular/ion-content';
import { BannerComponent } from '@shared/banner/banner.component';
import { IonIcon } from '@shared/icons/icon.component';
import { TaxAndSuperSyncHeaderComponent } from '../help/header.component';
import { TaxAndSuperSyncWalletTransactionsComponent } from '../history/wallet-transactions.component';
import { injectIsEligibleForSameDayPayout } from '../payout-flow';
import type { Wallet } from '../wallet';
import { WalletDialogs } from '../wallet-dialogs.service';
import { WalletService } from '../wallet.service';
import { ManageWalletsComponent } from './manage-wallets.component';
import { TaxAndSuperSyncWalletPauseDeductionsComponent } from './wallet-pause-deductions.component';
import { TaxAndSuperSyncWalletSetupBannerComponent } from './wallet-setup-banner.component';
import { TaxAndSuperSyncWalletSummaryComponent } from './wallet-summary.component';

const { THE_TOOLS_TASS_BETA_CHIP_VISIBLE, ZELVO_SAVER_CONTRIBUTION_TAKING } = FeatureFlagKey;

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
export class BusinessAccountComponent implements OnInit {
  private readonly accountService = inject(AccountService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly dialogs = inject(WalletDialogs);
  private readonly featureFlagFacade = inject(FeatureFlagFacade);
  private readonly overlays = inject(OverlaysService);
  private readonly walletService = inject(WalletService);
  private readonly starting = new SingleFlight();
  private isStarted = false;
  private isInView = true;

  protected readonly isEligibleForSameDayPayout = injectIsEligibleForSameDayPayout();
  private readonly loadedWallets = toSignal(this.walletService.getWallets(), { initialValue: null });
  protected readonly wallets = computed(() => this.loadedWallets() ?? []);
  /** Null until the list is known: nobody is told that nothing is set aside before that is sure. */
  protected readonly superWallet = computed(() => this.loadedWallets() && this.walletService.getWallet('super'));
  protected readonly taxWallet = computed(() => this.loadedWallets() && this.walletService.getWallet('tax'));
  protected readonly isWalletSetupBannerVisible = computed(
    () =>
      !!this.loadedWallets() &&
      !this.isEligibleForSameDayPayout() &&
      [this.superWallet(), this.taxWallet()].some(wallet => !wallet?.walletPayoutDestination),
  );
  /** Unknown until the flags are answered: nobody is told of an interruption that there may not be. */
  protected readonly isContributionTakingEnabled = signal<boolean | undefined>(undefined);
  protected readonly isTassBetaChipVisible = signal(false);

  ngOnInit(): void {
    void this.start();
  }

  ionViewDidEnter(): void {
    this.isInView = true;
    this.load();
  }

  ionViewWillLeave(): void {
    this.isInView = false;
  }

  protected load(): void {
    this.walletService.refreshWalletData();
    void this.start();
  }

  protected onWalletStatusChange(): void {
    this.walletService.refreshWalletData();
  }

  /** What failed is tried again when the worker comes back to the page. */
  private start(): Promise<void> {
    return this.starting.run(async () => {
      if (this.isStarted) return;
      try {
        await this.accountService.account(true);
      } catch (failure) {
        return this.overlays.tellFailure(failure);
      }
      this.isStarted = true;
      void this.checkFeatureFlagsEnabled();
      this.walletService
        .getWallets()
        .pipe(takeUntilDestroyed(this.destroyRef))
        .subscribe(wallets => wallets && this.introduce(wallets));
    });
  }

  private async checkFeatureFlagsEnabled(): Promise<void> {
    const keys = [ZELVO_SAVER_CONTRIBUTION_TAKING, THE_TOOLS_TASS_BETA_CHIP_VISIBLE];
    const flags = await this.featureFlagFacade.isFeatureEnabled(keys);
    this.isContributionTakingEnabled.set(!!flags[ZELVO_SAVER_CONTRIBUTION_TAKING]);
    this.isTassBetaChipVisible.set(!!flags[THE_TOOLS_TASS_BETA_CHIP_VISIBLE]);
  }

  /** Who sets nothing aside reads what there is to win, on each visit. */
  private introduce(wallets: Wallet[]): void {
    const hasNoPlan = this.isEligibleForSameDayPayout() && wallets.every(({ contributionRate }) => !contributionRate);
    if (this.isInView && (!wallets.length || hasNoPlan)) this.displayTaxAndSuperSyncWalletAdvantageModal();
  }

  private displayTaxAndSuperSyncWalletAdvantageModal(): void {
    void this.dialogs.showAdvantages();
  }
}
