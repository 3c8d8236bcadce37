import { TestBed } from '@angular/core/testing';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AgreementsService } from '@domains/agreements/agreements.service';
import { Phone } from '@core/device/phone';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { of } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AgreementRatesFormComponent, type RatesValue } from './agreement-rates-form.component';

const limited = { priceLimitAlertType: 'Saturday', priceLimitAlertToDType: 'Evening', capRate: 60 };
const net = ({ baseRate }: { baseRate: number }) =>
  Promise.resolve({ rateWithFee: baseRate * 0.9, exceedCapRate: baseRate > 60, ...limited });
const getRates = vi.fn(net);
const addDialogToQueue = vi.fn();
const tellFailure = vi.fn();

const savedRate = (more: object) => ({
  id: '1',
  rateName: 'Weekday',
  rateDescription: null,
  flatRate: false,
  rateCents: 5410,
  rateSchedule: null,
  budgetSupportTypes: [],
  ...more,
});
const client = { id: '7', uuid: 'client-uuid', firstName: 'Mara' };
const agreed = (...agreementRates: object[]) => ({ id: '9', status: 'accepted', otherUser: client, agreementRates });

beforeEach(() => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  getRates.mockReset().mockImplementation(net);
  tellFailure.mockReset();
});
afterEach(() => vi.useRealTimers());

async function show(agreement: object, inputs: Record<string, unknown> = {}) {
  TestBed.configureTestingModule({
    providers: [
      { provide: Phone, useValue: {} },
      { provide: AgreementsService, useValue: { getRates, agreementSegmentCall: vi.fn() } },
      { provide: AnalyticsService, useValue: { track: vi.fn() } },
      { provide: ModalDialogService, useValue: { addDialogToQueue } },
      playOverlays({ tellFailure }),
    ],
  });
  const fixture = TestBed.createComponent(AgreementRatesFormComponent);
  const reports: RatesValue[] = [];
  fixture.componentInstance.valueChange.subscribe(value => reports.push(value));
  for (const [name, value] of Object.entries({ agreement, ...inputs })) fixture.componentRef.setInput(name, value);
  const page: HTMLElement = fixture.nativeElement;
  const settle = async (ms = 1000) => {
    await fixture.whenStable();
    await vi.advanceTimersByTimeAsync(ms);
    await fixture.whenStable();
  };
  await settle();
  const type = (amount: string, place = 0) => {
    const field = page.querySelectorAll('ion-input')[place]!;
    field.value = amount;
    field.dispatchEvent(new CustomEvent('ionInput', { detail: { value: amount } }));
  };
  const press = async (words: string) => {
    const buttons = [...page.querySelectorAll('zelvo-button')];
    buttons
      .find(({ textContent }) => textContent.trim() === words)!
      .querySelector('ion-button')!
      .click();
    await settle();
  };
  return {
    fixture,
    type,
    press,
    settle,
    last: () => reports.at(-1)!,
    text: () => page.textContent.replace(/\s+/g, ' '),
  };
}

it.each([
  [false, '', 'Enter an amount for this rate.'],
  [false, '45a', 'Provide a numeric value'],
  [false, '45.555', 'Provide a numeric value'],
  [false, '10000', 'Amount must be less than $10,000.'],
  [false, '30', 'Offer a minimum rate of $36 for active support under our terms of use.'],
  [true, '0.5', 'Please enter a value greater than 0'],
  [false, '45.', 'after fees is $40.50'],
  [false, '9999.99', 'after fees is $8999.99'],
  [true, '30', 'after fees is $27'],
])('with flat %s, an amount of "%s" is told: %s', async (flatRate, amount, words) => {
  const { type, settle, text, last } = await show(agreed(savedRate({ flatRate })));
  type(amount);
  await settle();
  expect(last().status).toBe(words.startsWith('after fees'));
  expect(text()).toContain(words);
});

it('waits for the price of the newest amount, whatever comes late', async () => {
  const { type, settle, last } = await show(agreed(savedRate({})));
  expect(last()).toMatchObject({ status: true, rates: [{ rateCents: 54.1, exceedCapRate: false }] });
  getRates.mockImplementationOnce(async question => {
    await new Promise(done => setTimeout(done, 5000));
    return net(question);
  });
  type('70');
  await settle(300);
  expect(last().status).toBe(false);
  type('50');
  await settle(300);
  expect(last()).toMatchObject({ status: true, rates: [{ rateCents: '50', exceedCapRate: false }] });
  await settle(6000);
  expect(last().rates[0]).toMatchObject({ rateWithFee: 45, exceedCapRate: false });
});

it('warns of an hourly rate above the limit, not of a flat one', async () => {
  const { last, text } = await show(
    agreed(savedRate({ rateCents: 7000 }), savedRate({ rateCents: 7000, flatRate: true })),
  );
  expect(last().rates.map(({ showCapRateBanner }) => showCapRateBanner)).toEqual([true, false]);
  expect(last().rates[0]!.priceLimitAlertType).toBe('Saturday, Evening (ends between 8pm - Midnight).');
  expect(text().match(/Rate exceeds NDIS price limit/g)).toHaveLength(1);
});

it('keeps a rate whose price was not found', async () => {
  getRates.mockRejectedValue(new Error('no answer'));
  const { press, last, text } = await show({ otherUser: client });
  expect(last()).toEqual({ rates: [], status: false });
  addDialogToQueue.mockReturnValueOnce(of({ data: undefined }));
  await press('Add rate');
  expect(last().status).toBe(false);
  const details = { rateName: 'Sleepover', flatRate: true, rateCents: '285.55', budgetSupportTypes: [] };
  addDialogToQueue.mockReturnValueOnce(of({ data: details }));
  await press('Add rate');
  expect(tellFailure).toHaveBeenCalledOnce();
  expect(last()).toMatchObject({ status: true, rates: [{ id: null, rateName: 'Sleepover', rateCents: 285.55 }] });
  expect(text()).toContain('Add another rate');
  expect(text()).not.toContain('Net rate');
});

it('a deleted rate no longer stands in the way', async () => {
  const { fixture, press, last, text } = await show(agreed(savedRate({ rateCents: 3000 }), savedRate({ id: '2' })));
  expect(last().status).toBe(false);
  expect(text()).not.toContain('Offer a minimum rate');
  fixture.componentRef.setInput('hasSubmitted', true);
  await fixture.whenStable();
  expect(text()).toContain('Offer a minimum rate');
  await press('Delete rate');
  expect(last()).toMatchObject({
    status: true,
    rates: [
      { id: '1', destroy: true },
      { id: '2', destroy: false },
    ],
  });
  await press('Delete rate');
  expect(last().status).toBe(false);
  expect(text()).toContain('Add a rate. All agreements must include at least one rate.');
});

it("begins a new offer with the rates of the worker's profile", async () => {
  const rates = [{ rateName: 'Weekday', dollars: '$1,040.00', flatRate: true, rateSchedule: null }];
  const profile = { workerProfile: { myType: ['Carer'], user: { id: '1', uuid: 'u' }, rates } };
  const { press, last, text } = await show({ otherUser: client, status: 'requested', id: '3' }, profile);
  expect(last().rates).toMatchObject([{ id: null, rateCents: 1040, flatRate: true }]);
  expect(text()).toContain('We’ve added your indicative rates');
  await press('Delete rate');
  expect(last()).toEqual({ rates: [], status: false });
  expect(text()).not.toContain('indicative rates');
});
