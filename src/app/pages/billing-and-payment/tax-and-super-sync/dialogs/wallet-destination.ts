import { Directive, inject, input } from '@angular/core';
import { FormControl, type FormGroup, Validators } from '@angular/forms';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { notice } from '@core/overlays/plain-alerts';
import { SingleFlight } from '@core/util/single-flight';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { TaxAndSuperSyncService } from '../tax-and-super-sync.service';
import type { Wallet } from '../wallet';

export const digitsControl = (pattern = /^\d+$/) =>
  new FormControl('', { nonNullable: true, validators: [Validators.required, Validators.pattern(pattern)] });

export const acceptanceControl = () =>
  new FormControl(false, { nonNullable: true, validators: Validators.requiredTrue });

/** Asks where a wallet pays out to. Closes with the destination that the back end has taken. */
@Directive()
export abstract class WalletDestinationDialog {
  protected readonly overlays = inject(OverlaysService);
  private readonly taxAndSuperSyncService = inject(TaxAndSuperSyncService);
  private readonly showFirstError = injectShowFirstError();
  private readonly saving = new SingleFlight();
  protected readonly closeModal = injectCloseOwnModal();

  readonly wallet = input.required<Pick<Wallet, 'id' | 'kind'>>();
  readonly buttonName = input('Cancel');

  protected abstract readonly form: FormGroup;
  protected abstract destination(): { accountNumber: string; bsbNumber: string; reference: string };

  protected submit(): Promise<void> {
    return this.saving.run(async () => {
      if (this.form.invalid) {
        this.form.markAllAsTouched();
        const message = 'Check the info you provided and try again.';
        const alert = await this.overlays.alert({ ...notice('We found an error', message), mood: 'error' });
        await alert.closed;
        return this.showFirstError();
      }
      try {
        const { id: walletId, kind } = this.wallet();
        const attributes = { ...this.destination(), walletId, kind };
        const saved = await this.overlays.busy('', () =>
          this.taxAndSuperSyncService.createWalletPayoutDestination(attributes),
        );
        await this.closeModal(saved);
      } catch (failure) {
        await this.overlays.tellFailure(failure, undefined, this.form);
      }
    });
  }
}
