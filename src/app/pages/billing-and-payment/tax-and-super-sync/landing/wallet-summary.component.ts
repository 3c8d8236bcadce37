import { Component, effect, inject, input, signal, untracked } from '@angular/core';
import { ShownRecord } from '@core/lists/shown-record';
import { SingleFlight } from '@core/util/single-flight';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { HeadingComponent } from '@shared/heading/heading.component';
import { CentsPipe } from '@shared/money/cents.pipe';
import { injectIsEligibleForSameDayPayout } from '../payout-flow';
import { TaxAndSuperSyncService } from '../tax-and-super-sync.service';
import type { Wallet } from '../wallet';
import { TaxAndSuperSyncBalancesSummaryComponent } from './balances-summary.component';
import { TaxAndSuperSyncContributionSummaryComponent } from './contribution-summary.component';

type Tab = 'contributions' | 'balances';

/** What was earned, what was set aside of it and, where money collects, what is there now. */
@Component({
  selector: 'app-tax-and-super-sync-wallet-summary',
  imports: [
    CentsPipe,
    HeadingComponent,
    IonLabel,
    IonSegment,
    IonSegmentButton,
    TaxAndSuperSyncBalancesSummaryComponent,
    TaxAndSuperSyncContributionSummaryComponent,
  ],
  templateUrl: './wallet-summary.component.html',
  styleUrl: './wallet-summary.component.scss',
})
export class TaxAndSuperSyncWalletSummaryComponent {
  private readonly taxAndSuperSyncService = inject(TaxAndSuperSyncService);
  private readonly loading = new SingleFlight();

  /** Null until they are known. */
  readonly superWallet = input<Wallet | null>();
  readonly taxWallet = input<Wallet | null>();

  protected readonly isEligibleForSameDayPayout = injectIsEligibleForSameDayPayout();
  protected readonly selectedTab = signal<Tab>('contributions');
  /** Of all sums only this one: the rest comes with the wallets. */
  private readonly earnings = new ShownRecord(
    async () => (await this.taxAndSuperSyncService.getUserTotalEarnings())?.totalEarnings ?? 0,
  );
  protected readonly totalEarnings = this.earnings.value;

  constructor() {
    // What could not be loaded at first is asked for again with the wallets.
    effect(() => {
      this.superWallet();
      this.taxWallet();
      if (untracked(this.totalEarnings) === undefined) void this.loading.run(this.earnings.refresh);
    });
  }

  protected setSelectedTab({ detail }: Event & { detail?: { value?: unknown } }): void {
    this.selectedTab.set(detail?.value as Tab);
  }
}
