/*
 * Defines what the two sides of an agreement settle, and turns what a worker sends into such
 * terms. newTerms lays the sent attributes over the standing terms, converts the rates to cents
 * and has check refuse the result if a field is wrong. Nothing here touches stored records, so
 * callers save what comes back. The last functions put the schedule into words for people to read.
 */
import { Refusal } from '../domain.ts';

/**
 * Starts on Monday, and timingsOf works out dates from the position in this list, so the order
 * matters.
 */
export const weekDays = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'] as const;

interface Day {
  /**
   * A day that isn't expected must have no sessions, or check refuses the terms.
   */
  expected: boolean;
  expectedSessions: { startAt: string; endAt: string }[];
}

export interface AgreementRate {
  id: string;
  rateName: string;
  rateDescription: string | null;
  flatRate: boolean;
  rateCents: number;
  rateSchedule: Record<string, boolean>;
  categoryIds: string[];
}

/** What two people owe each other. */
export interface Terms {
  agreedService: string;
  /** None until the worker has made an offer. */
  agreementRates: AgreementRate[];
  jobFrequency: 'once_off' | 'ongoing';
  jobOccurrence: 'weekly' | 'fortnightly' | 'monthly' | 'other' | null;
  agreedOnSchedule: boolean;
  /**
   * ISO text, which timingsOf parses. It may be missing only if no schedule was agreed on.
   */
  expectedStartDate: string | null;
  expectedEndDate: string | null;
  scheduleDescription: string | null;
  daysAndTimes: Record<(typeof weekDays)[number], Day>;
  travelExpenseFlag: boolean;
  /**
   * In dollars, unlike the rates. Newly made terms without travel expenses have it undefined.
   */
  perKmRateInDollars?: number;
  supportCancel: string;
  supportChange: string;
  supportMinHours: string;
  supportFeedback: string;
}

/** As a worker sends them. */
export interface OfferAttributes extends Partial<
  Omit<Terms, 'agreementRates' | 'perKmRateInDollars' | 'travelExpenseFlag'>
> {
  id?: string;
  consumerUserId?: string;
  postedJobId?: string;
  travelExpenseFlag?: boolean | null;
  perKmRateDollars?: number | null;
  /**
   * The full list each time. A standing rate that isn't sent is gone from the new terms, just like
   * one marked with _destroy.
   */
  ratesInDollars: {
    id?: string | null;
    rateName: string;
    rateDescription?: string | null;
    flatRate: boolean;
    rateDollars: number;
    rateScheduleAttributes: Record<string, boolean>;
    _destroy: boolean;
    budgetSupportTypes?: string[];
  }[];
}

/**
 * termsOf copies by this list, so a new field of Terms must be added here too. The compiler checks
 * that each name exists but not that none is left out.
 */
export const termNames = [
  'agreedService',
  'agreementRates',
  'jobFrequency',
  'jobOccurrence',
  'agreedOnSchedule',
  'expectedStartDate',
  'expectedEndDate',
  'scheduleDescription',
  'daysAndTimes',
  'travelExpenseFlag',
  'perKmRateInDollars',
  'supportCancel',
  'supportChange',
  'supportMinHours',
  'supportFeedback',
] as const satisfies (keyof Terms)[];

const occurrences = ['weekly', 'fortnightly', 'monthly', 'other'];
/**
 * Two digits for the hour and a 12-hour clock: "09:00 am" passes, "9:00 am" and "13:00 pm" don't.
 */
const clockTime = /^(0[1-9]|1[0-2]):[0-5]\d (am|pm)$/;

/**
 * Makes new objects on each call, so two agreements don't share their days.
 */
export const noDays = () =>
  Object.fromEntries(
    weekDays.map(day => [day, { expected: false, expectedSessions: [] }]),
  ) as unknown as Terms['daysAndTimes'];

/** Those of an agreement, without what else it holds. */
export const termsOf = (agreement: Terms) =>
  Object.fromEntries(termNames.map(name => [name, agreement[name]])) as unknown as Terms;

/**
 * A starting point and not valid by itself, since check asks for a service, a rate and a start
 * date.
 */
export const emptyTerms = (): Terms => ({
  agreedService: '',
  agreementRates: [],
  jobFrequency: 'ongoing',
  jobOccurrence: 'weekly',
  agreedOnSchedule: true,
  expectedStartDate: null,
  expectedEndDate: null,
  scheduleDescription: null,
  daysAndTimes: noDays(),
  travelExpenseFlag: false,
  supportCancel: '',
  supportChange: '',
  supportMinHours: '',
  supportFeedback: '',
});

/** What the attributes make of the terms that stand, or a refusal that names the fields. */
export function newTerms(standing: Terms, attributes: OfferAttributes, nextId: () => string): Terms {
  const { ratesInDollars, travelExpenseFlag, perKmRateDollars, jobOccurrence, ...sent } = attributes;
  // These point to records and aren't terms, so they are taken out before the rest is copied.
  const { id: _, consumerUserId: __, postedJobId: ___, ...texts } = sent;
  // Null or nothing sent keeps the standing choice, while false turns it off.
  const isCharged = travelExpenseFlag ?? standing.travelExpenseFlag;
  const known = new Set(standing.agreementRates.map(({ id }) => id));
  // Later entries win. Text fields left undefined keep the standing value, but null replaces it. A
  // rate keeps its id only if the standing terms know it, so a made-up id is swapped for a new
  // one. Rounding is needed because 19.99 * 100 is 1998.9999999999998, which has to become 1999
  // cents.
  const terms = {
    ...termsOf(standing),
    ...Object.fromEntries(Object.entries(texts).filter(([, value]) => value !== undefined)),
    jobOccurrence: attributes.jobFrequency === 'once_off' ? null : (jobOccurrence ?? null),
    agreementRates: ratesInDollars
      .filter(({ _destroy }) => !_destroy)
      .map(rate => ({
        id: rate.id && known.has(rate.id) ? rate.id : nextId(),
        rateName: rate.rateName,
        rateDescription: rate.rateDescription ?? null,
        flatRate: rate.flatRate,
        rateCents: Math.round(rate.rateDollars * 100),
        rateSchedule: rate.rateScheduleAttributes,
        categoryIds: rate.budgetSupportTypes ?? [],
      })),
    travelExpenseFlag: isCharged,
    perKmRateInDollars: isCharged ? (perKmRateDollars ?? standing.perKmRateInDollars) : undefined,
  };
  // Throws before anything is returned, so a caller never gets terms that were refused.
  check(terms);
  return terms;
}

function check(terms: Terms): void {
  const days = Object.values(terms.daysAndTimes);
  const sessions = days.flatMap(({ expectedSessions }) => expectedSessions);
  const times = sessions.flatMap(({ startAt, endAt }) => [startAt, endAt]);
  const isOngoing = terms.agreedOnSchedule && terms.jobFrequency === 'ongoing';
  // Written as a negated range so that NaN is refused too. An hourly rate of 3599 cents is too
  // low, while a flat rate may go down to 100. Both must stay below 1,000,000.
  const isRateWrong = ({ flatRate, rateCents }: AgreementRate) =>
    !(rateCents >= (flatRate ? 100 : 3600) && rateCents < 1_000_000);
  // Each entry is a message or something falsy. All fields are worked out before refusing, so the
  // worker sees every problem at once.
  const refusals = {
    agreed_service: !terms.agreedService.trim() && "can't be blank",
    rates: !terms.agreementRates.length
      ? 'must include at least one rate'
      : terms.agreementRates.some(isRateWrong) && 'must be at least $36 an hour and less than $10,000',
    rate_name: terms.agreementRates.some(({ rateName }) => !rateName.trim()) && "can't be blank",
    expected_start_date: terms.agreedOnSchedule && !terms.expectedStartDate && "can't be blank",
    job_occurrence: isOngoing && !occurrences.includes(terms.jobOccurrence ?? '') && 'is not included in the list',
    days_and_times:
      (times.some(time => !clockTime.test(time)) && 'are no times') ||
      (days.some(day => !day.expected && day.expectedSessions.length) && 'are given for a day without support'),
    per_km_rate: terms.travelExpenseFlag && !(Number(terms.perKmRateInDollars) >= 0.01) && 'must be at least $0.01',
  };
  const refused = Object.entries(refusals).filter(([, refusal]) => refusal);
  if (!refused.length) return;
  // Each message goes in a list of its own, as in rates: ["must include at least one rate"].
  const validation = Object.fromEntries(refused.map(([field, refusal]) => [field, [String(refusal)]]));
  throw new Refusal('Some details are missing', { code: 'VALIDATION_ERROR', validation });
}

const often = {
  weekly: 'Every week',
  fortnightly: 'Every fortnight',
  monthly: 'Every month',
  other: 'Ongoing support',
};
const title = (word: string) => word[0]!.toUpperCase() + word.slice(1);
/**
 * Turns "09:00 am" into "9:00 am" and leaves "10:00 am" as it is.
 */
const plainTime = (time: string) => time.replace(/^0/, '');

/** Each weekly session in words; without a weekly pattern, what the worker wrote. */
export function sessionSummaries({ jobOccurrence, daysAndTimes, scheduleDescription }: Terms): string[] {
  if (jobOccurrence !== 'weekly') return scheduleDescription ? [scheduleDescription] : [];
  // Goes by weekDays, so the lines run from Monday on whatever the key order of daysAndTimes. A
  // line reads "Tuesday 9:00 am - 11:00 am".
  return weekDays.flatMap(day =>
    daysAndTimes[day].expectedSessions.map(
      ({ startAt, endAt }) => `${title(day)} ${plainTime(startAt)} - ${plainTime(endAt)}`,
    ),
  );
}

export function scheduleSummary(terms: Terms): string | null {
  if (!terms.agreedOnSchedule) return null;
  if (terms.jobFrequency === 'once_off') return 'One session';
  // Two weekly sessions give "2 sessions a week". A weekly pattern without sessions falls back to
  // "Every week", and a missing occurrence to "Ongoing support".
  const count = terms.jobOccurrence === 'weekly' ? sessionSummaries(terms).length : 0;
  return count ? `${count} ${count === 1 ? 'session' : 'sessions'} a week` : often[terms.jobOccurrence ?? 'other'];
}
