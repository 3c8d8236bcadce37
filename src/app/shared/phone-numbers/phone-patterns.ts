/** An Australian number anywhere in a text. Global, so take `search` or `matchAll`: `test` remembers where it stopped. */
export const PHONE_NUMBER_REGEX = /\(?((0|\+61)[ -]?[2-8])+\)?([ -]?\d{1,3}){3,4}/g;

export const DIGITS_ONLY_REGEX = /^\d+$/;

export const maskPhoneNumbers = (text?: string | null): string =>
  (text ?? '').replace(PHONE_NUMBER_REGEX, '**** *** ***');
