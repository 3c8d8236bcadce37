import { fundingTypeCodes, supportServiceCodes, supportTypeCodes } from './personal-value-codes';

/** What the analytics side is told about a person. */
export type Traits = Record<string, unknown>;

/** The parts of a person's record that analytics may see. */
export interface IdentifiedUser {
  firstName?: string | null;
  lastName?: string | null;
  email?: string | null;
  contactPhone?: string | null;
  postcode?: string | null;
  state?: string | null;
  addressLine2?: string | null;
  accountType?: string | null;
}

export function userTypeOf(lowerCaseAccountType: string): string {
  if (lowerCaseAccountType === 'carer') return 'support provider';
  return lowerCaseAccountType === 'consumer' ? 'client' : lowerCaseAccountType;
}

export const hasKeys = (traits: Traits) => Object.keys(traits).length > 0;

export function traitsOf(user: IdentifiedUser): Traits {
  const address = withoutEmpty({ postal_code: user.postcode, state: user.state, suburb: user.addressLine2 });
  const traits = withoutEmpty({
    first_name: user.firstName,
    last_name: user.lastName,
    email: user.email,
    phone: user.contactPhone,
    address: hasKeys(address) && address,
  });
  return hasKeys(traits) ? { ...traits, user_type: userTypeOf(user.accountType?.toLowerCase() ?? '') } : traits;
}

/** Puts codes in place of what a person said about funding and support. Words without a code never leave the phone. */
export function obfuscate(traits: Traits): Traits {
  const coded = { ...traits };
  obfuscateValue(coded, 'funding_type', fundingTypeCodes);
  obfuscateValue(coded, 'support_type', supportTypeCodes);
  obfuscateArray(coded, 'support_services_required', supportServiceCodes);
  return Object.keys(coded).every(key => key === 'user_type') ? {} : coded;
}

function obfuscateValue(traits: Traits, field: string, codes: ReadonlyMap<unknown, string>): void {
  if (!traits[field]) return;
  const code = codes.get(traits[field]);
  if (code) {
    traits[field] = code;
    return;
  }
  delete traits[field];
  console.warn(`Unknown value for field: ${field} when attempting to obfuscate.`);
}

function obfuscateArray(traits: Traits, field: string, codes: ReadonlyMap<unknown, string>): void {
  if (!(field in traits)) return;
  const values = traits[field];
  delete traits[field];
  if (!Array.isArray(values)) return console.warn(`obfuscateArray was misused: ${field} is not a list.`);
  const known = values.flatMap(value => {
    const code = codes.get(value);
    if (!code) console.warn(`Unknown value for field: ${field} in array when attempting to obfuscate.`);
    return code ?? [];
  });
  if (known.length) traits[field] = known;
}

function withoutEmpty(values: Traits): Traits {
  return Object.fromEntries(Object.entries(values).filter(([, value]) => value));
}
