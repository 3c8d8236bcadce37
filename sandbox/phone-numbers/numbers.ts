import type { User } from '../accounts/users.ts';
import { Refusal } from '../domain.ts';

/** Nobody may use these. */
const banned = ['0491570006'];

export const isBanned = (typed: string) => banned.includes(storedNumber(typed));

/** Digits alone, as people dial them within Australia. */
export function storedNumber(typed: string): string {
  const digits = typed.replace(/\D/g, '');
  if (!typed.trim().startsWith('+61')) return digits;
  const national = digits.slice(2);
  return /^[01]/.test(national) ? national : `0${national}`;
}

/** What a new number changes in a person's record. The old one's verification does not count for it. */
export function changeOfNumber(user: User, typed: string): Pick<User, 'contactPhone' | 'contactPhoneVerified'> {
  if (isBanned(typed)) throw new Refusal('This phone number is banned');
  const contactPhone = storedNumber(typed);
  return { contactPhone, contactPhoneVerified: user.contactPhoneVerified && contactPhone === user.contactPhone };
}
