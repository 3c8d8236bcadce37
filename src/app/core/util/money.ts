declare const unit: unique symbol;

/** An amount in whole cents, as records hold it. The two units differ in type, so that none is taken for the other. */
export type Cents = number & { readonly [unit]?: 'cents' };
/** An amount as people type and read it. */
export type Dollars = number & { readonly [unit]?: 'dollars' };

const dollars = new Intl.NumberFormat('en-AU', { style: 'currency', currency: 'AUD' });

/** 1234.5 becomes "$1,234.50". */
export const toDollars = (amount: Dollars) => dollars.format(amount);

/** The decimal point moves in the text, since 1.005 × 100 is 100.49999999999999 and would lose its cent. */
export const centsIn = (amount: Dollars | string) => Math.round(Number(`${amount}e2`)) as Cents;
export const dollarsIn = (cents: Cents) => (cents / 100) as Dollars;
