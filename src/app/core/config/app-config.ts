/** What is the same at every stage. */
export const AppConfig = {
  http: { timeoutMs: 8000, timeoutS: 8 },
  brand: { name: 'Zelvo', folder: 'zelvo' },
  datePickerObj: { dateFormat: 'DD/MM/YYYY' },
  pickerDateTimeFormat: 'YYYY-MM-DDTHH:mm',
  support: {
    phone: '1300 555 016',
    phoneInternational: '+611300555016',
    email: 'support@zelvo.example',
    trustAndSafetyEmail: 'trustandsafety@zelvo.example',
  },
  /** Takes the reports of serious incidents with NDIS participants. */
  ndisCommission: { phone: '1800 555 035', email: 'reportableincidents@ndiscommission.example' },
  /** About planning sessions. */
  calendar: {
    help: {
      worker: 'https://www.zelvo.example/help/calendar-for-workers',
      client: 'https://www.zelvo.example/help/calendar-for-clients',
    },
    survey: {
      worker: 'https://surveys.example/jfe/form/calendar-workers',
      client: 'https://surveys.example/jfe/form/calendar-clients',
    },
  },
  taxAndSuperSync: {
    atoPaymentDetails: 'https://www.tax-office.example/General/Paying-the-ATO/How-to-pay/Other-payment-details/',
    /** Where a worker asks for other payout details. */
    payoutDetailsRequest: 'https://forms.example/payout-details',
    feedback: 'https://forms.example/tax-and-super-sync',
  },
  links: {
    website: 'https://www.zelvo.example',
    forms: 'https://files.zelvo.example',
    shop: 'https://www.pantrova.example',
    appStore: 'https://apps.example/zelvo-ios',
    googlePlay: 'https://apps.example/zelvo-android',
    endOfLife: 'https://end-of-life.example/android',
    ndis: 'https://www.ndis.example',
    ndisCommission: 'https://www.ndiscommission.example',
    attorneyGeneral: 'https://www.ag.example',
    agedCareCommission: 'https://www.agedcarequality.example',
    incomeTaxRates: 'https://www.taxoffice.example/rates/individual-income-tax-rates',
  },
} as const;

/** The address of one of the brand's pictures. */
export const brandImage = (name: string) => `assets/img/${AppConfig.brand.folder}/${name}`;
