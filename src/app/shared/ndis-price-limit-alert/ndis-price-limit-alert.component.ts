import { Component, computed, inject, input, output } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { UtilityService } from '@core/overlays/utility.service';
import { EventTrackingEnum } from '@core/services/analytics/event-tracking-enum';
import { BannerComponent } from '../banner/banner.component';
import { ButtonComponent } from '../button/button.component';
import { CollapsibleComponent } from '../collapsible/collapsible.component';
import { DollarsPipe } from '../money/dollars.pipe';
import { type AgreedRate, type RateEvent, RateEvents } from './rate-events.service';

/** A rate with the price limit that the back end found for it. */
export interface LimitedRate extends AgreedRate {
  /** Dollars an hour, the client's fee included. */
  capRate?: number | null;
  /** When the limit applies, as a sentence. */
  priceLimitAlertType?: string | null;
  supportName?: string | null;
  supportType?: string | null;
  supportLocation?: string | null;
  dayOfWeekSelected?: string | null;
  timeOfDaySelected?: string | null;
}

/** One and the client's fee: 5 % on legacy agreements, 7.95 % on the others. */
const divisors = { legacy: 1.05, current: 1.0795 };

/** Warns a worker under the rate field that hours at this rate would not be paid, and tells what can be charged. */
@Component({
  selector: 'app-ndis-price-limit-alert',
  imports: [BannerComponent, ButtonComponent, CollapsibleComponent, DollarsPipe],
  templateUrl: './ndis-price-limit-alert.component.html',
  styleUrl: './ndis-price-limit-alert.component.scss',
})
export class NdisPriceLimitAlertComponent {
  private readonly rateEvents = inject(RateEvents);
  private readonly utility = inject(UtilityService);

  readonly rateData = input.required<LimitedRate>();
  readonly priceLimitAlertData = input<Omit<RateEvent, 'rate'>>({});
  readonly shouldShowBudgetSupportTypeInformation = input(false);
  readonly editRate = output<void>();

  protected readonly explainerOpened =
    EventTrackingEnum.SP_NDIS_PRICE_LIMIT_ALERT_MAX_AGREED_RATE_EXPLAINER_ACCORDION_OPENED;
  protected readonly showSupportTypesBanner = computed(
    () => this.shouldShowBudgetSupportTypeInformation() && !!this.rateData().budgetSupportTypes?.length,
  );
  protected readonly divisor = computed(
    () => divisors[this.priceLimitAlertData().legacyAgreement ? 'legacy' : 'current'],
  );

  triggerSegmentEvent(event: string): void {
    const rate = this.rateData();
    const dayTime = [rate.dayOfWeekSelected, rate.timeOfDaySelected].filter(Boolean).join(' ');
    const priceLimitAlertType = dayTime === 'Weekday between 6am - 8pm' ? 'Weekday Daytime' : dayTime;
    this.rateEvents.tell(event, { priceLimitAlertType, ...this.priceLimitAlertData(), rate }, true);
  }

  openWhyThereArePriceLimitsLink(): void {
    const article = '/help_centre/ndis-price-limits-what-all-disability-support-workers-should-know/';
    void this.utility.openExternalLink(AppConfig.links.website + article);
  }

  openViewNdisPriceLimits(): void {
    void this.utility.openExternalLink(`${AppConfig.links.ndis}/providers/pricing-arrangements`);
  }

  onEditClick(): void {
    this.editRate.emit();
  }
}
