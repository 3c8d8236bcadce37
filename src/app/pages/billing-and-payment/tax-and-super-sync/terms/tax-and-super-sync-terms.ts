/** A clause that introduces a list brings its points. */
export type Clause = string | { text: string; points: string[] };

export interface TermsSection {
  heading: string;
  clauses: Clause[];
}

/**
 * TO BE REPLACED BY THE MARKETPLACE: a plain wording that stands in for the legal text. Its sections, their order and
 * what each settles are final.
 */
export const taxAndSuperSyncTerms: { sections: TermsSection[]; closing: string[] } = {
  sections: [
    {
      heading: 'PREAMBLE AND PILOT NATURE OF PROGRAM',
      clauses: [
        'Zelvo Saver is a pilot. By using it you join this pilot, which may change or end.',
        'The balance of your Zelvo Saver Fund is not held for you in a fiduciary capacity, and it is not set apart from other money.',
        'Zelvo owes you the balance and pays it when you ask for it.',
        'Zelvo does not give financial advice. Ask a professional what is right for you.',
        'Amounts that you set aside are not superannuation until your super fund has received them. They remain part of your taxable income.',
      ],
    },
    {
      heading: 'Deductions',
      clauses: [
        'You authorise Zelvo to withhold the percentage that you choose from every payment to you.',
        'Zelvo keeps a ledger of these amounts and shows it to you on the platform.',
        'Only you set, change or cancel the percentage.',
        'The balance grows with each payment until you transfer it out.',
      ],
    },
    {
      heading: 'NO SEPARATE Deposit Account',
      clauses: [
        'The balance is a debt that Zelvo owes you under this contract.',
        'Zelvo does not open a separate account for you.',
      ],
    },
    { heading: 'Interest', clauses: ['The balance earns no interest.'] },
    {
      heading: 'Fund balance',
      clauses: [
        'You can see transfers in and out, and the balance, on the platform.',
        'Tell Zelvo at once when something does not look right or when you see a risk.',
      ],
    },
    {
      heading: 'Requests',
      clauses: [
        {
          text: 'You make requests on the platform only. You can ask to:',
          points: [
            'change the percentage',
            'pause or stop deductions',
            'transfer money to a bank account or super fund',
            'close the fund',
            'have a question answered',
          ],
        },
        'Zelvo uses its best endeavours to act on a request within 3 business days.',
        'A business day is a business day in Sydney, New South Wales.',
        'You take the steps that banks and receiving funds require of you.',
      ],
    },
    {
      heading: 'Termination of account',
      clauses: [
        {
          text: 'When you stop providing services through Zelvo, Zelvo may, in this order:',
          points: [
            'give you notice and ask you to name an account',
            'pay the balance into that account',
            'close your Zelvo Saver Fund',
          ],
        },
        'If you name no account within 10 business days, the balance is paid into the account that you last named for your payments.',
      ],
    },
    {
      heading: 'Zelvo Account details',
      clauses: [
        'You keep the login to your Zelvo account secure.',
        {
          text: 'For your password:',
          points: [
            'choose one that is hard to guess',
            'use it for nothing else',
            'tell it to nobody',
            'change it when somebody may know it',
          ],
        },
        'Tell Zelvo at once when somebody else may have used your account.',
        'Zelvo acts on a request only when it was made on the platform after a proper login.',
        'Zelvo takes such a request as genuine.',
        'Zelvo does not have to check further who made it.',
      ],
    },
    {
      heading: 'No liability for use',
      clauses: [
        'Zelvo is not liable for losses that come from the use of Zelvo Saver, or from times when it is not available. For urgent requests,',
      ],
    },
    {
      heading: 'Limitation of liability',
      clauses: ['Where Zelvo is liable, its liability is limited to the total of all deductions from your payments.'],
    },
    {
      heading: 'Variations',
      clauses: [
        'Zelvo may vary these terms by posting the new ones on the platform and giving you notice.',
        'A variation takes effect when it is posted.',
        'By using Zelvo Saver after that, you accept the variation.',
      ],
    },
    {
      heading: 'Severability',
      clauses: ['If a provision of these terms is invalid, it is severed and the others stand.'],
    },
    {
      heading: 'No waiver',
      clauses: [
        {
          text: 'About the rights under these terms:',
          points: [
            'a right that is used late, or not used, is not waived',
            'a waiver counts only when it is in writing',
            'a waiver of one right is no waiver of another',
          ],
        },
      ],
    },
    {
      heading: 'Applicable Law',
      clauses: [
        'The platform is for residents of Australia.',
        'The laws of New South Wales govern these terms.',
        'The courts of New South Wales decide disputes about them.',
      ],
    },
  ],
  closing: [
    'Any use of the platform is subject to these terms.',
    'By agreeing, you confirm that you have read these terms and agree to them.',
  ],
};
