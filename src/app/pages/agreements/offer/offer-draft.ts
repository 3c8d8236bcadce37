import { signal } from '@angular/core';
import { isDeepEqual } from '@core/util/equality';
import type { SupportTerms } from '@domains/agreements/offer';
import type { RateValue } from './rates/rate-entry';
import type { OfferForm } from './schedule/offer-schedule';
import type { TravelValue } from './travel/agreement-travel-form.component';

interface Entered {
  service: ReturnType<OfferForm['getRawValue']>;
  rates: RateValue[];
  travel: TravelValue;
  terms: SupportTerms;
}

/**
 * What the worker has entered on the way to an offer. Each step writes its part here as it changes and begins with what it
 * finds, so that nothing is lost by going back or by a failed send.
 */
export class OfferDraft {
  form?: OfferForm;
  entered: Partial<Entered> = {};
  /** The same as it was before the worker changed anything. */
  private found: Partial<Entered> = {};
  /** Something would be lost. */
  readonly isChanged = signal(false);

  /** `found` is what stood there before, where that is something else. */
  enter(part: Partial<Entered>, found = part): void {
    this.found = { ...found, ...this.found };
    this.entered = { ...this.entered, ...part };
    this.isChanged.set(!isDeepEqual(wordsOf(this.entered), wordsOf(this.found)));
  }
}

/** Without what the app adds by itself. */
const wordsOf = ({ service, rates, travel, terms }: Partial<Entered>) => [
  service,
  rates?.map(({ rateName, rateDescription, flatRate, rateSchedule, budgetSupportTypes, destroy, rateCents }) => [
    [rateName, rateDescription, flatRate, destroy, Number(rateCents)],
    [rateSchedule, budgetSupportTypes],
  ]),
  travel?.includeTravelRate ? Number(travel.perKmTravelRate) : null,
  terms,
];
