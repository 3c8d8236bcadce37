import { type Domain, Refusal, signedIn } from '../domain.ts';
import { type OrganisationTerm, OrganisationTerms } from './organisation-terms.ts';

export const domain: Domain = {
  resolvers: {
    Query: {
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
    UserOrganisationTerm: {
      isClientLinkedToOrg: () => true,
      isShowingTermPopup: ({ status }: OrganisationTerm) => status !== 'accepted',
    },
  },
};
