import type { OfferAttributes } from '@domains/agreements/agreements.service';
import type { OfferedAgreement, RatesAndTerms } from '@domains/agreements/offer';
import { type OfferForm, scheduleOf } from './schedule/offer-schedule';

/** What all steps together say, as the back end takes it. Whose agreement it is stands in front. */
export function offerAttributes(agreement: OfferedAgreement, form: OfferForm, entered: RatesAndTerms): OfferAttributes {
  return {
    ...(agreement.id ? { id: agreement.id } : { consumerUserId: agreement.otherUser.id }),
    postedJobId: agreement.job?.id ?? null,
    ratesInDollars: entered.rates.map(rate => ({
      id: rate.id,
      rateName: rate.rateName,
      rateDescription: rate.rateDescription,
      rateScheduleAttributes: rate.rateScheduleAttributes,
      rateDollars: rate.rateDollars,
      flatRate: rate.flatRate,
      _destroy: rate._destroy,
      ...(rate.budgetSupportTypes && { budgetSupportTypes: rate.budgetSupportTypes.map(({ id }) => id) }),
    })),
    ...scheduleOf(form),
    travelExpenseFlag: entered.is_travel_expense,
    perKmRateDollars: entered.per_km_travel_rate,
    supportCancel: entered.termsCancellingSessions,
    supportChange: entered.termsChangingSessions,
    supportFeedback: entered.termsFeedback,
    supportMinHours: entered.termsMinimumHours,
  };
}
