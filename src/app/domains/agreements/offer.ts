import type { Dollars } from '@core/util/money';
import type { EditableAgreement, RateSchedule } from './agreement-record';

/** The client as the steps of an offer need them: from an agreement, a conversation or the person's own record. */
export interface OfferClient {
  id: string;
  uuid?: string | null;
  firstName?: string | null;
  displayName?: string | null;
  accountType?: string | null;
  avatar?: { small?: string | null } | null;
  profile?: { typeOfCare?: string | null } | null;
  ndisAgencyManaged?: boolean | null;
  disablePerKmTravel?: boolean | null;
  organisation?: { businessName?: string | null } | null;
  coordinator?: { truncatedName?: string | null } | null;
}

export interface OfferJob {
  id: string;
  uuid?: string | null;
  frequency?: string | null;
}

/**
 * What the steps of an offer work on: a new offer, which knows little more than its client, or an agreement opened for
 * editing. No step changes it; what the worker enters travels as `RatesAndTerms`.
 */
export type OfferedAgreement = Partial<Omit<EditableAgreement, 'otherUser' | 'job' | 'ndisPlan'>> & {
  otherUser: OfferClient;
  job?: OfferJob | null;
};

/** What the steps end with once the offer was sent. */
export interface SentOffer {
  id: string;
  uuid?: string | null;
  job?: { uuid?: string | null } | null;
}

/** A rate as step 3 hands it back. */
export interface OfferedRate {
  /** Null for a new rate. */
  id: string | null;
  rateName: string;
  rateDescription?: string | null;
  rateScheduleAttributes: RateSchedule;
  rateDollars: Dollars;
  flatRate: boolean;
  /** A stored rate that the worker removed. */
  _destroy: boolean;
  /** The rate's key on this device. */
  tempRateId?: string | null;
  /** Only for a client who uses service categories. */
  budgetSupportTypes?: ServiceCategory[];
}

export interface ServiceCategory {
  id: string;
  name: string;
  displayName: string;
  isAdminOnlyType?: boolean;
}

/** What step 4 closes with. */
export interface SupportTerms {
  termsCancellingSessions: string;
  termsChangingSessions: string;
  termsMinimumHours: string;
  termsFeedback: string;
}

/** What step 3 closes with, once step 4 has closed. */
export interface RatesAndTerms extends SupportTerms {
  rates: OfferedRate[];
  is_travel_expense: boolean | null;
  per_km_travel_rate: Dollars | null;
  workerType?: string;
}

/** As it will be if the client agrees: every value of the pending changes stands in the place of the agreement's own. */
export function withPendingChanges<Offered extends OfferedAgreement>(agreement: Offered): Offered {
  if (!agreement.agreementAmendment) return agreement;
  const { id: _, travelExpenseFlag = null, perKmRateInDollars = null, ...changes } = agreement.agreementAmendment;
  return { ...agreement, ...changes, travelExpenseFlag, perKmRateInDollars };
}
