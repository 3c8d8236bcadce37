import { Component, inject, input, type OnInit, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { AccountService } from '@core/account/account.service';
import { AppConfig } from '@core/config/app-config';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { OverlaysService } from '@core/overlays/overlays.service';
import { SingleFlight } from '@core/util/single-flight';
import { ButtonComponent } from '@shared/button/button.component';
import { CollapsibleComponent } from '@shared/collapsible/collapsible.component';
import { OpenLinkButtonDirective } from '@shared/open-link/open-link-button.directive';
import { ConfirmationBoxComponent } from '../dialogs/confirmation-box.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { TaxAndSuperSyncService } from '../tax-and-super-sync.service';
import type { Wallet } from '../wallet';
import { WalletDialogs } from '../wallet-dialogs.service';
import { contributionError, contributionRateControl } from './contribution-rate';
import { WalletContributionFormComponent } from './wallet-contribution-form.component';

/** A wallet that is still to be created. */
export type NewWallet = Pick<Wallet, 'kind' | 'contributionRate'> & Partial<Wallet>;

type SavedWallet = Pick<Wallet, 'id' | 'kind' | 'contributionRate'>;

const descriptions = {
  super:
    'Select the contribution rate from each payment to be paid out to your super fund. You can change this rate at any time.',
  tax: 'Select the contribution rate from each payment to be paid out to the ATO. You can change  this rate at any time.',
};

/** Creates a wallet with its rate, or changes the rate. Closes with the wallet as the back end has it. */
@Component({
  selector: 'app-wallet-contribution',
  imports: [
    ButtonComponent,
    CollapsibleComponent,
    ConfirmationBoxComponent,
    DialogFrameComponent,
    OpenLinkButtonDirective,
    ReactiveFormsModule,
    WalletContributionFormComponent,
  ],
  templateUrl: './wallet-contribution.component.html',
})
export class WalletContributionComponent implements OnInit {
  private readonly accountService = inject(AccountService);
  private readonly dialogs = inject(WalletDialogs);
  private readonly overlays = inject(OverlaysService);
  private readonly taxAndSuperSyncService = inject(TaxAndSuperSyncService);
  private readonly saving = new SingleFlight();
  readonly closeModal = injectCloseOwnModal<SavedWallet>();

  readonly action = input.required<'create' | 'edit'>();
  readonly wallet = input.required<NewWallet>();

  protected readonly user = signal(this.accountService.user);
  protected readonly updateLink = { ctaType: 'external', ctaLink: AppConfig.taxAndSuperSync.payoutDetailsRequest };
  protected form!: FormGroup<{
    contributionRate: FormControl<number | null>;
    termsAndConditions?: FormControl<boolean>;
  }>;
  protected contributionFormLabel = '';
  protected contributionFormDescription = '';

  ngOnInit(): void {
    const { kind, contributionRate } = this.wallet();
    this.contributionFormLabel = `${this.action() === 'create' ? 'Set' : 'Edit'} contribution rate for ${kind}`;
    this.contributionFormDescription = descriptions[kind];
    this.form = new FormGroup({
      contributionRate: contributionRateControl(contributionRate),
      ...(!this.hasAcceptedTerms() && {
        termsAndConditions: new FormControl(false, { nonNullable: true, validators: Validators.requiredTrue }),
      }),
    });
  }

  protected hasAcceptedTerms(): boolean {
    return !!this.user()?.acceptedTaxAndSuperSyncTermsAndConditions;
  }

  protected createWallet(): Promise<void> {
    const { kind } = this.wallet();
    return this.save(contributionRate => this.taxAndSuperSyncService.findOrCreateWallet({ contributionRate, kind }));
  }

  protected updateWalletContribution(): Promise<void> {
    const { id } = this.wallet();
    return this.save(contributionRate => this.taxAndSuperSyncService.updateWallet({ id, contributionRate }));
  }

  protected openTermsAndConditionModal(): void {
    void this.dialogs.showTerms();
  }

  private save(send: (contributionRate: number) => Promise<SavedWallet | null>): Promise<void> {
    return this.saving.run(async () => {
      this.form.markAllAsTouched();
      this.form.updateValueAndValidity();
      if (this.form.invalid) return this.displayErrorAlert();
      try {
        const wallet = await this.overlays.busy('', async () => {
          if (this.form.value.termsAndConditions) await this.saveTermsAndConditions();
          return send(this.form.value.contributionRate!);
        });
        await this.closeModal(wallet ?? undefined);
      } catch (failure) {
        await this.overlays.tellFailure(failure);
      }
    });
  }

  private async saveTermsAndConditions(): Promise<void> {
    this.user.set(await this.taxAndSuperSyncService.acceptTaxAndSuperSyncTermsAndConditions());
  }

  private async displayErrorAlert(): Promise<void> {
    await this.overlays.alert(contributionError('Super contribution', !this.hasAcceptedTerms()));
  }
}
