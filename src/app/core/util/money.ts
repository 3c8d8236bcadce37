const dollars = new Intl.NumberFormat('en-AU', { style: 'currency', currency: 'AUD' });

/** 1234.5 becomes "$1,234.50". */
export const toDollars = (amount: number) => dollars.format(amount);
