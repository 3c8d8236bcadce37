/** Digits alone, without the plus. */
export const CountryCallingCodes = { AU: '61' } as const;
