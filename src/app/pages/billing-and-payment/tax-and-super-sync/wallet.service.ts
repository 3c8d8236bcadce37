import { inject, Injectable } from '@angular/core';
import { ShownRecord } from '@core/lists/shown-record';
import { TaxAndSuperSyncService } from './tax-and-super-sync.service';
import type { Wallet, WalletKind } from './wallet';

/** The wallets as the page on top knows them; each page provides its own. */
@Injectable()
export class WalletService {
  private readonly taxAndSuperSyncService = inject(TaxAndSuperSyncService);
  private readonly record = new ShownRecord(() => this.taxAndSuperSyncService.getWallets());

  /** Absent until they have been loaded; a worker without any has an empty list. */
  readonly wallets = this.record.value;
  readonly hasFailed = this.record.hasFailed;
  readonly loadWalletsData = this.record.refresh;

  getWallet(kind: WalletKind): Wallet | undefined {
    return this.wallets()?.find(wallet => wallet.kind === kind);
  }

  /** Where they stand already, nobody is told when it fails. */
  refreshWalletData(): void {
    void (this.wallets() ? this.record.load() : this.loadWalletsData());
  }

  /** As it is now: for a dialog that sends the whole of it, what the page has read may be outdated. */
  async readWallet(kind: WalletKind): Promise<Wallet | undefined> {
    const wallets = await this.taxAndSuperSyncService.getWallets();
    this.record.drop();
    this.record.update(() => wallets);
    return this.getWallet(kind);
  }
}
