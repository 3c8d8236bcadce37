import {
  type Agreement,
  type AgreementRate,
  type EditableAgreement,
  WEEK_DAYS,
} from '@domains/agreements/agreement-record';
import type { AgreementSupportTerms } from '@domains/agreements/agreements.service';
import { withPendingChanges } from '@domains/agreements/offer';
import { asWritten, type DateFormat, dateText } from '@core/dates';
import { isDeepEqual } from '@core/util/equality';

/** A client sees what was proposed while they have not answered; a worker sees it only before the first answer. */
const showsProposal = (status: string, isClient: boolean) => isClient || status === 'initiated';

export function amendInfoForAgreement(agreement: EditableAgreement, isClient: boolean): EditableAgreement {
  if (!showsProposal(agreement.status, isClient)) return agreement;
  const { travelExpenseFlag, perKmRateInDollars } = agreement;
  const proposed = withPendingChanges(agreement);
  return isClient ? proposed : { ...proposed, travelExpenseFlag, perKmRateInDollars };
}

/** An agreement with all that a client agrees to, as one read brings it. */
export interface AgreementWithTerms {
  agreement: EditableAgreement;
  /** Nothing when they could not be read. */
  terms: AgreementSupportTerms | null;
  /** The client's fee. */
  feePercentage?: number;
}

/** Whether the worker has offered something that the client can say yes to. */
export const awaitsAnswer = ({ isRequested, isAccepted, status, agreementAmendment }: EditableAgreement) =>
  !isRequested && status !== 'terminated' && (!isAccepted || !!agreementAmendment);

/** What the client's yes would hold for, by what it says. Nothing while there is nothing to say yes to. */
export function agreedTo({ agreement, terms }: AgreementWithTerms): unknown {
  if (!awaitsAnswer(agreement)) return undefined;
  const { agreedService, agreementRates, travelExpenseFlag, perKmRateInDollars, ...rest } =
    withPendingChanges(agreement);
  const { agreedOnSchedule, scheduleSummary, sessionSummaries, expectedStartDate, expectedEndDate } = rest;
  return [
    agreedService,
    agreementRates.map(({ id: _, ...rate }) => rate),
    travelExpenseFlag && perKmRateInDollars,
    [agreedOnSchedule, scheduleSummary, sessionSummaries, expectedStartDate, expectedEndDate],
    terms && amendTerms(terms, agreement.status, true),
  ];
}

/** Whether the pending changes name other times than those that hold, which planned sessions could follow. */
export function hasNewTimes({ daysAndTimes, agreementAmendment }: EditableAgreement): boolean {
  const proposed = agreementAmendment?.daysAndTimes;
  return WEEK_DAYS.some(day => proposed?.[day]?.expectedSessions?.length) && !isDeepEqual(proposed, daysAndTimes);
}

export const agreementSupportTitles = {
  supportCancel: 'Cancelling sessions',
  supportChange: 'Changing or adding sessions',
  supportMinHours: 'Minimum hours, finishing early and overtime',
  supportFeedback: 'Feedback, complaints or disputes',
};
export type SupportTermTexts = Pick<AgreementSupportTerms, keyof typeof agreementSupportTitles>;

export const amendTerms = (terms: AgreementSupportTerms, status: string, isClient: boolean): SupportTermTexts =>
  (showsProposal(status, isClient) && terms.agreementAmendment) || terms;

export interface Schedule {
  summary?: string | null;
  start: string;
  /** Each with its day and its time, where it names both. */
  sessions: string[][];
  end: string;
}

/** When support takes place, in words; nothing while the two have not settled it. */
export function scheduleOf(agreement: Agreement | EditableAgreement): Schedule | null {
  if (!agreement.agreedOnSchedule) return null;
  const { jobFrequency, jobOccurrence, scheduleSummary, sessionSummaries } = agreement;
  const isOngoing = jobFrequency === 'ongoing';
  const dateOf = (text: string | null, format: DateFormat) => (text ? dateText(asWritten(text), format) : '');
  const start = jobFrequency && dateOf(agreement.expectedStartDate, isOngoing ? 'agreement' : 'agreementOnce');
  const sessions = isOngoing ? (sessionSummaries ?? []) : [];
  const end = isOngoing ? dateOf(agreement.expectedEndDate, 'agreement') : '';
  const every = jobOccurrence === 'weekly' && sessions.length ? ', every' : '';
  return {
    summary: scheduleSummary,
    start: start ? `Expected to start on ${start}${every}` : '',
    sessions: sessions.map(session => (jobOccurrence === 'weekly' ? dayAndTime(session) : [session])),
    end: end && `Ending on ${end}`,
  };
}

/** A time may break between its two ends, but not within one. */
const dayAndTime = (session: string) => session.replace(/ (?=[ap]m\b)/gi, '\u00a0').split(/\s+(?=\d)(.*)/s, 2);

export interface ShownRate {
  rate: AgreementRate;
  /** What the rate is now, while changes are pending: null for a new one. */
  now?: AgreementRate | null;
  /** The rate goes with the changes. */
  isRemoved?: true;
}

/** Several rates may have one name: the surest sign that two are one and the same comes first. */
const signs: ((one: AgreementRate, other: AgreementRate) => boolean)[] = [
  (one, other) => one.id === other.id,
  (one, other) => isNamedAlike(one, other) && isDeepEqual(one.rateSchedule, other.rateSchedule),
  isNamedAlike,
];

function isNamedAlike(one: AgreementRate, other: AgreementRate): boolean {
  return one.rateName === other.rateName && one.flatRate === other.flatRate;
}

/** The agreement's rates, each beside what it was before the changes that are pending. */
export function ratesBeside(rates: AgreementRate[], standing?: AgreementRate[]): ShownRate[] {
  if (!standing) return rates.map(rate => ({ rate }));
  const before = new Map<AgreementRate, AgreementRate>();
  const left = new Set(standing);
  for (const isSame of signs) {
    for (const rate of rates) {
      const now = before.has(rate) ? undefined : [...left].find(other => isSame(rate, other));
      if (!now) continue;
      before.set(rate, now);
      left.delete(now);
    }
  }
  return [
    ...rates.map(rate => ({ rate, now: before.get(rate) ?? null })),
    ...[...left].map(rate => ({ rate, now: rate, isRemoved: true as const })),
  ];
}
