/*
 * Fills the wallets of two workers by replaying their payments. Wallets and payout destinations
 * come first, then the payments go in through contribute. For the first worker collect also puts a
 * payout between them after every thirty days, and payOut gives each one a status by its age. All
 * ages are measured from world.now().
 */
import { type User, Users } from '../accounts/users.ts';
import type { World } from '../world.ts';
import { formerPayments, type Payment, Payments } from './payments.ts';
import { totalsOf, type Wallet, type Wallets } from './records.ts';

/**
 * Always thirty days, not a calendar month. It sets both the distance between payouts and the age
 * limits in payOut.
 */
const monthMs = 30 * 24 * 60 * 60 * 1000;
const dayMs = 24 * 60 * 60 * 1000;

/** One worker whose money collects, and one whose plans pay out on the day, the tax plan being paused by now. */
export function openWalletsAtStart(wallets: Wallets, world: World): void {
  const worker = (email: string) => world.get(Users).named(email);
  const saver = worker('worker@example.com');
  const paymentsOf = (user: User) => world.get(Payments).of(user);
  const superWallet = wallets.create(saver, 'super', 12);
  const taxWallet = wallets.create(saver, 'tax', 20);
  wallets.payOutTo(saver, {
    walletId: superWallet.id,
    kind: 'super',
    accountNumber: '10458837',
    bsbNumber: '062184',
    reference: '80412976',
  });
  wallets.payOutTo(saver, {
    walletId: taxWallet.id,
    kind: 'tax',
    accountNumber: '316385',
    bsbNumber: '093003',
    reference: '4411223344556',
  });
  // The destinations must be set by now, since payOut copies their reference into each entry.
  collect(wallets, paymentsOf(saver), world.now());

  const planner = worker('hannah.doyle@example.com');
  const bankAccount = {
    accountType: 'another_bank_account' as const,
    accountName: 'Hannah savings',
    accountNumber: '20458837',
    bsbNumber: '082057',
  };
  const superPlan = wallets.create(planner, 'super', 12);
  const taxPlan = wallets.create(planner, 'tax', 25);
  wallets.payOutTo(planner, { walletId: superPlan.id, kind: 'super', ...bankAccount });
  wallets.payOutTo(planner, { walletId: taxPlan.id, kind: 'tax', ...bankAccount });
  // The pause comes only after this loop, so the payments are contributed while the tax plan still
  // has the status it was created with.
  for (const payment of paymentsOf(planner)) wallets.contribute(payment);
  taxPlan.status = 'paused';
}

/** Contributions, and each month's payout. The last but one failed at first; the last is on its way. */
function collect(wallets: Wallets, payments: Payment[], now: Date): void {
  // Counts on payments of a single worker, the oldest first: the wallets are those of the first
  // payment's worker, and nextPayout only moves forward.
  const [first] = payments;
  if (!first) return;
  const mine = wallets.of(first.worker);
  let nextPayout = +first.paidAt + monthMs;
  for (const payment of payments) {
    // A loop, since a gap can span several payouts. With a first payment on 1 March and the next
    // on 5 May, payouts are made for 31 March and 30 April before that payment is added. So a
    // payout never contains money that came after it.
    while (+payment.paidAt > nextPayout) {
      for (const wallet of mine) payOut(wallets, wallet, new Date(nextPayout), now);
      nextPayout += monthMs;
    }
    wallets.contribute(payment);
  }
  // The replay ends with contribute, so the last entry is taken to be the newest contribution and
  // not a payout.
  const latest = mine.map(({ transactions }) => transactions.at(-1)!);
  for (const contribution of latest) contribution.status = 'pending';
}

function payOut(wallets: Wallets, wallet: Wallet, createdAt: Date, now: Date): void {
  const { effectiveBalance: amount } = totalsOf(wallet);
  // An empty wallet gets no entry at all, not one of zero.
  if (!amount) return;
  const payout = {
    amount,
    transactionType: 'debit' as const,
    description: wallet.kind === 'super' ? 'Monthly payout to super fund' : 'Monthly payout to tax office',
    reference: wallet.destination?.reference ?? undefined,
  };
  const age = +now - +createdAt;
  // Payouts lie thirty days apart, so one at most falls in this range for a wallet. With ages of
  // 70, 40 and 10 days, the first succeeded, the second has a failed try at 41 days before it, and
  // the third is processing.
  if (age >= monthMs && age < 2 * monthMs)
    wallets.enter(wallet, { ...payout, createdAt: new Date(+createdAt - dayMs), status: 'failed' });
  wallets.enter(wallet, { ...payout, createdAt, status: age < monthMs ? 'processing' : 'succeeded' });
}

/** A long history, to see how a phone bears it. */
export function addLongHistory(world: World, wallets: Wallets, user: User, count: number): void {
  // Only the entries go. Wallets, rates and destinations stay, and the history is built again from
  // the payments below.
  for (const wallet of wallets.of(user)) wallet.transactions = [];
  for (const payment of formerPayments(user, world.now(), count)) wallets.contribute(payment);
}
