import type { Domain } from '../domain.ts';

/** Invented organisations that pay for a client's support, by funding source. */
const organisations: Record<string, string[]> = {
  home_care_package: [
    'Banksia Home Care',
    'Bluegum Aged Care',
    'Coral Coast Care at Home',
    'Kindred Home Care',
    'Wattle Grove Care',
  ],
  ndis_plan_managed: ['Bright Plan Partners', 'Clear Path Plan Management', 'Harbour Plan Managers', 'Steady Plan Co'],
};

export const domain: Domain = {
  resolvers: {
    Query: {
      searchFundingOrgs: (_, { fundingSourceCode, query }) => ({
        nodes: (organisations[fundingSourceCode] ?? [])
          .filter(name => name.toLowerCase().includes(query.trim().toLowerCase()))
          .map(businessName => ({ businessName })),
        pageInfo: { hasNextPage: false, hasPreviousPage: false },
      }),
    },
  },
};
