import { type ValidatorFn, Validators } from '@angular/forms';
import type { Dollars } from '@core/util/money';
import type { AgreementQuery } from './agreement.generated';
import type { AgreementQuery as AmendmentQuery } from './agreement-amendment.generated';
import type { AgreementQuery as TravelQuery } from './agreement-travel.generated';

/** The agreement with every detail. */
export type Agreement = NonNullable<AgreementQuery['agreement']>;
export type AgreementRate = Agreement['agreementRates'][number];
export type PendingChanges = NonNullable<NonNullable<AmendmentQuery['agreement']>['agreementAmendment']>;
export type TravelDetail = NonNullable<TravelQuery['agreement']>;
/** What the worker proposed and the client has not answered yet. */
export type AgreementAmendment = PendingChanges & Partial<NonNullable<TravelDetail['agreementAmendment']>>;

/** With everything that the screens need which show or change it. */
export type EditableAgreement = Omit<Agreement, 'otherUser'> & {
  otherUser: Agreement['otherUser'] & TravelDetail['otherUser'];
  agreementAmendment: AgreementAmendment | null;
};

/** In these the two work together. */
export const ACTIVE_AGREEMENT_STATUSES = [
  'accepted',
  'amendments_declined',
  'amendments_accepted',
  'agreement_amended',
] as const;

export const isActive = (status?: string | null) => (ACTIVE_AGREEMENT_STATUSES as readonly unknown[]).includes(status);

/** For a worker, one that the client asked for is as new as one that nobody knows of. */
export const isNew = (status?: string | null) => !status || status === 'requested';

export const WEEK_DAYS = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'] as const;

export const DAY_OF_WEEK_DESCRIPTIONS = {
  weekday: 'Weekday (Mon-Fri)',
  saturday: 'Saturday',
  sunday: 'Sunday',
  publicHoliday: 'Public Holiday',
};
export const TIME_OF_DAY_DESCRIPTIONS = {
  daytime: 'Daytime (ends between 6am - 8pm)',
  evening: 'Evening (ends between 8pm - Midnight)',
  overnight: 'Overnight active (starts and/or ends between Midnight - 6am)',
};

/** When a rate applies: on the marked days, at the marked times. */
export type RateSchedule = Record<
  keyof typeof DAY_OF_WEEK_DESCRIPTIONS | keyof typeof TIME_OF_DAY_DESCRIPTIONS,
  boolean
>;
/** As records carry it that may lack some of it. */
export type PartOfSchedule = { [Flag in keyof RateSchedule]?: boolean | null };

export const EMPTY_RATE_SCHEDULE: Readonly<RateSchedule> = {
  weekday: false,
  saturday: false,
  sunday: false,
  publicHoliday: false,
  daytime: false,
  evening: false,
  overnight: false,
};

/** The labels of the marked flags, or their keys, as one text. */
export function describeSchedule(
  labels: Record<string, string>,
  schedule: PartOfSchedule | null | undefined,
  withKeys = false,
): string {
  const marked = Object.entries(labels).filter(([flag]) => schedule?.[flag as keyof RateSchedule]);
  return marked.map(([flag, label]) => (withKeys ? flag : label)).join(', ');
}

export const CLIENT_FEE = { currentFee: '7.95%', legacyFee: '5%' };
export const ZELVO_SUPPORT_PROVIDER_FEE = '10%';

/** Agreements from before the client's fee rose keep the old one. */
export const clientFeeOf = ({ grandfatheredAt }: { grandfatheredAt?: string | null }) =>
  grandfatheredAt ? CLIENT_FEE.legacyFee : CLIENT_FEE.currentFee;

/** For an hour. */
export const MINIMUM_AGREEMENT_RATE: Dollars = 36;
/** For a whole session. */
export const MINIMUM_FLAT_RATE: Dollars = 1;
export const MAXIMUM_AMOUNT: Dollars = 9999.99;

/** Of an agreed rate in dollars, as it is typed. */
export function rateAmountValidators(isFlat: boolean, minimumHourlyRate = MINIMUM_AGREEMENT_RATE): ValidatorFn[] {
  return [
    Validators.required,
    Validators.pattern(/^\d+(\.\d{0,2})?$/),
    Validators.min(isFlat ? MINIMUM_FLAT_RATE : minimumHourlyRate),
    Validators.max(MAXIMUM_AMOUNT),
  ];
}
