import { inject, Service } from '@angular/core';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';

const days = ['weekday', 'saturday', 'sunday', 'publicHoliday'];
const timesOfDay = ['daytime', 'evening', 'overnight'];

/** A rate as the forms hold it while it is agreed on; `rateCents` is what stands in the field: dollars. */
export interface AgreedRate {
  id?: string | null;
  tempRateId?: string | number | null;
  rateName?: string | null;
  rateCents?: number | string | null;
  flatRate?: boolean | null;
  /** The days and times at which it applies are true. */
  rateSchedule?: { [dayOrTime: string]: boolean | null | undefined } | null;
  budgetSupportTypes?: { name?: string | null }[] | null;
}

export interface RateEvent {
  agreementId?: string | null;
  rate?: AgreedRate | null;
  clientId?: string | null;
  workerType?: string | null;
  legacyAgreement?: boolean | null;
  priceLimitAlertType?: string | null;
}

/** Tells the analytics side what became of a rate. */
@Service()
export class RateEvents {
  private readonly analytics = inject(AnalyticsService);

  tell(event: string, data: RateEvent, includeAlertType = false): void {
    const { rate } = data;
    const marked = (flags: string[]) => flags.filter(flag => rate?.rateSchedule?.[flag]).join(', ');
    const properties = {
      agreementId: data.agreementId || '',
      agreedRate: rate?.rateCents || '',
      agreedTempRateId: rate?.tempRateId || '',
      agreedRateId: rate?.id || '',
      agreedRateName: rate?.rateName,
      dayOfWeekSelected: marked(days),
      timeOfDaySelected: marked(timesOfDay),
      clientId: data.clientId,
      rateType: rate?.flatRate ? 'flat' : 'hourly',
      workerType: data.workerType,
      agreementType: 'Standard',
      legacyAgreement: data.legacyAgreement,
      supportTypes: (rate?.budgetSupportTypes ?? []).map(({ name }) => name).join(','),
      ...(includeAlertType ? { priceLimitAlertType: data.priceLimitAlertType } : {}),
    };
    this.analytics.track(event, properties, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
  }
}
