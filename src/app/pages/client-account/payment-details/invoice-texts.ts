interface InvoiceTexts {
  introduction: string;
  /** Above the fields; empty when they need none. */
  question: string;
  firstLabel: string;
  secondLabel: string;
  /** Empty where the client gets no copy. */
  checkboxLabel: string;
}

const view =
  'You can log in to your account via the Zelvo website and view all invoices and their payment status at any time.';
const sentTo = (payer: string) => `${payer} will be sent your invoices to process payments on your behalf. ${view}`;
const copyOf = (payer: string) => `Yes, when an invoice is sent to my ${payer}, send a copy to `;

/** What the last payment step says, by who pays. */
export function invoiceTexts(source: string | null | undefined, isCoordinatorManaged: boolean, email: string) {
  const texts: InvoiceTexts = {
    introduction: view,
    question: 'Would you like anyone else to be sent a copy of invoices? (optional)',
    firstLabel: 'Recipient 1 email address',
    secondLabel: 'Recipient 2 email address',
    checkboxLabel: '',
  };
  switch (source) {
    case 'ndis_self_managed':
      texts.introduction =
        'We’ll send you invoices directly, as you’re self-managing your plan. Keep your invoices and receipts to show you’ve paid using your NDIS funding.';
      texts.question = '';
      texts.firstLabel = 'Main recipient’s email address';
      texts.secondLabel = 'Additional recipient’s email address (optional)';
      break;
    case 'ndis_plan_managed':
      texts.introduction = `Your plan manager will be sent your invoices to process payments on your behalf through the NDIS portal. ${view}`;
      texts.checkboxLabel = copyOf('plan manager');
      break;
    case 'ndis_agency_managed':
      texts.introduction = sentTo('Your funding organisation');
      break;
    case 'home_care_package':
      texts.introduction = sentTo('Your Home Care Package provider');
      texts.checkboxLabel = copyOf('Home Care Package provider');
      break;
    case 'other':
      texts.introduction = sentTo('Your funding organisation');
      texts.checkboxLabel = copyOf('funding organisation');
      break;
    default:
      texts.question = `Would you like ${isCoordinatorManaged ? 'anyone' : 'anyone else'} to be sent a payment receipt? (optional)`;
      texts.checkboxLabel = 'Yes, once payment has been collected, send a receipt to ';
  }
  if (isCoordinatorManaged) texts.checkboxLabel = '';
  return { ...texts, checkboxLabel: texts.checkboxLabel && texts.checkboxLabel + email };
}
