import { Component, inject, input, type OnInit, signal } from '@angular/core';
import { FormControl, FormGroup, Validators } from '@angular/forms';
import { graphQlErrorsOf, refusalWords } from '@core/api';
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
import { TaxAndSuperSyncService } from '../tax-and-super-sync.service';
import type { Wallet } from '../wallet';

/** Asks for the balance of a paused wallet back. Closes with true once it was asked for. */
@Component({
  selector: 'app-tax-and-super-sync-payout',
  imports: [ButtonComponent, CentsPipe, ConfirmationBoxComponent, DateTextPipe, DialogFrameComponent, HeadingComponent],
  templateUrl: './payout.component.html',
  styleUrl: './payout.component.scss',
})
export class TaxAndSuperSyncPayoutComponent implements OnInit {
  private readonly overlays = inject(OverlaysService);
  private readonly taxAndSuperSyncService = inject(TaxAndSuperSyncService);
  private readonly utility = inject(UtilityService);
  private readonly sending = new SingleFlight();
  private readonly closeModal = injectCloseOwnModal<boolean>();
  /** The balance is another one once it was asked back, whichever way leads out. */
  protected readonly leave = () => this.closeModal(this.isPayoutRequestSuccess());

  readonly wallet = input.required<Wallet>();

  protected readonly walletPayOutForm = new FormGroup({
    termsAndConditions: new FormControl(false, { nonNullable: true, validators: Validators.requiredTrue }),
  });
  protected readonly bankAccountDetail = signal<{ accountNumber?: string | null; bsbNumber?: string | null }>({});
  protected readonly isPayoutRequestSuccess = signal(false);
  protected readonly todayDate = new Date();
  /** A request whose answer was lost may have arrived: then the balance is gone, and nothing is left to ask for. */
  private isUnanswered = false;

  ngOnInit(): void {
    void this.getUserBankAccountDetails();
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
        if (await this.overlays.busy('', () => this.request())) this.isPayoutRequestSuccess.set(true);
      } catch (failure) {
        this.isUnanswered ||= !graphQlErrorsOf(failure).length;
        await this.overlays.tellFailure(failure, refusalWords(failure));
      }
    });
  }

  private async request(): Promise<boolean> {
    const { id } = this.wallet();
    if (this.isUnanswered) {
      const standing = (await this.taxAndSuperSyncService.getWallets()).find(wallet => wallet.id === id);
      if (standing?.effectiveBalance === 0) return true;
    }
    return !!(await this.taxAndSuperSyncService.createWalletPayoutRequest(id))?.id;
  }

  protected async navigateToProfile(): Promise<void> {
    await this.utility.openExternalLink(`${environment.webAppUrl}/profile-building/bank-account`);
    await this.leave();
  }

  private async getUserBankAccountDetails(): Promise<void> {
    try {
      const account = await this.taxAndSuperSyncService.getUserBankAccuontDetail();
      this.bankAccountDetail.set({
        accountNumber: account?.bankAccountDetailsAccountNumber,
        bsbNumber: account?.bankAccountDetailsBsb,
      });
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }
}
