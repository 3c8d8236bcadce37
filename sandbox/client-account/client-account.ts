/*
 * Resolves the account fields of a client for the API: set-up status, payment check, choice lists,
 * and profile fields that only their owner may read. Field resolvers get the profile with its user
 * attached and compare that user with the signed-in caller; other callers get null instead of an
 * error. The status and the document flags come from onboarding-status.ts and are worked out anew
 * on each query.
 */
import type { Participant, User } from '../accounts/users.ts';
import { type Caller, type Domain, signedIn } from '../domain.ts';
import { documentsOf, onboardingStatusOf } from './onboarding-status.ts';
import { serviceLists } from './service-lists.ts';

interface Profile {
  user: User;
}

/** What only the client reads. */
const own =
  (field: string) =>
  ({ user, ...profile }: Profile & Record<string, unknown>, _: unknown, caller: Caller) =>
    signedIn(caller).id === user.id ? profile[field] : null;

/**
 * Each name becomes a resolver through own, so adding a field here is enough to keep it to its
 * owner.
 */
const ownFields = [
  ...['assignPartnerFundingOrganisation', 'organisationRequest', 'invoiceReferenceNumber', 'invoiceEmailsCc'],
  ...['bankAccountDetailsName', 'bankAccountDetailsBank', 'bankAccountDetailsBsb', 'bankAccountDetailsAccountNumber'],
];

export const domain: Domain = {
  resolvers: {
    Query: {
      clientOnboardingStatus: (_, __, caller) => {
        const user = signedIn(caller);
        return user.client ? onboardingStatusOf(user, caller.world) : null;
      },
      // The vendor's stand-in names what it does with a card in the card's token.
      validatePaymentMethod: (_, { paymentMethodToken }, caller) => {
        signedIn(caller);
        return { paymentMethodValid: !paymentMethodToken.includes('refused') };
      },
      services: (_, { code }) => serviceLists[code],
    },
    User: {
      // Compares objects, not ids as own does, so signedIn has to return the stored user itself
      // and not a copy.
      paymentToken: (user: User, _, caller) => (signedIn(caller) === user ? user.paymentToken : null),
    },
    Participant: {
      truncatedName: ({ firstName, lastName }: Participant) => `${firstName} ${lastName[0] ?? ''}.`,
    },
    ClientProfile: {
      ...Object.fromEntries(ownFields.map(field => [field, own(field)])),
      coordinatorManaged: ({ user }: Profile) => !!user.coordinator,
      coordinatorNdisAgencyManaged: ({ user }: Profile) =>
        !!user.coordinator && user.client?.fundingSourceCode === 'ndis_agency_managed',
      hasAsset: ({ user }: Profile, _, { world }) => documentsOf(user, world),
    },
  },
};
