/*
 * Builds the lists of steps for the sections of a client's account. Short rows become full `Step`
 * objects through `steps`; the fixed sections are kept in `allSteps`, while `personalSteps` and
 * `paymentSteps` work out theirs from the person's data. Both return new objects and leave the
 * shared lists alone, so they can be called again whenever the data changes.
 */
import type { Step } from '@shared/step-frame/step-list';
import type { PaymentDetailsQuery, PersonalDetailsQuery } from './consumer-account.generated';

/**
 * The key, not the address, tells steps apart: the four contact steps share the address
 * 'add-contact' and differ in their keys. A row without its last entry is shown.
 */
type Row = [address: string, key: string, title: string, isShown?: boolean];

/**
 * Puts the section and the row's address into one path: 'household-details' and 'pets' give
 * '/client-account/household-details/pets'. Every step starts as not done, as the rows know
 * nothing of the answers.
 */
const steps = (section: string, rows: Row[]): Step[] =>
  rows.map(([address, key, title, isShown = true]) => ({
    key,
    title,
    address: `/client-account/${section}/${address}`,
    isShown,
    isDone: false,
  }));

/** The sections of a client's account with all steps that they can have. Each section's page says which it has now. */
export const allSteps = {
  personalDetails: steps('personal-details', [
    ['person-receiving-support', 'personReceivingSupport', 'personal details'],
    ['person-managing-account', 'personManagingAccount', 'personal details', false],
    ['support-take-place', 'supportTakePlace', 'Where will the support take place?'],
    ['behaviour-support-plan', 'behaviourSupportPlan', 'Behaviour support plan', false],
  ]),
  contactsDetails: steps('contacts', [
    ['add-contact', 'addContact1', 'Add contact 1'],
    ['add-contact', 'addContact2', 'Add contact 2', false],
    ['add-contact', 'addContact3', 'Add contact 3', false],
    ['add-contact', 'addContact4', 'Add contact 4', false],
  ]),
  supportNeeds: steps('supportneeds-details', [
    ['support-needs', 'supportNeeds', 'Support needs'],
    ['how-to-support', 'howToSupport', 'How to support'],
    ['medication', 'medication', 'Medication'],
    ['documents', 'documents', 'Documents'],
  ]),
  about: steps('about', [
    ['support-information', 'supportInformation', 'Support information'],
    ['interest-hobbies', 'interestAndHobbies', 'Interests and hobbies'],
    // Other places link to this address as it is.
    ['langauges', 'languages', 'Languages'],
    ['cultural-background', 'culturalBackground', 'Cultural background'],
  ]),
  houseHoldDetails: steps('household-details', [
    ['household-information', 'houseHoldInformation', 'Household information'],
    ['emergency-response', 'emergencyResponse', 'Emergency response'],
    ['pets', 'pets', 'Pets'],
  ]),
};

/**
 * Null, undefined and an empty string all count as not told, so one gap among the answers makes
 * the step undone.
 */
const areTold = (...answers: (string | null | undefined)[]) => answers.every(answer => !!answer);

/** What there is to tell about the people of the account depends on who they are. */
export function personalSteps({ profile, ...holder }: NonNullable<PersonalDetailsQuery['user']>): Step[] {
  // The person who gets support is described in the profile; `holder` is the rest of the user,
  // whose own name and dates serve for the step of the one managing the account.
  const person = profile?.participantAttributes;
  // Changes by step key, which must match the keys in `allSteps`; an unknown key would have no
  // effect. A condition that fails spreads `false`, which adds nothing, so that step stays hidden
  // as its row says. A missing relationship also differs from 'Self' and therefore shows the
  // managing person's step.
  const changes: Record<string, Partial<Step>> = {
    personReceivingSupport: {
      title: `${person?.firstName ?? ''}'s personal details`,
      isDone: areTold(person?.firstName, person?.lastName, person?.gender, person?.birthDate, person?.contactPhone),
    },
    ...(profile?.participantRelationship !== 'Self' && {
      personManagingAccount: {
        isShown: true,
        title: `${holder.firstName ?? ''}'s personal details`,
        isDone: areTold(holder.firstName, holder.lastName, holder.contactPhone, holder.birthDate),
      },
    }),
    supportTakePlace: {
      isDone: areTold(
        profile?.participantAddressLine1,
        profile?.participantAddressLine2,
        profile?.participantState,
        profile?.participantPostcode,
      ),
    },
    ...(['Disability Support', 'Mental Health'].includes(profile?.typeOfCare ?? '') && {
      behaviourSupportPlan: { isShown: true, isDone: areTold(profile?.behaviourSupportPlan) },
    }),
  };
  // Copies each step before changing it. Writing to the shared ones would leave one person's name
  // in the list for the next call. A key without changes spreads undefined and keeps its defaults.
  return allSteps.personalDetails.map(step => ({ ...step, ...changes[step.key] }));
}

type PaymentProfile = NonNullable<NonNullable<PaymentDetailsQuery['user']>['profile']>;

/** Somebody else signs for the client. */
export const needsPowerOfAttorney = (
  profile?: Pick<PaymentProfile, 'coordinatorManaged' | 'participantRelationship'> | null,
) => !!profile?.coordinatorManaged || profile?.participantRelationship !== 'Self';

/** The way through the payment details, by how support is paid and who pays. */
export function paymentSteps(profile?: PaymentProfile | null): Step[] {
  // The first two rows lead to the same page under different keys and titles, depending on the
  // payment method. The last two do the same for invoices and receipts, though these share their
  // key as well.
  const fundingInfo: Row = ['funding-info', 'fundingInfo', 'Funding information'];
  const information: Row = ['funding-info', 'paymentInformation', 'Payment Information'];
  const verify: Row = ['how-to-verify', 'verifyPayment', 'How to verify your payment'];
  const ndisNumber: Row = ['ndis-number', 'NDISNumber', 'NDIS Number'];
  const invoicing: Row = ['invoice', 'invoicing', 'Invoicing'];
  const receipts: Row = ['invoice', 'invoicing', 'Receipts'];

  // Calls `funded`, which is declared further down. That works because `rows` itself runs only in
  // the last line, when both exist.
  const rows = (): Row[] => {
    switch (profile?.paymentMethodCode) {
      case 'invoice':
        return [fundingInfo, ...funded()];
      case 'credit_card':
        return [information, ['credit-card', 'addCard', 'Add card details'], receipts];
      case 'direct_debit':
        // The power of attorney comes in before the receipts if a coordinator manages the account
        // or the relationship is not 'Self'. With 'Self' and no coordinator there are six steps,
        // with a coordinator seven.
        return [
          information,
          verify,
          ['debit-card', 'directDebit', 'Direct debit details'],
          ['authorization-form', 'authorisationForm', 'Authorisation form'],
          ['upload-authorisation-form', 'uploadAuthorisationForm', 'Upload authorisation form'],
          ...(needsPowerOfAttorney(profile)
            ? [['power-of-attorney-statement', 'powerOfAttorney', 'Power of attorney statement'] satisfies Row]
            : []),
          receipts,
        ];
      default:
        // Until a payment method is chosen there is just the one step.
        return [fundingInfo];
    }
  };
  const funded = (): Row[] => {
    // An assigned organisation outweighs a request that is still in the profile. An empty name
    // counts as none assigned.
    const isRequested = !profile?.assignPartnerFundingOrganisation && !!profile?.organisationRequest;
    switch (profile?.fundingSourceCode) {
      case 'ndis_self_managed':
        return [verify, ['upload-ndis-letter', 'uploadNDIS', 'Upload NDIS letter'], ndisNumber, invoicing];
      case 'ndis_plan_managed':
        // Only the address of the second step depends on the request. Its key stays the same, so
        // whoever looks a step up by key finds it in both cases.
        return [
          verify,
          [
            isRequested ? 'add-organization' : 'funding-organisation',
            'fundingPlanManager',
            'Your funding plan manager’s organisation',
          ],
          ndisNumber,
          invoicing,
        ];
      case 'home_care_package':
        return [verify, ['home-care-package', 'homeCarePackage', 'Your Home Care Package provider'], invoicing];
      case 'ndis_agency_managed':
      case 'other':
        // No step of their own for these two sources: just verifying and invoicing.
        return [verify, invoicing];
      default:
        // An invoice without a known funding source adds nothing, so the funding information stays
        // the only step.
        return [];
    }
  };
  // These rows carry no mark for hiding, so every step returned is shown: what does not apply is
  // left out, not hidden. None is marked as done.
  return steps('payment-details', rows());
}
