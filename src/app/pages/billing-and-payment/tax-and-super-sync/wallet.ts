import type {
  BankAccountQuery,
  GetWalletQuery,
  GetWalletsQuery,
  ManagePlanMutation,
  PayoutAccountRecordFragment,
} from './tax-and-super-sync.generated';

export const WalletKind = { SUPER: 'super', TAX: 'tax' } as const;
export type WalletKind = (typeof WalletKind)[keyof typeof WalletKind];

export const WalletStatusEnum = { ACTIVE: 'active', INACTIVE: 'inactive', PAUSED: 'paused' } as const;
export type WalletStatusEnum = (typeof WalletStatusEnum)[keyof typeof WalletStatusEnum];

/** Where a wallet or plan may pay out to. */
export const AccountTypeEnum = {
  SUPER_FUND: 'super_fund',
  ANOTHER_BANK_ACCOUNT: 'another_bank_account',
  DEFAULT_BANK_ACCOUNT: 'default_bank_account',
} as const;
export type AccountTypeEnum = (typeof AccountTypeEnum)[keyof typeof AccountTypeEnum];

export const WalletTransactionStatusEnum = {
  PENDING: 'pending',
  PROCESSING: 'processing',
  SUCCEEDED: 'succeeded',
  FAILED: 'failed',
} as const;
export type WalletTransactionStatusEnum =
  (typeof WalletTransactionStatusEnum)[keyof typeof WalletTransactionStatusEnum];

/** Credit comes in as a contribution, debit is paid out. */
export const WalletTransactionType = { CREDIT: 'credit', DEBIT: 'debit' } as const;
export type WalletTransactionType = (typeof WalletTransactionType)[keyof typeof WalletTransactionType];

/** What a worker sets aside for super or for tax. Amounts are in cents, the rate in percent; 0 means that none is set. */
export type Wallet = GetWalletsQuery['getWallets'][number];
export type WalletPayoutDestination = NonNullable<Wallet['walletPayoutDestination']>;
export type PayoutAccount = PayoutAccountRecordFragment;
export type WalletWithTransactions = NonNullable<GetWalletQuery['getWallet']>;
export type WalletTransaction = WalletWithTransactions['walletTransactions'][number];
export type ManagedPlan = NonNullable<NonNullable<ManagePlanMutation['managePlan']>['wallet']>;

type WorkerProfile = NonNullable<NonNullable<BankAccountQuery['user']>['profile']>;
/** Into which a worker's earnings are paid. */
export type WorkerBankAccount = NonNullable<WorkerProfile['bankAccount']>;
