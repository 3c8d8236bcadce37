import type { SupportTerms } from '@domains/agreements/offer';
import type { RateValue } from './rates/rate-entry';
import type { OfferForm } from './schedule/offer-schedule';
import type { TravelValue } from './travel/agreement-travel-form.component';

/**
 * What the worker has entered on the way to an offer. Each step writes its part here as it changes and begins with what it
 * finds, so that nothing is lost by going back or by a failed send.
 */
export interface OfferDraft {
  service?: OfferForm;
  rates?: RateValue[];
  travel?: TravelValue;
  terms?: SupportTerms;
}
