/** Referral codes that are good now. */
export const vouchers = [
  {
    voucher_code: 'WELCOME50',
    amount: 50,
    legals: 'The credit counts towards your first approved support hours.',
    legals_url: 'https://www.zelvo.example/referral-terms/',
  },
];

export const voucherOf = (code: string | null) => vouchers.find(({ voucher_code }) => voucher_code === code);
