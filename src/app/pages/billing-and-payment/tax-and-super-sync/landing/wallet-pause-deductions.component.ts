/*
 * Switches the deductions of a whole list of wallets between paused and active. A move of the
 * switch is held back until the switch has rested for a second; then its last position goes to the
 * service with the ids of the listed wallets. The confirmed status is kept apart from the switch,
 * which is set back to it once no move is waiting and no request is under way.
 */
import { Component, DestroyRef, effect, inject, input, output, signal, untracked } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { OverlaysService } from '@core/overlays/overlays.service';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { debounceTime, tap } from 'rxjs';
import { TaxAndSuperSyncService } from '../tax-and-super-sync.service';
import type { Wallet, WalletStatusEnum } from '../wallet';

const quietMs = 1000;

/** Pauses and resumes all wallets at once. What counts is what the back end has confirmed. */
@Component({
  selector: 'app-tax-and-super-sync-wallet-pause-deductions',
  imports: [IonToggle, ReactiveFormsModule],
  templateUrl: './wallet-pause-deductions.component.html',
  styleUrl: './wallet-pause-deductions.component.scss',
})
export class TaxAndSuperSyncWalletPauseDeductionsComponent {
  private readonly destroyRef = inject(DestroyRef);
  private readonly overlays = inject(OverlaysService);
  private readonly taxAndSuperSyncService = inject(TaxAndSuperSyncService);

  readonly wallets = input.required<Wallet[]>();
  readonly onWalletStatusChangeEvent = output<void>();

  /** As the back end has confirmed it. */
  protected readonly status = signal<WalletStatusEnum>('active');
  protected readonly walletStatus = new FormControl(false, { nonNullable: true });
  /** A position of the switch that is still to be sent. */
  private isWaiting = false;
  /**
   * A count and not a flag, because a second move can be sent before the first is answered.
   */
  private requestsUnderWay = 0;

  constructor() {
    effect(() => {
      const [first] = this.wallets();
      // Untracked, since showConfirmed reads the status: as a dependency, each confirmed status
      // would run the effect again and put back the status of the old list.
      untracked(() => {
        if (this.isWaiting || this.requestsUnderWay) return;
        this.status.set(first!.status);
        this.showConfirmed();
      });
    });
    const changes = this.walletStatus.valueChanges
      .pipe(
        tap(() => (this.isWaiting = true)),
        debounceTime(quietMs),
      )
      .subscribe(() => this.send());
    this.destroyRef.onDestroy(() => {
      changes.unsubscribe();
      // Who leaves at once means it, too.
      const isChanged = this.walletStatus.value !== (this.status() === 'paused');
      // With 'active' confirmed, a quick on and off ends where it began and needs no request.
      // While a request to pause is under way, the same off has to be sent to undo it.
      if (this.isWaiting && (isChanged || this.requestsUnderWay)) this.send();
    });
  }

  private send(): void {
    this.isWaiting = false;
    this.requestsUnderWay++;
    const ids = this.wallets().map(({ id }) => id);
    const status = this.walletStatus.value ? 'paused' : 'active';
    void this.change(ids, status);
  }

  private async change(ids: string[], status: WalletStatusEnum): Promise<void> {
    let failure: unknown;
    try {
      await this.taxAndSuperSyncService.updateWalletsStatus(ids, status);
      this.status.set(status);
    } catch (reason) {
      failure = reason;
    }
    // Counted down after a failure as well, or the switch would ignore later lists.
    this.requestsUnderWay--;
    if (!this.isWaiting && !this.requestsUnderWay) this.showConfirmed();
    if (failure) await this.overlays.tellFailure(failure);
    // Also after a failure the back end may have changed it: the list tells.
    if (!this.destroyRef.destroyed) this.onWalletStatusChangeEvent.emit();
  }

  private showConfirmed(): void {
    // With an event this would pass for a move by the worker and be sent.
    this.walletStatus.setValue(this.status() === 'paused', { emitEvent: false });
  }
}
