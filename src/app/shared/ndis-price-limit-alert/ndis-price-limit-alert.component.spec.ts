import { TestBed } from '@angular/core/testing';
import { Phone } from '@core/device/phone';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { expect, it, vi } from 'vitest';
import { type LimitedRate, NdisPriceLimitAlertComponent } from './ndis-price-limit-alert.component';

const track = vi.fn();

async function show(rateData: LimitedRate, inputs: Record<string, unknown> = {}) {
  track.mockReset();
  TestBed.configureTestingModule({
    providers: [
      { provide: Phone, useValue: { ready: async () => {} } },
      { provide: AnalyticsService, useValue: { track } },
    ],
  });
  const fixture = TestBed.createComponent(NdisPriceLimitAlertComponent);
  for (const [name, value] of Object.entries({ rateData, ...inputs })) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  const [limit, check] = page.querySelectorAll<HTMLElement>('button[aria-expanded]');
  const press = async (button: HTMLElement) => {
    button.click();
    await fixture.whenStable();
  };
  return { text: () => page.textContent!.replace(/\s+/g, ' '), limit, check, press };
}

it('tells the most that can be charged, and why', async () => {
  const rate = { capRate: 1234.5, supportName: 'Cooking', supportType: 'Core', supportLocation: 'NSW' };
  const general = await show(rate, { shouldShowBudgetSupportTypeInformation: true });
  expect(general.text()).not.toContain('$');
  await general.press(general.limit);
  expect(general.text()).toContain('is $1,234.50/hr, inclusive of Zelvo’s client fee.');
  expect(general.text()).toContain('The rate you’ve entered is above a common NDIS price limit for:');

  TestBed.resetTestingModule();
  const budgetSupportTypes = [{ name: 'Meals' }];
  const own = await show({ ...rate, budgetSupportTypes }, { shouldShowBudgetSupportTypeInformation: true });
  await own.press(own.limit);
  expect(own.text()).toContain('This is for Cooking which aligns');
  expect(own.text()).toContain('NSW Non-remote');
});

it.each([
  [{ legacyAgreement: true }, '÷ 1.05 ='],
  [{}, '÷ 1.0795 ='],
])('with %j the limit is divided so: %s', async (priceLimitAlertData, formula) => {
  const { check, press, text } = await show({}, { priceLimitAlertData });
  await press(check);
  expect(text()).toContain(formula);
  expect(track).not.toHaveBeenCalled();
});

it('reports each opening of the first explanation', async () => {
  const rate: LimitedRate = {
    rateCents: 80,
    flatRate: false,
    rateSchedule: { weekday: true, publicHoliday: true, evening: true },
    budgetSupportTypes: [{ name: 'Meals' }, { name: 'Travel' }],
    dayOfWeekSelected: 'Weekday between 6am - 8pm',
  };
  const { limit, press } = await show(rate, { priceLimitAlertData: { agreementId: '9', clientId: '4' } });
  for (let presses = 0; presses < 3; presses++) await press(limit);
  expect(track).toHaveBeenCalledTimes(2);
  expect(track).toHaveBeenCalledWith(
    'sp_ndis_price_limit_alert_max_agreed_rate_explainer_accordion_opened',
    {
      agreementId: '9',
      agreedRate: 80,
      agreedTempRateId: '',
      agreedRateId: '',
      agreedRateName: undefined,
      dayOfWeekSelected: 'weekday, publicHoliday',
      timeOfDaySelected: 'evening',
      clientId: '4',
      rateType: 'hourly',
      workerType: undefined,
      agreementType: 'Standard',
      legacyAgreement: undefined,
      supportTypes: 'Meals,Travel',
      priceLimitAlertType: 'Weekday Daytime',
    },
    AnalyticsServicesNameEnum.SEGMENT_SERVICE,
  );
});

it('names a day with its time of day', async () => {
  const { limit, press } = await show({ dayOfWeekSelected: 'Saturday', timeOfDaySelected: 'evening' });
  await press(limit);
  expect(track.mock.lastCall![1].priceLimitAlertType).toBe('Saturday evening');
});
