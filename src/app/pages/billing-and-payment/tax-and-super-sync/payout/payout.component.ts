/*
 * Lets a worker ask for the balance of one wallet once the terms are accepted. The bank account is
 * loaded on opening, while a press on the button checks the form and sends the request under a key
 * of its own for each wallet. Success sets a signal, which is also what the dialog closes with; a
 * failure is told and leaves the dialog open for another try.
 */
import { Component, inject, input, signal } from '@angular/core';
import { FormControl, FormGroup, Validators } from '@angular/forms';
import { refusalWords } from '@core/api';
import { SendOnce } from '@core/api/send-once.service';
import { ShownRecord } from '@core/lists/shown-record';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { notice } from '@core/overlays/plain-alerts';
import { UtilityService } from '@core/overlays/utility.service';
import { SingleFlight } from '@core/util/single-flight';
import { environment } from '@env';
import { ButtonComponent } from '@shared/button/button.component';
import { DateTextPipe } from '@shared/date-text/date-text.pipe';
import { HeadingComponent } from '@shared/heading/heading.component';
import { ConfirmationBoxComponent } from '../dialogs/confirmation-box.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { CentsPipe } from '@shared/money/cents.pipe';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { TaxAndSuperSyncService } from '../tax-and-super-sync.service';
import type { Wallet } from '../wallet';

/** Asks for the balance of a paused wallet back. Closes with true once it was asked for. */
@Component({
  selector: 'app-tax-and-super-sync-payout',
  imports: [
    ButtonComponent,
    CentsPipe,
    ConfirmationBoxComponent,
    DateTextPipe,
    DialogFrameComponent,
    HeadingComponent,
    NotLoadedComponent,
  ],
  templateUrl: './payout.component.html',
  styleUrl: './payout.component.scss',
})
export class TaxAndSuperSyncPayoutComponent {
  private readonly overlays = inject(OverlaysService);
  private readonly taxAndSuperSyncService = inject(TaxAndSuperSyncService);
  private readonly utility = inject(UtilityService);
  private readonly sendOnce = inject(SendOnce);
  private readonly sending = new SingleFlight();
  private readonly closeModal = injectCloseOwnModal<boolean>();
  /** The balance is another one once it was asked back, whichever way leads out. */
  protected readonly leave = () => this.closeModal(this.isPayoutRequestSuccess());

  readonly wallet = input.required<Wallet>();

  /**
   * Validators.required would let false pass, as it is not an empty value; requiredTrue holds out
   * for the tick.
   */
  protected readonly walletPayOutForm = new FormGroup({
    termsAndConditions: new FormControl(false, { nonNullable: true, validators: Validators.requiredTrue }),
  });
  protected readonly account = new ShownRecord(() => this.taxAndSuperSyncService.getUserBankAccuontDetail());
  protected readonly isPayoutRequestSuccess = signal(false);
  protected readonly todayDate = new Date();

  constructor() {
    // Needs no input, so it can start here, where the required wallet cannot be read yet.
    void this.account.refresh();
  }

  /** Two presses would ask for the money twice. */
  protected walletPayout(): Promise<void> {
    return this.sending.run(async () => {
      this.walletPayOutForm.markAllAsTouched();
      if (this.walletPayOutForm.invalid) {
        await this.overlays.alert(notice('We found an error', 'Please accept the terms and conditions.'));
        return;
      }
      try {
        // Only an answer with an id is a success; null, or an id of null, leaves the page as it
        // is. Where the wallets had to be asked, the wallet found is the answer, and its own id
        // counts.
        if ((await this.overlays.busy('', () => this.request()))?.id) this.isPayoutRequestSuccess.set(true);
      } catch (failure) {
        await this.overlays.tellFailure(failure, refusalWords(failure));
      }
    });
  }

  /** Once a request has arrived, the balance is gone. */
  private request() {
    // Read once, so that the key, the request and the later check are about the same wallet.
    const { id } = this.wallet();
    const { taxAndSuperSyncService: service } = this;
    // The last function tells whether a request has arrived whose answer was lost. A wallet still
    // at 5515 gives undefined, one at 0 is returned.
    return this.sendOnce.run<{ id: string | null } | null>(
      `payout ${id}`,
      () => service.createWalletPayoutRequest(id),
      async () => (await service.getWallets()).find(wallet => wallet.id === id && !wallet.effectiveBalance),
    );
  }

  protected async navigateToProfile(): Promise<void> {
    await this.utility.openExternalLink(`${environment.webAppUrl}/profile-building/bank-account`);
    // Leaves with false unless a payout was asked for before.
    await this.leave();
  }
}
