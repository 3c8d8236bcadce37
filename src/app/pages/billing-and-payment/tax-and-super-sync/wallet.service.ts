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

  getWallets(): Observable<Wallet[] | null> {
    return this.wallets$.asObservable();
  }

  getWallet(kind: WalletKind): Wallet | undefined {
    return this.wallets.find(wallet => wallet.kind === kind);
  }

  refreshWalletData(): void {
    void this.loadWalletsData();
  }

  async loadWalletsData(): Promise<void> {
    try {
      const wallets = await this.loading.ask(() => this.taxAndSuperSyncService.getWallets());
      if (wallets) this.publish(wallets);
    } catch (failure) {
      this.hasFailed.set(true);
      await this.overlays.tellFailure(failure);
    }
  }

  /** As it is now: for a dialog that sends the whole of it, what the page has read may be outdated. */
  async readWallet(kind: WalletKind): Promise<Wallet | undefined> {
    const wallets = await this.taxAndSuperSyncService.getWallets();
    this.loading.drop();
    this.publish(wallets);
    return this.getWallet(kind);
  }

  private publish(wallets: Wallet[]): void {
    this.hasFailed.set(false);
    this.wallets = wallets;
    this.wallets$.next(wallets);
  }
}
