/*
 * Holds the wording of the four support terms and turns stored terms into the texts the forms work
 * with. The questions and the empty set share the keys of SupportTerms, so a new term has to be
 * added to the question list, to noTerms and to toTexts alike. lastTerms fetches a list of
 * agreements, then the terms of one of them, and passes these through toTexts.
 */
import type { AgreementsService, AgreementSupportTerms } from '@domains/agreements/agreements.service';
import type { SupportTerms } from '@domains/agreements/offer';

/**
 * The name ties a question to the text it asks for; the keyof type rejects a name that
 * SupportTerms lacks.
 */
interface TermQuestion {
  name: keyof SupportTerms;
  label: string;
  description: string;
  examples: readonly string[];
}

/** In the calmer look the third asks for less. */
export const minimumHoursLabels = {
  streamlined: 'Finishing early and overtime (optional)',
  usual: 'Minimum hours, finishing early and overtime (optional)',
};

/**
 * The third entry carries the usual label. The list is a constant and knows nothing of the feature
 * flag, so whoever shows it has to swap in the streamlined label. Line breaks inside the template
 * strings are part of the example text.
 */
export const termQuestions: readonly TermQuestion[] = [
  {
    name: 'termsCancellingSessions',
    label: 'Cancelling sessions (optional)',
    description:
      'Set expectations about cancellations by you and your client by including minimum notice periods, how to cancel a session and if and when a charge may apply.',
    examples: [
      `If you need to cancel a session, please call or text me on [phone number]. If you give me less than 24 hours’ notice, I’ll charge the full session.

If I’m ill, I’ll call you as early as I can. I’ll tell you about planned leave two weeks ahead. While I’m away, you’ll need to find other support.`,
      'Please give me 48 hours’ notice if you need to cancel. Otherwise the full session fee applies.',
    ],
  },
  {
    name: 'termsChangingSessions',
    label: 'Changing or adding sessions (optional)',
    description:
      'State the notice you need if your client would like to add or change sessions and how to contact you.',
    examples: [
      'Please give me three to five days’ notice if you’d like to change the date, time or type of service. You can reach me on [phone number].',
      'We can extend a session when we both agree. For ongoing changes, we’ll amend this agreement with two weeks’ notice.',
    ],
  },
  {
    name: 'termsMinimumHours',
    label: minimumHoursLabels.usual,
    description:
      "State your minimum hours per session. For finishing early, state if you'll charge a full or partial hourly rate. For overtime, state how you'll charge.",
    examples: [
      'My minimum is two hours on weekdays and one hour on weekends. If we finish early, I’ll charge the full session as booked. Extra time is charged at the hourly rate.',
      'My minimum is one hour, then I charge in steps of 15 minutes. Overtime is charged at the rate of that day and time.',
    ],
  },
  {
    name: 'termsFeedback',
    label: 'Feedback, complaints or disputes (optional)',
    description:
      "State how you'd like your client to communicate feedback or suggestions on your work. Include the process for handing a complaint or dispute.",
    examples: [
      'If something isn’t right, please tell me in the Zelvo chat. You can raise serious issues with Zelvo’s trust and safety team. I’ll report any incident within 24 hours through the support hours form.',
      '[Client’s name] can send me feedback by email. Complaints can be sent to Zelvo by email.',
    ],
  },
];

/**
 * One shared object, also handed out by lastTerms. Copy it before changing a text, or every later
 * user of it sees the change.
 */
export const noTerms: SupportTerms = {
  termsCancellingSessions: '',
  termsChangingSessions: '',
  termsMinimumHours: '',
  termsFeedback: '',
};

/**
 * The amendment plays no part in the texts, so leaving it out lets callers pass terms that come
 * without one.
 */
type StoredTerms = Omit<AgreementSupportTerms, 'agreementAmendment'>;

/**
 * Renames the stored fields to the form's keys and turns null or undefined into ''. For example, {
 * supportCancel: 'A day before', supportChange: null } gives 'A day before' for cancelling and ''
 * for changing sessions.
 */
export const toTexts = (stored: StoredTerms): SupportTerms => ({
  termsCancellingSessions: stored.supportCancel ?? '',
  termsChangingSessions: stored.supportChange ?? '',
  termsMinimumHours: stored.supportMinHours ?? '',
  termsFeedback: stored.supportFeedback ?? '',
});

/** Of the worker's last agreement that is in force, whoever the client is. */
export async function lastTerms(agreementsService: AgreementsService): Promise<SupportTerms> {
  // Two requests, one after the other, since the second needs an id from the first. A failure of
  // either rejects the returned promise; only missing data falls back to noTerms.
  const { myClients } = await agreementsService.getActiveAgreementList('myClients');
  // The final node counts as the last agreement, so the result rests on the order in which the
  // service lists them. An empty list gives undefined, and the second request is then skipped.
  const last = myClients.nodes.at(-1);
  const stored = last && (await agreementsService.getAgreementSupportTermsById(last.id));
  return stored ? toTexts(stored) : noTerms;
}
