import { inject, Service } from '@angular/core';
import type { FormGroup, ValidatorFn } from '@angular/forms';
import { AccountService, type AccountUser } from '@core/account/account.service';
import { ApiService } from '@core/api';
import {
  AnalyticsService,
  AnalyticsServicesNameEnum,
  type EventProperties,
} from '@core/services/analytics/analytics.service';
import { Turns } from '@core/util/turns';
import {
  acceptCancelTaxAndSuperSyncTermsDocument,
  bankAccountDocument,
  createWalletDocument,
  createWalletPayoutDestinationDocument,
  createWalletPayoutRequestDocument,
  createWalletRequestDocument,
  getWalletDocument,
  getWalletsDocument,
  type ManagePlanAttributes,
  managePlanDocument,
  paymentDocument,
  updateWalletDocument,
  updateWalletsStatusDocument,
  type WalletAttributes,
  type WalletPayoutDestinationAttributes,
} from './tax-and-super-sync.generated';
import type { ManagedPlan, Wallet, WalletStatusEnum, WalletWithTransactions, WorkerBankAccount } from './wallet';

/** What workers set aside of each payment for tax and super. Everything is asked anew; the screens show the failures. */
@Service()
export class TaxAndSuperSyncService {
  private readonly accountService = inject(AccountService);
  private readonly analyticsService = inject(AnalyticsService);
  private readonly api = inject(ApiService);
  /** Two at once could reach the back end in the wrong order. */
  private readonly statusChanges = new Turns();
  /** The newest that is on its way. */
  private statusChange?: { status?: WalletStatusEnum };

  /** A pause that was on its way when they were asked for counts, unless it fails. It is one for all of them. */
  async getWallets(): Promise<Wallet[]> {
    const before = this.statusChange;
    const { getWallets: wallets } = await this.api.gqlQuery(getWalletsDocument, {});
    const { status } = this.statusChange ?? before ?? {};
    return status ? wallets.map(wallet => ({ ...wallet, status })) : wallets;
  }

  async updateWalletsStatus(ids: string[], status: WalletStatusEnum) {
    const input = { walletsStatusAttributes: { ids, status } };
    const change: typeof this.statusChange = (this.statusChange = { status });
    try {
      const answer = await this.statusChanges.take(() => this.api.gqlMutation(updateWalletsStatusDocument, { input }));
      return answer.updateWalletsStatus!.wallets;
    } catch (failure) {
      delete change.status;
      throw failure;
    } finally {
      if (this.statusChange === change) this.statusChange = undefined;
    }
  }

  /** An earlier try may have made one whose answer was lost on its way, and each takes its share of every payment. */
  async findOrCreateWallet({ contributionRate, kind }: Pick<Wallet, 'contributionRate' | 'kind'>) {
    const standing = (await this.getWallets()).find(wallet => wallet.kind === kind);
    if (!standing) return this.createWallet({ contributionRate, kind });
    return standing.contributionRate === contributionRate
      ? standing
      : this.updateWallet({ id: standing.id, contributionRate });
  }

  async createWallet(walletAttributes: WalletAttributes) {
    return (await this.api.gqlMutation(createWalletDocument, { walletAttributes })).createWallet!.wallet;
  }

  async updateWallet(walletAttributes: WalletAttributes) {
    return (await this.api.gqlMutation(updateWalletDocument, { walletAttributes })).updateWallet!.wallet;
  }

  async createWalletRequest(walletRequestAttributes: Record<string, unknown>) {
    const variables = { CreateWalletRequestInput: { walletRequestAttributes } };
    return (await this.api.gqlMutation(createWalletRequestDocument, variables)).createWalletRequest!.walletRequest;
  }

  async getWalletTransaction(id: string): Promise<WalletWithTransactions | null> {
    return (await this.api.gqlQuery(getWalletDocument, { id })).getWallet;
  }

  /** Null while the worker has named none. */
  async getUserBankAccuontDetail(): Promise<WorkerBankAccount | null> {
    const { profile } = (await this.api.gqlQuery(bankAccountDocument, {})).user!;
    return profile!.bankAccount ?? null;
  }

  /** Asks for the balance back. */
  async createWalletPayoutRequest(walletId: string) {
    const variables = { CreateWalletPayoutRequestInput: { walletPayoutRequestAttributes: { walletId } } };
    const answer = await this.api.gqlMutation(createWalletPayoutRequestDocument, variables);
    return answer.createWalletPayoutRequest!.walletPayoutResponse;
  }

  async createWalletPayoutDestination(walletPayoutDestinationAttributes: WalletPayoutDestinationAttributes) {
    const variables = { CreateWalletPayoutDestinationInput: { walletPayoutDestinationAttributes } };
    const answer = await this.api.gqlMutation(createWalletPayoutDestinationDocument, variables);
    return answer.createWalletPayoutDestination!.walletPayoutDestinationResponse;
  }

  /** Gives the account as it stands afterwards. */
  async acceptTaxAndSuperSyncTermsAndConditions(): Promise<AccountUser> {
    const userId = this.accountService.user!.id;
    const variables = { AcceptCancelTaxAndSuperSyncTermsInput: { userId, accepted: true } };
    await this.api.gqlMutation(acceptCancelTaxAndSuperSyncTermsDocument, variables);
    return this.accountService.account(true);
  }

  /** A plan's rate, status and destination change together. */
  async managePlan(managePlanAttributes: ManagePlanAttributes): Promise<ManagedPlan | null> {
    return (await this.api.gqlMutation(managePlanDocument, { managePlanAttributes })).managePlan!.wallet;
  }

  async getUserTotalEarnings() {
    return (await this.api.gqlQuery(paymentDocument, {})).user;
  }

  /** Of the account that is here already; rejects while there is none. */
  async isUserEligibleForTaxAndSuperSync(): Promise<boolean> {
    const { user } = this.accountService;
    if (!user) throw new Error('The account is not loaded');
    return this.isEligibleForTaxAndSuperSync(user);
  }

  isEligibleForTaxAndSuperSync({ accountType, approved, profile }: AccountUser): boolean {
    return accountType === 'Carer' && !!approved && !!profile?.eligibleForTaxAndSuperSync;
  }

  triggerSegment(event: string, properties: EventProperties = {}): void {
    const all = { ...properties, setup_flow_version: 1 };
    this.analyticsService.track(event, all, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
  }

  addValidatorsToForm(form: FormGroup, names: string[], validators: Record<string, ValidatorFn | ValidatorFn[]>): void {
    for (const name of names) {
      form.get(name)?.setValidators(validators[name] ?? null);
      form.get(name)?.updateValueAndValidity();
    }
  }

  removeValidatorsFromForm(form: FormGroup, names: string[]): void {
    this.addValidatorsToForm(form, names, {});
  }
}
