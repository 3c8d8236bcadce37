import { Agreements } from '../agreements/records.ts';
import { type Caller, DisplayError, Refusal, signedIn } from '../domain.ts';
import { Timesheets } from '../timesheets/records.ts';
import { type User, Users } from './users.ts';

/** Nobody may use an address of this host. */
export const isBannedEmail = (email: string) => email.toLowerCase().endsWith('@banned.example');

/** What the settings pages send: the app's names of some fields differ from the record's. */
interface AccountAttributes extends Partial<User> {
  passwordConfirmation?: string;
  addressLine2?: string;
  carers_in_area?: boolean;
  carerProfileAttributes?: Partial<User['worker']>;
}

export function updateAccount(caller: Caller, input: AccountAttributes): User {
  const user = signedIn(caller);
  const users = caller.world.get(Users);
  const { passwordConfirmation, addressLine2, carers_in_area, carerProfileAttributes, ...attributes } = input;
  const email = attributes.email?.toLowerCase();
  const owner = email && users.byEmail(email);
  if (email && isBannedEmail(email)) throw new Refusal('This email is banned', { code: 'BANNED_EMAIL' });
  if (owner && owner !== user) throw new DisplayError('Email has already been taken');
  if (attributes.password && attributes.password !== passwordConfirmation) {
    throw new DisplayError("Password confirmation doesn't match Password");
  }
  if (user.worker && carerProfileAttributes) attributes.worker = { ...user.worker, ...carerProfileAttributes };
  return users.update(user, {
    ...attributes,
    ...(email && { email }),
    ...(addressLine2 && { suburb: addressLine2 }),
    ...(carers_in_area !== undefined && { carersInArea: carers_in_area }),
  });
}

export function updateWorker(
  caller: Caller,
  { profile, radezuvUveOfferAttributes: offer, ...attributes }: Record<string, object>,
): User {
  const user = signedIn(caller);
  if (!user.worker) throw new Refusal('Only workers have this profile', { code: 'AUTHENTICATION_ERROR' });
  return caller.world.get(Users).update(user, {
    ...attributes,
    worker: { ...user.worker, ...profile },
    radezuvUveOffer: user.radezuvUveOffer && { ...user.radezuvUveOffer, ...offer },
  });
}

/** Nobody leaves while work is agreed or hours are open. */
export function deletionStatus(caller: Caller): { canDelete: boolean; reasons: string[] } {
  const user = signedIn(caller);
  const reasons: string[] = [];
  if (caller.world.get(Agreements).isActive(user)) reasons.push('You have an active agreement.');
  if (caller.world.get(Timesheets).count(user, 'pending'))
    reasons.push('You have support hours that are not approved.');
  return { canDelete: !reasons.length, reasons };
}

export function deleteAccount(caller: Caller): User {
  const { canDelete, reasons } = deletionStatus(caller);
  if (!canDelete) throw new DisplayError(reasons.join(' '));
  const user = signedIn(caller);
  caller.world.get(Users).remove(user);
  return user;
}
