import { signal } from '@angular/core';
import { FormControl, Validators } from '@angular/forms';
import { rateAmountValidators, type RateSchedule } from '@domains/agreements/agreement-record';
import type { ServiceCategory } from '@domains/agreements/offer';
import type { Dollars } from '@core/util/money';
import type { LimitedRate } from '@shared/ndis-price-limit-alert/ndis-price-limit-alert.component';
import type { RatePrice } from './rate-price';

/** A rate without its amount, which stands in a field. */
export interface RateRecord {
  /** Null until the agreement is sent. */
  id: string | null;
  /** Its key on this device. */
  tempRateId: string;
  rateName: string;
  rateDescription: string | null;
  flatRate: boolean;
  rateSchedule: RateSchedule | null;
  budgetSupportTypes: ServiceCategory[];
  /** The worker took it away. It stays, so that the back end hears of it. */
  destroy: boolean;
}

/** What the form reports of each rate. */
export type RateValue = RateRecord &
  LimitedRate & {
    /** Dollars, as they were typed. */
    rateCents: Dollars | string | null;
    rateWithFee?: number;
    exceedCapRate: boolean;
    showCapRateBanner: boolean;
  };

export class RateEntry {
  readonly rate;
  readonly amount: FormControl<Dollars | string | null>;
  readonly price: RatePrice;

  constructor(
    rate: RateRecord,
    private readonly agreedAmount: Dollars | string | null,
    makePrice: (entry: RateEntry) => RatePrice,
  ) {
    this.rate = signal(rate);
    this.amount = new FormControl(agreedAmount, control =>
      Validators.compose(rateAmountValidators(this.rate().flatRate))!(control),
    );
    this.price = makePrice(this);
  }

  /** What stood in the field doesn't matter any more. */
  remove(): void {
    this.rate.update(rate => ({ ...rate, destroy: true }));
    this.amount.reset(this.agreedAmount, { emitEvent: false });
  }

  isValid(): boolean {
    return this.amount.valid && !!this.rate().rateName.trim();
  }
}
