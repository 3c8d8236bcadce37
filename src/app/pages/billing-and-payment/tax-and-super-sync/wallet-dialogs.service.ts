import { inject, Service, type Type } from '@angular/core';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import type { Dismissal } from '@core/overlays/overlays.service';
import { firstValueFrom, type Observable } from 'rxjs';
import type { NewWallet } from './contribution/wallet-contribution.component';
import type { WalletDestinationDialog } from './dialogs/wallet-destination';
import type { Wallet } from './wallet';

const cssClass = 'fullpage-modal';

/** Opens the dialogs about wallets, each when its turn comes. Gives what the dialog closed with, if it changed something. */
@Service()
export class WalletDialogs {
  private readonly modalDialogService = inject(ModalDialogService);

  async showWalletPayoutDestinationSetup(wallet: Pick<Wallet, 'id' | 'kind'>, buttonName: 'Cancel' | 'Skip for now') {
    const component: Type<WalletDestinationDialog> =
      wallet.kind === 'super'
        ? (await import('./dialogs/setup-super-wallet-dialog.component')).TaxAndSuperSyncSetupSuperWalletDialogComponent
        : (await import('./dialogs/setup-tax-wallet-dialog.component')).TaxAndSuperSyncSetupTaxWalletDialogComponent;
    const componentProps = { wallet, buttonName };
    return resultOf(this.modalDialogService.addDialogToQueue({ component, componentProps, cssClass }));
  }

  async showWalletContribution(wallet: NewWallet, action: 'create' | 'edit') {
    const { WalletContributionComponent: component } = await import('./contribution/wallet-contribution.component');
    const componentProps = { wallet, action };
    return resultOf(this.modalDialogService.addDialogToQueue({ component, componentProps, cssClass }));
  }

  async showWalletContributionEditSuccessModal(
    olderContributionRate: number,
    updatedContributionRate: number,
  ): Promise<void> {
    const { TaxAndSuperSyncEditContributionSuccessComponent: component } =
      await import('./contribution/edit-contribution-success.component');
    const componentProps = { olderContributionRate, updatedContributionRate };
    await resultOf(this.modalDialogService.addDialogToQueue({ component, componentProps, cssClass }));
  }

  async showPlan(wallet: NewWallet, action: 'setup' | 'manage') {
    const { TaxAndSuperSyncSetUpPlanDialogComponent: component } = await import('./plans/set-up-plan-dialog.component');
    const componentProps = { wallet, action };
    return resultOf(this.modalDialogService.addDialogToQueue({ component, componentProps, cssClass }));
  }

  async showPayout(wallet: Wallet) {
    const { TaxAndSuperSyncPayoutComponent: component } = await import('./payout/payout.component');
    return resultOf(this.modalDialogService.addDialogToQueue({ component, componentProps: { wallet }, cssClass }));
  }

  /** What there is to win. */
  async showAdvantages(): Promise<void> {
    const { TaxAndSuperSyncWalletAdvantageModalComponent: component } =
      await import('./help/wallet-advantage-modal.component');
    this.modalDialogService.addDialogToQueue({ component, cssClass }, 'wallet advantages');
  }

  async showHelp(): Promise<void> {
    const { TaxAndSuperSyncSummaryModalComponent: component } = await import('./help/summary-modal.component');
    this.modalDialogService.addDialogToQueue({ component });
  }

  /** At once: in the queue they would wait for the very dialog that leads to them. */
  async showTerms(): Promise<void> {
    const { TaxAndSuperSyncTermsAndConditionsModalComponent: component } =
      await import('./terms/terms-and-conditions-modal.component');
    this.modalDialogService.openDialog({ component, cssClass });
  }
}

async function resultOf<Result>(dialog: Observable<Dismissal<Result>>): Promise<Result | undefined> {
  return (await firstValueFrom(dialog, { defaultValue: undefined }))?.data;
}
