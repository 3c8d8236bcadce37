import { AppConfig } from '@core/config/app-config';

const { website, ndis, attorneyGeneral } = AppConfig.links;

/** Where the buttons of these texts lead, by what stands on them. */
export const riskLinks = {
  'Contact us': `${website}/contact-us/`,
  'NDIS price guide': `${ndis}/providers/pricing-arrangements`,
  'About NDIS price limits': `${website}/help_centre/ndis-price-limits-what-all-disability-support-workers-should-know/`,
  'Statutory declaration': `${attorneyGeneral}/legal-system/statutory-declarations`,
  'Support notes tips': `${website}/help_centre/write-shift-notes/`,
  "Zelvo's regular payment terms": `${website}/help_centre/when-do-i-get-paid/`,
} as const;

export type RiskLink = keyof typeof riskLinks;

/** A step that the worker can take. What stands between asterisks is bold. */
export type RiskAction = { text: string } | { bullets: string[] } | { link: RiskLink };

export interface PaymentRisk {
  /** With one wording for one client and another for "1 or more of your clients", where they differ. */
  description: string | { ofOneClient: string; ofSeveral: string };
  /** It lies with the client or who pays for them. */
  isOfClient?: boolean;
  /** While payment within ten days is declined or suspended. */
  actions: RiskAction[];
  /** While it goes on, with a warning. */
  warningActions: RiskAction[];
}

const contactUs: RiskAction = { link: 'Contact us' };
const priceGuide: RiskAction = { link: 'NDIS price guide' };
const priceLimits: RiskAction = { link: 'About NDIS price limits' };

const overduePayment =
  'Review your support hours and contact your client or their representative about their overdue payment. We’ll continue to try to reach them. If you receive any information about the payment delay, contact us as soon as possible.';
const packageCapacity =
  "We've requested further information about your client's support package capacity. We’ll contact you if we resolve this issue with your client. We’ll also advise you if there’s a disruption in payment that means you should temporarily stop providing support services to this client.";
const disruption =
  'We’ll determine if there’s a disruption in payment that means you should stop providing services to this client. We’ll contact you to suggest the next steps.';
const disputeContext =
  'If you have further context about this issue, contact us with more information, if you’ve not done so already. When we’ve completed our investigation, we’ll contact you with our findings.';
const priceLimitAdvice =
  'Refer to the NDIS price guide and rules. Find the best description of the types of support you’re providing (including when and where the support is provided) and current price limits and then ensure your agreed rates do not exceed these price limits. Remember to factor in fees like Zelvo’s platform fee (the price limit rate, less 5%).';
const eitherAmendOrContact: RiskAction[] = [
  { text: 'Then either:' },
  {
    bullets: [
      'Amend your agreement with your client so that your hourly rates are under the NDIS price limits. Your client will need to accept the agreement before you can submit new support hours with your adjusted rates; or',
      'Contact us if you believe your rates are under the price limits for the types of support you’re providing, including the relevant line items and any supporting information.',
    ],
  },
];
const qualifications =
  'Contact us with information about the service you provide. For any services requiring qualifications, provide copies of your qualifications. Once we’ve received this information we’ll contact you with next steps.';
const familyMembers: RiskAction[] = [
  { bullets: ['If you *aren’t related*, send us a statutory declaration stating you aren’t family members.'] },
  { link: 'Statutory declaration' },
  {
    bullets: [
      'If you *are related*, contact us with confirmation from an authorised NDIS representative showing that your client’s funding source is aware of this and approves of support being provided under their scheme.',
    ],
  },
  contactUs,
];

const lateSubmission: PaymentRisk = {
  description:
    'Your recent support hours submission shows a significant delay between when the support was provided and when your support hours were submitted.',
  actions: [
    {
      bullets: [
        'Contact us and let us know why there was a delay in submitting your support hours. We’ll review this information and get back to you with next steps.',
        'If you believe the submission delay is an error (eg, selecting the wrong date), use the edit function in the app, before invoicing, to update. If your support hours have already been invoiced, contact us as soon as possible.',
      ],
    },
    contactUs,
  ],
  warningActions: [{ bullets: ['In future, submit your support hours promptly.'] }],
};

const clientCapacity: PaymentRisk = {
  description: {
    ofOneClient:
      'There have been recent delayed payments or an issue with your client’s support package capacity and we require further information from their funding source.',
    ofSeveral:
      'There have been recent delayed payments or a support package capacity issue for 1 or more of your clients and we require further information.',
  },
  isOfClient: true,
  actions: [{ text: packageCapacity }],
  warningActions: [{ bullets: [packageCapacity] }],
};

const workNotShown: PaymentRisk = {
  description: 'We need more information and more detailed support notes about the recent support hours you submitted.',
  actions: [
    {
      text: 'Contact us and share more detailed support notes for the support you provided on these dates. We’ll use these notes to determine next steps.',
    },
    contactUs,
  ],
  warningActions: [
    {
      bullets: [
        'In future, add more detailed support notes. We’ll refer to these support notes to determine the next steps.',
      ],
    },
    { link: 'Support notes tips' },
  ],
};

const funding: PaymentRisk = {
  description: "We need more information about your client's funding.",
  isOfClient: true,
  actions: [{ text: disruption }],
  warningActions: [{ bullets: [disruption] }],
};

/** What workers read about each risk that the back end finds in a payment, by its code. */
export const paymentRisks: Partial<Record<string, PaymentRisk>> = {
  backdated_support_session: lateSubmission,
  backfilled_support_session: lateSubmission,
  client_unresponsive_to_zelvo_communication: {
    description: {
      ofOneClient: 'We couldn’t reach your client about payment of previous invoices.',
      ofSeveral: "We couldn't reach 1 or more of your clients about payment of previous invoices.",
    },
    isOfClient: true,
    actions: [{ text: overduePayment }, contactUs],
    warningActions: [{ bullets: [overduePayment] }, contactUs],
  },
  delayed_payment_on_multiple_invoices: clientCapacity,
  no_payment_history: clientCapacity,
  flat_rate_above_risk_level_for_support_session: {
    description:
      'The 24-hour rate for 1 or more of your support hours submissions could result in invoice rejection or payment delay.',
    actions: [
      {
        text: 'Consider the support provided during your recent 24-hour session(s), this could be a combination of active support, passive support and sleep, and check the price limits in the NDIS price guide and rules. You may need to adjust your rates and update the agreement and, once accepted, submit new support hours.',
      },
      priceGuide,
      priceLimits,
      {
        text: 'Or, if you believe your rates are correct for the type of support you’re providing, contact us with further information, including the relevant line items in the NDIS price guide.',
      },
      contactUs,
    ],
    warningActions: [
      {
        bullets: [
          'Review your 24-hour rate against the NDIS price guide and rules. Note that rates for 24-hour support can be a combination of active support, passive support and sleep, outlined in an agreement with a client.',
        ],
      },
      priceGuide,
      priceLimits,
    ],
  },
  fraud_suspected_work_not_completed: workNotShown,
  fraud_suspected_overservicing: workNotShown,
  fraud_suspected_client_sp_potentially_related: {
    description: 'We need to confirm whether you and your client are family members.',
    actions: familyMembers,
    warningActions: familyMembers,
  },
  funding_suspect_that_client_has_run_out: funding,
  funding_awaiting_confirmation_of_new_funding_source: funding,
  invoice_disputed_by_acct_holder_funding_organisation: {
    description: {
      ofOneClient: 'The account holder or funding source has flagged an issue with an invoice.',
      ofSeveral:
        'An account holder or funding source for 1 or more of your clients has flagged an issue with an invoice.',
    },
    actions: [{ text: disputeContext }, contactUs],
    warningActions: [{ bullets: [disputeContext] }, contactUs],
  },
  possibly_over_govts_price_cap_for_support_provided: {
    description:
      'Your hourly rate might exceed the maximum that can be charged for this service type under NDIS guidelines.',
    actions: [{ text: priceLimitAdvice }, priceGuide, priceLimits, ...eitherAmendOrContact, contactUs],
    warningActions: [{ bullets: [priceLimitAdvice] }, priceGuide, ...eitherAmendOrContact, contactUs, priceLimits],
  },
  sps_not_verified_for_services_provided: {
    description:
      'We need more information about the services you provide and your qualifications related to these services.',
    actions: [{ text: qualifications }, contactUs],
    warningActions: [{ bullets: [qualifications] }, contactUs],
  },
  termination_of_agreement_between_sp_client: {
    description: 'We need more information about the termination of a service agreement.',
    actions: [
      {
        text: 'Contact us with information about how and why your service agreement was terminated, including any issues that may have led to the termination of the agreement.',
      },
      contactUs,
    ],
    warningActions: [
      {
        bullets: [
          'In future, provide details of any issues if an agreement is terminated, so as not to delay payment.',
        ],
      },
    ],
  },
};
