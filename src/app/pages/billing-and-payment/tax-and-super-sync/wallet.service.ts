import { inject, Injectable, signal } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import { Latest } from '@core/util/latest';
import { BehaviorSubject, type Observable } from 'rxjs';
import { TaxAndSuperSyncService } from './tax-and-super-sync.service';
import type { Wallet, WalletKind } from './wallet';

/** The wallets as the page on top knows them; each page provides its own. */
@Injectable()
export class WalletService {
  private readonly overlays = inject(OverlaysService);
  private readonly taxAndSuperSyncService = inject(TaxAndSuperSyncService);
  private readonly loading = new Latest();

  /** Null until they have been loaded; a worker without any has an empty list. */
  readonly wallets$ = new BehaviorSubject<Wallet[] | null>(null);
  wallets: Wallet[] = [];
  readonly hasFailed = signal(false);
  private changesKnown = 0;

  getWallets(): Observable<Wallet[] | null> {
    return this.wallets$.asObservable();
  }

  getWallet(kind: WalletKind): Wallet | undefined {
    return this.wallets.find(wallet => wallet.kind === kind);
  }

  refreshWalletData(): void {
    void this.loadWalletsData();
  }

  /** After a dialog, however it was closed. */
  refreshAfterChanges(): void {
    if (this.taxAndSuperSyncService.changes !== this.changesKnown) this.refreshWalletData();
  }

  async loadWalletsData(): Promise<void> {
    const { changes } = this.taxAndSuperSyncService;
    try {
      const wallets = await this.loading.ask(() => this.taxAndSuperSyncService.getWallets());
      if (!wallets) return;
      this.changesKnown = changes;
      this.hasFailed.set(false);
      this.wallets = wallets;
      this.wallets$.next(wallets);
    } catch (failure) {
      this.hasFailed.set(true);
      await this.overlays.tellFailure(failure);
    }
  }
}
