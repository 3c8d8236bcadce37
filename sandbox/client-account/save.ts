/*
 * Saves changes to a client's account that arrive as one nested input: user fields, an address,
 * the profile and, within it, contacts and participant. updateClient first checks the caller and
 * the phone number, then saves the contacts, then merges the rest into the user. Last it looks at
 * the onboarding status, which reads the contacts too, so both writes have to come before it.
 */
import { type ClientRecord, type Participant, type User, Users } from '../accounts/users.ts';
import { Contacts } from '../contacts/records.ts';
import { type Caller, DisplayError, Refusal, signedIn } from '../domain.ts';
import { isBanned } from '../phone-numbers/numbers.ts';
import { suburbs } from '../places/suburbs.ts';
import { onboardingStatusOf } from './onboarding-status.ts';

interface Address {
  addressLine1?: string;
  /** The suburb. */
  addressLine2?: string;
  state?: string;
  postcode?: string;
}

/**
 * The fields added here are not part of the client record. updateClient takes each out by name
 * before the rest is merged, so a new one has to be taken out there too.
 */
interface ProfileInput extends Partial<ClientRecord> {
  contactsAttributes?: Parameters<Contacts['save']>[1];
  participantAttributes?: Partial<Participant>;
  participantAddressLine1?: string;
  participantAddressLine2?: string;
  participantState?: string;
  participantPostcode?: string;
}

export type ClientInput = Partial<User> & Address & { profile?: ProfileInput };

/** Dates come as people write them. */
function asDate(text: string): string {
  // "03/09/1985" becomes "1985-09-03". Text of another shape matches nothing, which leaves day
  // undefined.
  const [, day, month, year] = /^(\d{2})\/(\d{2})\/(\d{4})$/.exec(text) ?? [];
  if (!day) throw new DisplayError('Birth date is not a date');
  return `${year}-${month}-${day}`;
}

/**
 * An absent, null or empty birth date is dropped altogether, so that it does not overwrite the
 * stored one.
 */
const withDate = <Person extends { birthDate?: string | null }>({ birthDate, ...more }: Person) => ({
  ...more,
  ...(birthDate && { birthDate: asDate(birthDate) }),
});

/** The place of support and the client's own address are one. */
function addressOf({ addressLine1, addressLine2: suburb, state, postcode }: Address) {
  // Suburb and postcode must both match a known place; otherwise no postCodeGeoId is given.
  const place = suburbs.find(known => known.suburb === suburb && known.postcode === postcode);
  return {
    ...(addressLine1 !== undefined && { addressLine1 }),
    ...(suburb !== undefined && { suburb }),
    ...(state !== undefined && { state }),
    ...(postcode !== undefined && { postcode }),
    ...(place && { postCodeGeoId: place.post_code_geo_id }),
  };
}

/** Takes any part of a client's record, and tells the client's app. */
export function updateClient(caller: Caller, { profile = {}, ...input }: ClientInput): User {
  const user = signedIn(caller);
  const { world } = caller;
  if (!user.client) throw new Refusal('Only clients have this profile', { code: 'AUTHENTICATION_ERROR' });
  const {
    id,
    contactsAttributes,
    participantAttributes,
    participantAddressLine1,
    participantAddressLine2,
    participantState,
    participantPostcode,
    ...details
  } = profile;
  // The id may be left out, but one that is sent has to be the caller's own.
  if (id && id !== user.client.id) throw new Refusal('This is not your profile', { code: 'AUTHENTICATION_ERROR' });
  const { contactPhone } = participantAttributes ?? {};
  if (contactPhone && isBanned(contactPhone)) throw new DisplayError('This phone number is banned');

  // A list that save refuses throws here, before the user record is touched.
  if (contactsAttributes) world.get(Contacts).save(user, contactsAttributes);
  const [person, ...others] = user.participants;
  const { addressLine1, addressLine2, state, postcode, ...holder } = input;
  // The client's own address is spread last and wins field by field. As addressOf leaves out
  // undefined fields, a state sent only as participantState survives.
  const address = {
    ...addressOf({
      addressLine1: participantAddressLine1,
      addressLine2: participantAddressLine2,
      state: participantState,
      postcode: participantPostcode,
    }),
    ...addressOf({ addressLine1, addressLine2, state, postcode }),
  };
  // Details that were not sent keep their values. Only the first participant changes, and the
  // others are passed on as they were. Update has to change this same user object, as the lines
  // below and the caller read it afterwards.
  world.get(Users).update(user, {
    ...withDate(holder),
    ...address,
    client: { ...user.client, ...details },
    ...(participantAttributes && { participants: [{ ...person!, ...withDate(participantAttributes) }, ...others] }),
  });
  const paysByCard = user.client.paymentMethodCode === 'credit_card';
  // The message shows only for a complete account that is not approved yet, so an approved one is
  // not approved again.
  if (paysByCard && onboardingStatusOf(user, world).showVerificationMessage) {
    world.get(Users).update(user, { approved: true });
  }
  return user;
}
