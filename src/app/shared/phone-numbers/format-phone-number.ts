import { CountryCallingCodes } from './country-calling-codes';

export type PhoneNumberPattern = 'mobile' | 'landline';

const code = CountryCallingCodes.AU;
/** The plus brings the whole prefix, which people then type once more, or with the zero that it replaces. */
const codeAgain = new RegExp(`^(${code}|0)`);
/** How many national digits stand together, after the prefix. */
const groups = { mobile: [3, 3, 3], landline: [1, 4, 4] };

/** Sets an Australian number in groups, also while it is being typed. */
export function formatPhoneNumber(value: string, pattern?: PhoneNumberPattern | ''): string {
  if (value === `+${code}`) return ''; // the blank after the prefix was deleted: the rest goes with it
  if (value === '+') return `+${code} `;
  const isInternational = value.startsWith(`+${code}`);
  const digits = value.replace(/\D/g, '');
  if (!digits) return '';
  let rest = isInternational ? digits.slice(code.length).replace(codeAgain, '') : digits.replace(/^0/, '');
  const parts: string[] = [];
  for (const size of groups[pattern === 'landline' ? 'landline' : 'mobile']) {
    if (rest) parts.push(rest.slice(0, size));
    rest = rest.slice(size);
  }
  return (isInternational ? `+${code} ` : '0') + parts.join(' ');
}
