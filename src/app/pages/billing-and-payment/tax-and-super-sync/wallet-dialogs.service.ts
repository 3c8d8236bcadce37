import { inject, Service, type Type } from '@angular/core';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import type { Dismissal } from '@core/overlays/overlays.service';
import { firstValueFrom } from 'rxjs';
import type { NewWallet } from './contribution/wallet-contribution.component';
import type { Wallet } from './wallet';

/** Opens the dialogs about wallets, each when its turn comes. Gives what the dialog closed with, if it changed something. */
@Service()
export class WalletDialogs {
  private readonly modalDialogService = inject(ModalDialogService);

  async showWalletPayoutDestinationSetup(
    wallet: Pick<Wallet, 'id' | 'kind'>,
    buttonName: 'Cancel' | 'Skip for now',
  ): Promise<unknown> {
    const component =
      wallet.kind === 'super'
        ? (await import('./dialogs/setup-super-wallet-dialog.component')).TaxAndSuperSyncSetupSuperWalletDialogComponent
        : (await import('./dialogs/setup-tax-wallet-dialog.component')).TaxAndSuperSyncSetupTaxWalletDialogComponent;
    return this.show(component, { wallet, buttonName });
  }

  async showWalletContribution(wallet: NewWallet, action: 'create' | 'edit'): Promise<Wallet | undefined> {
    const { WalletContributionComponent } = await import('./contribution/wallet-contribution.component');
    return this.show(WalletContributionComponent, { wallet, action });
  }

  async showWalletContributionEditSuccessModal(
    olderContributionRate: number,
    updatedContributionRate: number,
  ): Promise<void> {
    const { TaxAndSuperSyncEditContributionSuccessComponent } =
      await import('./contribution/edit-contribution-success.component');
    await this.show(TaxAndSuperSyncEditContributionSuccessComponent, {
      olderContributionRate,
      updatedContributionRate,
    });
  }

  async showPlan(wallet: NewWallet, action: 'setup' | 'manage'): Promise<unknown> {
    const { TaxAndSuperSyncSetUpPlanDialogComponent } = await import('./plans/set-up-plan-dialog.component');
    return this.show(TaxAndSuperSyncSetUpPlanDialogComponent, { wallet, action });
  }

  async showPayout(wallet: Wallet): Promise<unknown> {
    const { TaxAndSuperSyncPayoutComponent } = await import('./payout/payout.component');
    return this.show(TaxAndSuperSyncPayoutComponent, { wallet });
  }

  private async show<Result>(component: Type<unknown>, componentProps: object): Promise<Result | undefined> {
    const dialog = this.modalDialogService.addDialogToQueue<Result>({
      component,
      componentProps: { ...componentProps },
      cssClass: 'fullpage-modal',
    });
    const { data } = await firstValueFrom(dialog, { defaultValue: {} as Dismissal<Result> });
    return (data || undefined) as Result | undefined;
  }
}
