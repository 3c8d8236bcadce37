import { createHash } from 'node:crypto';
import { Conversations } from '../chat/conversations.ts';
import { pageOf } from '../common/paging.ts';
import { type Domain, NotFound, Refusal, type Resolver, signedIn } from '../domain.ts';
import { type OrganisationTerm, OrganisationTerms } from './organisation-terms.ts';
import { type Agreement, Agreements, neverAcceptedStatuses } from './records.ts';

function ownAgreements(side: 'worker' | 'client'): Resolver {
  return (_, page, caller) => {
    const me = signedIn(caller);
    const own = caller.world.get(Agreements).all.filter(agreement => agreement[side] === me);
    return pageOf(own.reverse(), page);
  };
}

export const domain: Domain = {
  resolvers: {
    Query: {
      agreement: (_, { id }, caller) => {
        const agreement = caller.world
          .get(Agreements)
          .of(signedIn(caller))
          .find(agreement => agreement.id === id);
        if (!agreement) throw new NotFound('agreement');
        return agreement;
      },
      myClients: ownAgreements('worker'),
      myWorkers: ownAgreements('client'),
      userOrganisationTerm: (_, { consumerId }, caller) =>
        caller.world.get(OrganisationTerms).between(signedIn(caller), consumerId),
    },
    Mutation: {
      acceptCancelUserOrganisationTerm: (_, { input }, caller) => {
        const { id } = signedIn(caller);
        const { all } = caller.world.get(OrganisationTerms);
        const term = all.find(term => term.id === input.userOrganisationTermId && term.carerId === id);
        if (!term) throw new Refusal('There are no such terms', { code: 'NOT_FOUND' });
        term.status = input.action;
        return { userOrganisationTerm: term };
      },
    },
    Agreement: {
      uuid: ({ id }: Agreement) => createHash('sha256').update(`agreement ${id}`).digest('hex').slice(0, 32),
      isRequested: ({ status }: Agreement) => status === 'requested',
      isAccepted: ({ status }: Agreement) => !neverAcceptedStatuses.includes(status),
      conversation: ({ worker, client }: Agreement, _, { world }) => world.get(Conversations).between(client, worker),
      currentUser: (_, __, caller) => signedIn(caller),
      otherUser: ({ worker, client }: Agreement, _, caller) => (signedIn(caller).id === worker.id ? client : worker),
    },
    UserOrganisationTerm: {
      isClientLinkedToOrg: () => true,
      isShowingTermPopup: ({ status }: OrganisationTerm) => status !== 'accepted',
    },
  },
};
