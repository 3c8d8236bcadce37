/*
 * Checks which payment steps a profile leads to, and in which order. Each case gives just the
 * profile fields that matter and the expected step keys as one string; a separate test looks at
 * the address that changes with the organisation.
 */
import { describe, expect, it } from 'vitest';
import { paymentSteps } from './account-steps';

/**
 * Taken from the function's own parameter, so it follows any change there.
 */
type Profile = NonNullable<Parameters<typeof paymentSteps>[0]>;
/**
 * The cast lets a case leave out fields, which `paymentSteps` then reads as undefined.
 */
const keysFor = (profile: Partial<Profile>) => paymentSteps(profile as Profile).map(({ key }) => key);

describe('the way through the payment details', () => {
  it.each<[string, Partial<Profile>, string]>([
    ['nothing chosen', {}, 'fundingInfo'],
    ['funding without a source', { paymentMethodCode: 'invoice', fundingSourceCode: '' }, 'fundingInfo'],
    [
      'an own plan',
      { paymentMethodCode: 'invoice', fundingSourceCode: 'ndis_self_managed' },
      'fundingInfo verifyPayment uploadNDIS NDISNumber invoicing',
    ],
    [
      'a plan that others manage',
      { paymentMethodCode: 'invoice', fundingSourceCode: 'ndis_plan_managed' },
      'fundingInfo verifyPayment fundingPlanManager NDISNumber invoicing',
    ],
    [
      'other funding',
      { paymentMethodCode: 'invoice', fundingSourceCode: 'other' },
      'fundingInfo verifyPayment invoicing',
    ],
    [
      'a Home Care Package',
      { paymentMethodCode: 'invoice', fundingSourceCode: 'home_care_package' },
      'fundingInfo verifyPayment homeCarePackage invoicing',
    ],
    ['a card', { paymentMethodCode: 'credit_card', fundingSourceCode: '' }, 'paymentInformation addCard invoicing'],
    [
      'direct debit of an own account',
      { paymentMethodCode: 'direct_debit', participantRelationship: 'Self', coordinatorManaged: false },
      'paymentInformation verifyPayment directDebit authorisationForm uploadAuthorisationForm invoicing',
    ],
    [
      'direct debit through a coordinator',
      { paymentMethodCode: 'direct_debit', participantRelationship: 'Self', coordinatorManaged: true },
      'paymentInformation verifyPayment directDebit authorisationForm uploadAuthorisationForm powerOfAttorney invoicing',
    ],
  ])('with %s', (_, profile, keys) => {
    // Comparing one joined string catches a wrong order and a surplus step as well as a missing
    // one.
    expect(keysFor(profile).join(' ')).toBe(keys);
  });

  it('leads to the request for an organisation until one is assigned', () => {
    // Index 2 is the plan manager's step, after the funding information and the verification. The
    // request stays in the profile in both calls, so only the assignment differs.
    const addressFor = (assignPartnerFundingOrganisation: string | null) =>
      paymentSteps({
        paymentMethodCode: 'invoice',
        fundingSourceCode: 'ndis_plan_managed',
        organisationRequest: { name: 'New Co' },
        assignPartnerFundingOrganisation,
      } as Profile)[2]!.address;
    expect(addressFor(null)).toMatch(/add-organization$/);
    // An assigned organisation wins, even though the request is still there.
    expect(addressFor('Steady Plan Co')).toMatch(/funding-organisation$/);
  });
});
