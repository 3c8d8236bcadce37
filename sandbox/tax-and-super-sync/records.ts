import type { User } from '../accounts/users.ts';
import { DisplayError, NotFound } from '../domain.ts';
import { type Timesheet, Timesheets } from '../timesheets/records.ts';
import type { World } from '../world.ts';
import { type Payment, paymentFor, Payments } from './payments.ts';
import { openWalletsAtStart } from './wallets-at-start.ts';

export type WalletKind = 'super' | 'tax';
export type WalletStatus = 'active' | 'inactive' | 'paused';

export interface PayoutAccount {
  name: string;
  number: string;
  bsbNumber: string;
  type: 'super_fund' | 'another_bank_account' | 'default_bank_account';
}

export interface Transaction {
  identifier: string;
  amount: number;
  transactionType: 'credit' | 'debit';
  status: 'pending' | 'processing' | 'succeeded' | 'failed';
  createdAt: Date;
  description: string;
  contributionRate?: number;
  supportHours?: number;
  reference?: string;
  invoiceNumber?: string;
  mechanism?: string;
  account?: PayoutAccount;
  /** Back to the worker, not to the wallet's destination. */
  isReturn?: boolean;
  paymentId?: string;
}

export interface DestinationAttributes {
  walletId: string;
  kind: WalletKind;
  accountName?: string | null;
  accountNumber?: string | null;
  bsbNumber?: string | null;
  reference?: string | null;
  accountType?: PayoutAccount['type'] | null;
}

export interface Wallet {
  id: string;
  user: User;
  kind: WalletKind;
  status: WalletStatus;
  contributionRate: number;
  /** The latest last. */
  transactions: Transaction[];
  destination?: DestinationAttributes & { id: string };
}

const invalid = (message: string, field: string) =>
  new DisplayError(message, { code: 'VALIDATION_ERROR', validation: { [field]: message } });

const sum = (transactions: Transaction[]) => transactions.reduce((total, { amount }) => total + amount, 0);

/** Hundredths of a percent are whole numbers, so that no cent is lost. */
export const shareOf = (cents: number, rate: number) => Math.round((cents * Math.round(rate * 100)) / 10_000);

/** What workers set aside of their payments. */
export class Wallets {
  readonly all: Wallet[] = [];
  private readonly world: World;
  private lastId = 500;
  private lastIdentifier = 200_000;

  constructor(world: World) {
    this.world = world;
    openWalletsAtStart(this, world);
  }

  of({ id }: User): Wallet[] {
    return this.all.filter(({ user }) => user.id === id);
  }

  named(user: User, id: string): Wallet {
    const wallet = this.of(user).find(wallet => wallet.id === id);
    if (!wallet) throw new NotFound('wallet');
    return wallet;
  }

  create(user: User, kind: WalletKind, contributionRate: number): Wallet {
    if (!user.worker?.eligibleForTaxAndSuperSync) throw new DisplayError('Tax & super sync is not available to you');
    if (this.of(user).some(wallet => wallet.kind === kind)) throw new DisplayError(`You already have a ${kind} wallet`);
    checkRate(contributionRate);
    const wallet: Wallet = {
      id: String(++this.lastId),
      user,
      kind,
      status: 'active',
      contributionRate,
      transactions: [],
    };
    this.all.push(wallet);
    return wallet;
  }

  changeRate(wallet: Wallet, contributionRate: number): Wallet {
    checkRate(contributionRate);
    return Object.assign(wallet, { contributionRate });
  }

  payOutTo(user: User, attributes: DestinationAttributes): NonNullable<Wallet['destination']> {
    const wallet = this.named(user, attributes.walletId);
    const { accountType, accountNumber, bsbNumber } = attributes;
    // Who comes from the wallets keeps a destination that plans don't offer: it is sent back without its numbers.
    if (accountType === 'super_fund' && this.accountOf(wallet)?.type === accountType) return wallet.destination!;
    if (accountType === 'default_bank_account') {
      if (!this.bankAccountOf(user)) throw new DisplayError('Add your bank account details first');
    } else {
      if (!/^\d{6}$/.test(bsbNumber ?? '')) throw invalid('BSB must have six digits', 'bsbNumber');
      if (!/^\d+$/.test(accountNumber ?? '')) throw invalid('Account number must be a number', 'accountNumber');
    }
    return (wallet.destination = { ...attributes, id: `${wallet.id}1` });
  }

  /** As the back end resolves the wallet's destination. */
  accountOf({ destination, user }: Wallet): PayoutAccount | undefined {
    if (!destination) return undefined;
    const { accountType, accountName, accountNumber, bsbNumber, kind } = destination;
    const bankAccount = this.bankAccountOf(user);
    if (accountType === 'default_bank_account' && bankAccount) return { ...bankAccount, type: accountType };
    return {
      name: accountName || (kind === 'super' ? 'Super fund' : 'Tax office'),
      number: accountNumber ?? '',
      bsbNumber: bsbNumber ?? '',
      type: accountType ?? (kind === 'super' ? 'super_fund' : 'another_bank_account'),
    };
  }

  /** Into which earnings are paid. */
  bankAccountOf(user: User): Omit<PayoutAccount, 'type'> | undefined {
    if (!user.worker || !this.world.get(Timesheets).hasBankAccount(user)) return undefined;
    return { name: `${user.firstName} ${user.lastName}`, number: `10${user.id.padStart(6, '0')}`, bsbNumber: '062184' };
  }

  /** Pays approved hours. Hours that were changed and approved anew are paid by their new amount. */
  pay(timesheet: Timesheet): void {
    const payments = this.world.get(Payments);
    this.takeBack(timesheet);
    const payment = paymentFor(timesheet, this.world.now(), this.world);
    payments.all.push(payment);
    this.contribute(payment);
  }

  takeBack({ id }: Timesheet): void {
    const { all } = this.world.get(Payments);
    const index = all.findIndex(payment => payment.id === id);
    if (index < 0) return;
    const [{ worker }] = all.splice(index, 1) as [Payment];
    for (const wallet of this.of(worker)) {
      wallet.transactions = wallet.transactions.filter(({ paymentId }) => paymentId !== id);
    }
  }

  /** Each active wallet gets its share. A plan pays it out at once. */
  contribute({ id, worker, paidAt, hours, cents, clientName }: Payment): void {
    const isPlan = !!worker.worker?.eligibleForTaxAndSuperSyncSameDayPayout;
    for (const wallet of this.of(worker)) {
      if (wallet.status !== 'active' || !wallet.contributionRate) continue;
      const amount = shareOf(cents, wallet.contributionRate);
      const description = `Support for ${clientName}, ${hours} ${hours === 1 ? 'hour' : 'hours'}`;
      const share = { amount, description, createdAt: paidAt, paymentId: id, supportHours: hours };
      this.enter(wallet, { ...share, transactionType: 'credit', contributionRate: wallet.contributionRate });
      if (!isPlan || !wallet.destination) continue;
      const { reference } = wallet.destination;
      this.enter(wallet, {
        ...share,
        transactionType: 'debit',
        mechanism: 'same_day',
        reference: reference ?? undefined,
      });
    }
  }

  enter(
    wallet: Wallet,
    transaction: Omit<Transaction, 'identifier' | 'status'> & { status?: Transaction['status'] },
  ): Transaction {
    const entry: Transaction = {
      identifier: `WT-${(this.lastIdentifier += 7)}`,
      status: 'succeeded',
      account: this.accountOf(wallet),
      ...(transaction.paymentId && { invoiceNumber: `INV-${transaction.paymentId}` }),
      ...transaction,
    };
    wallet.transactions.push(entry);
    return entry;
  }

  returnBalance(wallet: Wallet): Transaction {
    if (!this.bankAccountOf(wallet.user)) {
      const message = 'Add your bank account details first';
      throw new DisplayError(message, { code: 'VALIDATION_ERROR', validation: { bankAccount: message } });
    }
    const { effectiveBalance: amount } = totalsOf(wallet);
    if (!amount) throw new DisplayError('There is nothing to return');
    return this.enter(wallet, {
      amount,
      transactionType: 'debit',
      status: 'pending',
      createdAt: this.world.now(),
      description: 'Balance returned to your bank account',
      isReturn: true,
    });
  }
}

function checkRate(rate: number): void {
  if (!(rate >= 1 && rate <= 50)) throw invalid('Contribution rate must be between 1 and 50', 'contributionRate');
}

export function totalsOf({ transactions }: Wallet) {
  const standing = transactions.filter(({ status }) => status !== 'failed');
  const credits = sum(standing.filter(({ transactionType }) => transactionType === 'credit'));
  const debits = standing.filter(({ transactionType }) => transactionType === 'debit');
  const isReturned = debits.filter(({ isReturn }) => isReturn);
  return {
    totalContributions: credits,
    totalContributionReturns: sum(isReturned),
    totalPaidOutSinceOptingIn: sum(debits) - sum(isReturned),
    balance: credits - sum(debits.filter(({ status }) => status === 'succeeded')),
    effectiveBalance: credits - sum(debits),
  };
}
