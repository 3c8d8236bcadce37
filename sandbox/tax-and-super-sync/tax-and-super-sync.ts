/*
 * Answers queries and mutations about wallets, and adds earnings and bank details to users and
 * worker profiles. Queries and mutations take the user from signedIn and pass that user to
 * Wallets, which finds or creates the records. The sums of a wallet are worked out by totalsOf
 * when a field is read. Where a mutation returns a wallet, the field resolvers run on it
 * afterwards and show the state after the change.
 */
import { type User, Users } from '../accounts/users.ts';
import { written } from '../common/times.ts';
import { type Domain, Refusal, signedIn } from '../domain.ts';
import { Payments } from './payments.ts';
import { totalsOf, type Transaction, type Wallet, Wallets } from './records.ts';

export const domain: Domain = {
  resolvers: {
    Query: {
      getWallets: (_, __, caller) => caller.world.get(Wallets).of(signedIn(caller)),
      getWallet: (_, { id }, caller) => caller.world.get(Wallets).named(signedIn(caller), id),
    },
    Mutation: {
      createWallet: (_, { input: { walletAttributes } }, caller) => {
        const { kind, contributionRate } = walletAttributes;
        return { wallet: caller.world.get(Wallets).create(signedIn(caller), kind, contributionRate) };
      },
      updateWallet: (_, { input: { walletAttributes } }, caller) => {
        const wallets = caller.world.get(Wallets);
        const wallet = wallets.named(signedIn(caller), walletAttributes.id);
        return { wallet: wallets.changeRate(wallet, walletAttributes.contributionRate) };
      },
      updateWalletsStatus: (_, { input: { walletsStatusAttributes } }, caller) => {
        const { ids, status } = walletsStatusAttributes as { ids: string[]; status: Wallet['status'] };
        // All ids are looked up before the first status is written, so a lookup that throws leaves
        // every wallet as it was.
        const wallets = ids.map(id => caller.world.get(Wallets).named(signedIn(caller), id));
        return { wallets: wallets.map(wallet => Object.assign(wallet, { status })) };
      },
      // Stores nothing itself. The id follows from the user alone: user 42 gets 42-1, however
      // often this is called.
      createWalletRequest: (_, __, caller) => ({ walletRequest: { id: `${signedIn(caller).id}-1` } }),
      createWalletPayoutRequest: (_, { input: { walletPayoutRequestAttributes } }, caller) => {
        const wallets = caller.world.get(Wallets);
        const wallet = wallets.named(signedIn(caller), walletPayoutRequestAttributes.walletId);
        return { walletPayoutResponse: { id: wallets.returnBalance(wallet).identifier } };
      },
      createWalletPayoutDestination: (_, { input: { walletPayoutDestinationAttributes } }, caller) => ({
        walletPayoutDestinationResponse: caller.world
          .get(Wallets)
          .payOutTo(signedIn(caller), walletPayoutDestinationAttributes),
      }),
      managePlan: (_, { input: { managePlanAttributes } }, caller) => {
        const { contributionRate, status, walletPayoutDestination } = managePlanAttributes;
        const user = signedIn(caller);
        const wallets = caller.world.get(Wallets);
        // The wallet id is read from the payout destination, and that same wallet gets the new
        // rate and, at the end, the new status.
        const wallet = wallets.changeRate(wallets.named(user, walletPayoutDestination.walletId), contributionRate);
        wallets.payOutTo(user, walletPayoutDestination);
        return { wallet: Object.assign(wallet, { status }) };
      },
      acceptCancelTaxAndSuperSyncTerms: (_, { input: { userId, accepted } }, caller) => {
        const user = signedIn(caller);
        // The input names a user, but the change goes to the signed-in one, so the two must match
        // before anything is written.
        if (user.id !== userId) throw new Refusal('Only for yourself', { code: 'FORBIDDEN' });
        const changes = { acceptedTaxAndSuperSyncTermsAndConditions: accepted };
        return { user: caller.world.get(Users).update(user, changes) };
      },
    },
    User: {
      // In cents: payments of 12000 and 8050 give 20050. A worker without payments has 0, a user
      // who is no worker has null.
      totalEarnings: (user: User, _, { world }) =>
        user.worker
          ? world
              .get(Payments)
              .of(user)
              .reduce((total, { cents }) => total + cents, 0)
          : null,
    },
    WorkerProfile: {
      bankAccount: ({ user }: { user: User }, _, { world }) => {
        const account = world.get(Wallets).bankAccountOf(user);
        // Without an account the missing value itself is passed on, not an object with empty
        // fields.
        return (
          account && {
            bankAccountDetailsAccountName: account.name,
            bankAccountDetailsAccountNumber: account.number,
            bankAccountDetailsBsb: account.bsbNumber,
          }
        );
      },
    },
    Wallet: {
      ...totals(
        'balance',
        'effectiveBalance',
        'totalPaidOutSinceOptingIn',
        'totalContributions',
        'totalContributionReturns',
      ),
      userId: ({ user }: Wallet) => user.id,
      // The spread makes a copy, so the account is added to the answer and not to the stored
      // destination.
      walletPayoutDestination: (wallet: Wallet, _, { world }) =>
        wallet.destination && { ...wallet.destination, account: world.get(Wallets).accountOf(wallet) },
    },
    WalletWithTransactions: {
      ...totals('balance', 'totalPaidOutSinceOptingIn'),
      totalEarnedSinceOptingIn: (wallet: Wallet) => totalsOf(wallet).totalContributions,
      // The latest first. toReversed copies, so the stored list keeps its order, in which the
      // newest entry is the last.
      walletTransactions: ({ transactions }: Wallet) => transactions.toReversed(),
    },
    WalletTransaction: { createdAt: ({ createdAt }: Transaction) => written(createdAt) },
  },
};

/**
 * Makes one resolver for each name: totals('balance') gives a balance that reads
 * totalsOf(wallet).balance. The names are checked against what totalsOf returns, so a misspelt one
 * doesn't compile. Each field works out the totals anew.
 */
function totals(...names: (keyof ReturnType<typeof totalsOf>)[]) {
  return Object.fromEntries(names.map(name => [name, (wallet: Wallet) => totalsOf(wallet)[name]]));
}
