/*
 * Searches a fixed set of organisations by funding source and part of the name. The lists are
 * built once, when the module loads: each has six names of its own plus one for each of the 26
 * towns, with the hyphen in Broken-Hill turned into a space after the split.
 */
import type { Domain } from '../domain.ts';

/** The towns of a chain with more members than the app lists at once. */
const towns = `
  Albury Armidale Ballina Bathurst Bega Bowral Broken-Hill Byron Cessnock Cooma Cowra Dubbo Forbes Goulburn Grafton
  Griffith Kiama Lismore Lithgow Mudgee Orange Parkes Tamworth Taree Wagga Yass`
  .trim()
  .split(/\s+/)
  .map(town => town.replace('-', ' '));

/** Invented organisations that pay for a client's support, by funding source. */
const organisations: Record<string, string[]> = {
  home_care_package: [
    'Banksia Home Care',
    'Bluegum Aged Care',
    'Bluegum Home Care',
    'Coral Coast Care at Home',
    'Kindred Home Care',
    'Wattle Grove Care',
    ...towns.map(town => `Lantern Home Care ${town}`),
  ],
  ndis_plan_managed: [
    'Bright Plan Partners',
    'Clear Path Plan Management',
    'Harbour Plan Managers',
    'Quandong Lane Plan Partners',
    'Quandong Plan Management',
    'Steady Plan Co',
    ...towns.map(town => `Lantern Plan Managers ${town}`),
  ],
};

export const domain: Domain = {
  resolvers: {
    Query: {
      // Case and outer spaces do not matter: " bluegum " under `home_care_package` finds two
      // names. A blank query finds the whole list, and an unknown funding source finds nothing.
      // The full result goes out at once, hence no next page.
      searchFundingOrgs: (_, { fundingSourceCode, query }) => ({
        nodes: (organisations[fundingSourceCode] ?? [])
          .filter(name => name.toLowerCase().includes(query.trim().toLowerCase()))
          .map(businessName => ({ businessName })),
        pageInfo: { hasNextPage: false, hasPreviousPage: false },
      }),
    },
  },
};
