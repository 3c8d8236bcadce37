import { createHash } from 'node:crypto';
import { profileOf } from '../accounts/user-fields.ts';
import type { ClientRecord, User } from '../accounts/users.ts';
import { Conversations } from '../chat/conversations.ts';
import { written } from '../common/times.ts';
import { onboardingStatusOf } from '../client-account/onboarding-status.ts';
import { type Domain, type Resolver, signedIn } from '../domain.ts';
import { Jobs } from '../jobs/records.ts';
import { asDollars, feeOf, withClientFee, withoutWorkerFee } from '../rates/fees.ts';
import { categories } from '../rates/service-categories.ts';
import { type Agreement, neverAcceptedStatuses } from './records.ts';
import { type AgreementRate, scheduleSummary, sessionSummaries, type Terms } from './terms.ts';

/** An agreement and its amendment answer alike. */
const termsFields: Record<string, Resolver> = {
  agreementRates: ({ agreementRates, grandfatheredAt }: Terms & Pick<Agreement, 'grandfatheredAt'>) =>
    agreementRates.map(rate => ({ ...rate, grandfatheredAt })),
  expectedStartDate: ({ expectedStartDate }: Terms) => expectedStartDate && written(expectedStartDate),
  expectedEndDate: ({ expectedEndDate }: Terms) => expectedEndDate && written(expectedEndDate),
  scheduleSummary,
  sessionSummaries,
};

type Priced = AgreementRate & Pick<Agreement, 'grandfatheredAt'>;

/** What the back end works out of an agreement, for whoever asks. */
export const agreementFields: NonNullable<Domain['resolvers']> = {
  Agreement: {
    uuid: ({ id }: Agreement) => createHash('sha256').update(`agreement ${id}`).digest('hex').slice(0, 32),
    isRequested: ({ status }: Agreement) => status === 'requested',
    isAccepted: ({ status }: Agreement) => !neverAcceptedStatuses.includes(status),
    availableActions: ({ client }: Agreement) => ({ canAcceptAgreement: client.approved }),
    conversation: ({ worker, client }: Agreement, _, { world }) => world.get(Conversations).between(client, worker),
    feePercentage: (agreement: Agreement) => feeOf(agreement) / 100,
    currentUser: (_, __, caller) => signedIn(caller),
    otherUser: ({ worker, client }: Agreement, _, caller) => (signedIn(caller).id === worker.id ? client : worker),
    ndisPlan: ({ client }: Agreement) => (client.client?.ndisNumber ? { id: client.client.id } : null),
    job: ({ jobId }: Agreement, _, { world }) => (jobId ? world.get(Jobs).byId(jobId) : null),
    agreementAmendment: ({ amendment, grandfatheredAt }: Agreement) => amendment && { ...amendment, grandfatheredAt },
    ...termsFields,
  },
  AgreementAmendment: termsFields,
  AgreementRate: {
    dollars: ({ rateCents }: Priced) => asDollars(rateCents),
    grossDollars: ({ rateCents }: Priced) => asDollars(rateCents),
    clientNetDollars: (rate: Priced) => asDollars(withClientFee(rate.rateCents, feeOf(rate))),
    workerNetDollars: ({ rateCents }: Priced) => asDollars(withoutWorkerFee(rateCents)),
    budgetSupportTypes: ({ categoryIds }: Priced) => categories.filter(({ id }) => categoryIds.includes(id)),
  },
  User: {
    privatlyFunded: ({ client }: User) => client?.fundingSourceCode === 'other',
  },
  ClientProfile: {
    onboardingStatusPercentage: ({ user }: NonNullable<ReturnType<typeof profileOf>>, _, { world }) =>
      user.approved ? 100 : onboardingStatusOf(user, world).percentage,
    paymentMethodVerified: ({ user }: ClientRecord & { user: User }) => user.approved,
  },
};
