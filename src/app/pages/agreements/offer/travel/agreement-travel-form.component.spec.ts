import { TestBed } from '@angular/core/testing';
import { Phone } from '@core/device/phone';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { expect, it } from 'vitest';
import { AgreementTravelFormComponent, type TravelValue } from './agreement-travel-form.component';

async function show(agreement: object) {
  TestBed.configureTestingModule({
    providers: [
      { provide: Phone, useValue: {} },
      { provide: FeatureFlagFacade, useValue: { isFeatureEnabled: () => Promise.resolve({}) } },
    ],
  });
  const fixture = TestBed.createComponent(AgreementTravelFormComponent);
  const reports: TravelValue[] = [];
  fixture.componentInstance.valueChange.subscribe(value => reports.push(value));
  fixture.componentRef.setInput('agreement', { otherUser: { id: '7' }, ...agreement });
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  const tell = async (element: string, event: string, detail: object = {}) => {
    page.querySelector(element)!.dispatchEvent(new CustomEvent(event, { detail }));
    await fixture.whenStable();
  };
  return {
    reports,
    text: () => page.textContent.replace(/\s+/g, ' '),
    tick: (checked: boolean) => tell('ion-checkbox', 'ionChange', { checked }),
    type: async (value: string) => {
      Object.assign(page.querySelector('ion-input')!, { value });
      await tell('ion-input', 'ionInput', { value });
      await tell('ion-input', 'ionBlur');
    },
  };
}

it.each([
  ['2.5', undefined],
  ['.97', undefined],
  ['', 'Rate must be at least $0.01.'],
  ['0.001', 'Rate must be at least $0.01.'],
  ['-1', 'Kilometre rate can’t be negative.'],
  ['1.5.5', 'Please enter a numeric value'],
  ['1,5', 'Please enter a numeric value'],
  ['free', 'Please enter a numeric value'],
])('of the rate "%s" it says: %s', async (rate, warning) => {
  const { reports, text, tick, type } = await show({});
  expect(reports).toEqual([]);
  await tick(true);
  expect(reports).toEqual([{ includeTravelRate: true, perKmTravelRate: '0.97', perKmTravelRateErrors: null }]);
  await type(rate);
  expect(reports.at(-1)!.perKmTravelRate).toBe(rate);
  expect(!!reports.at(-1)!.perKmTravelRateErrors).toBe(!!warning);
  if (warning) expect(text()).toContain(warning);
});

it('comes back with the agreed rate, not with what was typed', async () => {
  const { reports, tick, type } = await show({ travelExpenseFlag: true, perKmRateInDollars: 1.2 });
  await type('1.50');
  await tick(false);
  expect(reports.at(-1)).toEqual({ includeTravelRate: false, perKmTravelRateErrors: null });
  await tick(true);
  expect(reports.at(-1)!.perKmTravelRate).toBe(1.2);
});
