/*
 * Describes what clients and participants can add to their records after the sign-up, and fills it
 * in for clients who start out approved. All fields may be absent or null, and the onboarding
 * status takes both as not told yet. tellAll writes straight into the user's client record and
 * first participant, so that these accounts hold the details a finished account needs.
 */
import type { User } from '../accounts/users.ts';
import type { World } from '../world.ts';

/** What a client tells in the sections of the account, beside what the sign-up asked. */
export interface ClientDetails {
  /**
   * Counts towards the personal section only where the type of care is Disability Support or
   * Mental Health.
   */
  behaviourSupportPlan?: string | null;
  /** How support is paid: invoice, credit_card or direct_debit. */
  paymentMethodCode?: string | null;
  assignPartnerFundingOrganisation?: string | null;
  /**
   * For plan-managed funding, a name here completes the payment section in place of
   * assignPartnerFundingOrganisation; for a home care package it does not.
   */
  organisationRequest?: { name?: string | null; email?: string | null; phone?: string | null } | null;
  invoiceReferenceNumber?: string | null;
  /**
   * Self-managed funding needs at least a first entry, so an empty list leaves the payment section
   * open.
   */
  invoiceEmailsCc?: string[] | null;
  receiveCopyInvoiceReceiptEmail?: boolean | null;
  authoriseCc?: boolean | null;
  bankAccountDetailsName?: string | null;
  bankAccountDetailsBank?: string | null;
  bankAccountDetailsBsb?: string | null;
  bankAccountDetailsAccountNumber?: string | null;
  accessInformation?: string | null;
  emergencyInstructions?: string | null;
  equipmentList?: string | null;
  householdParking?: boolean | null;
  householdAccess?: boolean | null;
  householdEquipment?: boolean | null;
  householdSmokers?: boolean | null;
  householdDog?: boolean | null;
  householdCat?: boolean | null;
  householdPetsOthers?: boolean | null;
  householdPremisesConsideredSafe?: boolean | null;
}

/** What a client tells about the person who receives support. */
export interface ParticipantDetails {
  preferredName?: string | null;
  /** Such as "1984-06-12". */
  birthDate?: string | null;
  medicalConcerns?: string[] | null;
  instructionsForCarer?: string | null;
  medicationJson?: Record<'medication' | 'dosage' | 'frequency' | 'reasonTaken', string | null>[] | null;
  aboutSocialNeeds?: string | null;
  interests?: string[] | null;
  firstLanguages?: string[] | null;
  culturalBackgrounds?: string[] | null;
}

/** Those whom the sandbox knows as approved clients have told it all. */
export function tellAll({ client, participants: [person], birthDate, contactPhone }: User, world: World): void {
  if (!client || !person) return;
  const isFunded = client.fundingSourceCode !== '';
  Object.assign(client, {
    behaviourSupportPlan: 'no_behaviour_support',
    paymentMethodCode: isFunded ? 'invoice' : 'direct_debit',
    ...(client.fundingSourceCode === 'ndis_plan_managed' && {
      assignPartnerFundingOrganisation: 'Clear Path Plan Management',
    }),
    ...(client.fundingSourceCode === 'home_care_package' && { assignPartnerFundingOrganisation: 'Bluegum Home Care' }),
  });
  // In 2027 an age of 40 gives 2027 - 40 - 1 = 1986, so with the fixed birthday the person is 40
  // until 3 September. An unknown age is taken as 40.
  const year = world.now().getFullYear() - (person.age ?? 40) - 1;
  // A client who is the participant has one birth date in both records. The participant's own
  // phone number wins over the client's.
  Object.assign(person, {
    birthDate: client.participantRelationship === 'Self' ? birthDate : `${year}-09-03`,
    contactPhone: person.contactPhone ?? contactPhone,
  });
}
