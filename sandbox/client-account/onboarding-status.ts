/*
 * Works out how complete a client's account is from the user record, the uploaded assets and the
 * contacts. Three sections count: personal details, an emergency contact and payment. Nothing is
 * stored, so a caller who has just changed the user or the contacts gets the new status by asking
 * again. Staff controls and the card approval in save.ts both rely on the result.
 */
import type { User } from '../accounts/users.ts';
import { Agreements } from '../agreements/records.ts';
import { Assets } from '../assets/assets.ts';
import { Contacts } from '../contacts/records.ts';
import type { World } from '../world.ts';

/**
 * Just undefined, null and '' count as untold; false, 0 and an empty array pass.
 */
const isTold = (values: unknown[]) => values.every(value => value !== undefined && value !== null && value !== '');

/**
 * The letter is matched by the start of its asset id, so ids with different endings count; the
 * other documents need the exact id.
 */
export function documentsOf({ id }: User, world: World) {
  const ids = world
    .get(Assets)
    .all.filter(({ userId }) => userId === id)
    .map(({ assetId }) => assetId);
  return {
    ndisLetter: ids.some(assetId => assetId.startsWith('asset_payment_method_document')),
    directDebit: ids.includes('asset_direct_debit_form'),
    supportNeedDocuments: ['care_plan', 'asset_gp_documents', 'asset_part_other_doc'].some(id => ids.includes(id)),
  };
}

/**
 * Looks at the first participant only. The rest of the user, here holder, is the client, whose own
 * name, phone, birth date and address are needed as well.
 */
function isPersonalComplete({ client, participants: [person], ...holder }: User): boolean {
  if (!client || !person) return false;
  const { firstName, lastName, gender, birthDate, contactPhone } = person;
  const needsPlan = ['Disability Support', 'Mental Health'].includes(client.typeOfCare);
  return isTold([
    ...[firstName, lastName, gender, birthDate, contactPhone],
    ...[holder.firstName, holder.lastName, holder.contactPhone, holder.birthDate],
    ...[holder.addressLine1, holder.suburb, holder.state, holder.postcode],
    ...(needsPlan ? [client.behaviourSupportPlan] : []),
  ]);
}

function isPaymentComplete(user: User, world: World): boolean {
  const { client, paymentToken } = user;
  if (!client) return false;
  const { ndisNumber, invoiceEmailsCc, assignPartnerFundingOrganisation: partner, organisationRequest } = client;
  const documents = documentsOf(user, world);
  // A card settles payment by its token alone, whatever the funding source, so this comes before
  // the switch.
  if (client.paymentMethodCode === 'credit_card') return isTold([paymentToken]);
  if (client.paymentMethodCode === 'direct_debit') {
    const { bankAccountDetailsName, bankAccountDetailsBank, bankAccountDetailsBsb } = client;
    const account = [bankAccountDetailsName, bankAccountDetailsBank, bankAccountDetailsBsb];
    return documents.directDebit && isTold([...account, client.bankAccountDetailsAccountNumber]);
  }
  // Without a payment method the switch sees no funding source and ends in the default, so even
  // agency-managed funding stays incomplete until a method is chosen.
  switch (client.paymentMethodCode && client.fundingSourceCode) {
    case 'ndis_self_managed':
      return documents.ndisLetter && isTold([ndisNumber, invoiceEmailsCc?.[0]]);
    case 'ndis_plan_managed':
      // Either a known partner or the name of a requested organisation will do.
      return isTold([ndisNumber, partner || organisationRequest?.name]);
    case 'home_care_package':
      return isTold([partner]);
    case 'ndis_agency_managed':
    case 'other':
      return true;
    default:
      return false;
  }
}

/** How far a client's account is set up. Staff verify it at the end, but not that of who pays by card. */
export function onboardingStatusOf(user: User, world: World) {
  const status = {
    personal: isPersonalComplete(user),
    mySupport: !!world
      .get(Contacts)
      .of.get(user.id)
      ?.some(({ emergency }) => emergency),
    payment: isPaymentComplete(user, world),
  };
  // The steps are 33, 67 and 100. ndisPlan joins the status only after this count, so it never
  // changes the percentage.
  const percentage = Math.round((100 * Object.values(status).filter(Boolean).length) / 3);
  const isComplete = percentage === 100;
  return {
    status: { ...status, ndisPlan: !!user.client?.ndisNumber },
    percentage,
    completedAndVerified: isComplete && user.approved,
    showVerificationMessage: isComplete && !user.approved,
    hasAgreement: world.get(Agreements).of(user).length > 0,
    canEdit: true,
  };
}
