import { TestBed } from '@angular/core/testing';
import { EMPTY_RATE_SCHEDULE } from '@domains/agreements/agreement-record';
import { AgreementsService } from '@domains/agreements/agreements.service';
import { Phone } from '@core/device/phone';
import { putModalAround } from '@core/overlays/modal.fixture';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { RateDetailsComponent } from './rate-details.component';

const getRates = vi.fn();
const dismiss = vi.fn();
const category = (id: string) => ({ id, name: id, displayName: `Category ${id}`, isAdminOnlyType: false });
const weekday = { ...EMPTY_RATE_SCHEDULE, weekday: true, evening: true };
const saved = { rateCents: 54.1, netRate: 48.69, rateName: 'Weekday', rateSchedule: weekday };

beforeEach(() => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  getRates.mockReset().mockResolvedValue({ rateWithFee: 45, exceedCapRate: false });
  dismiss.mockReset();
});
afterEach(() => {
  vi.useRealTimers();
  document.body.innerHTML = '';
});

async function show(inputs: Record<string, unknown>) {
  TestBed.configureTestingModule({
    providers: [
      { provide: Phone, useValue: {} },
      { provide: AgreementsService, useValue: { getRates } },
      playOverlays(),
    ],
  });
  const fixture = TestBed.createComponent(RateDetailsComponent);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  const page: HTMLElement = fixture.nativeElement;
  putModalAround(fixture, dismiss);
  const settle = async (ms = 1000) => {
    await fixture.whenStable();
    await vi.advanceTimersByTimeAsync(ms);
    await fixture.whenStable();
  };
  await settle();
  const tell = async (element: Element | null | undefined, event: string, detail: object) => {
    element!.dispatchEvent(new CustomEvent(event, { detail }));
    await fixture.whenStable();
  };
  return {
    settle,
    text: () => page.textContent.replace(/\s+/g, ' '),
    type: (place: number, value: string) => {
      const field = page.querySelectorAll('ion-input')[place]!;
      field.value = value;
      return tell(field, 'ionInput', { value });
    },
    tick: (words: string, checked = true) =>
      tell(
        [...page.querySelectorAll('ion-checkbox')].find(({ textContent }) => textContent.includes(words)),
        'ionChange',
        { checked },
      ),
    choose: (value: boolean) => tell(page.querySelector('ion-radio-group'), 'ionChange', { value }),
    save: async () => {
      page.querySelector<HTMLElement>('ion-footer ion-button')!.click();
      await fixture.whenStable();
      return dismiss.mock.lastCall?.[0];
    },
  };
}

it('asks for nothing until something changes, and once for what is typed', async () => {
  const { type, tick, settle, text } = await show(saved);
  expect(text()).toContain('Net rate you will be paid after fees is $48.69');
  expect(getRates).not.toHaveBeenCalled();
  await type(2, '5');
  await settle(300);
  await type(2, '50');
  await settle();
  expect(getRates).toHaveBeenCalledOnce();
  expect(getRates.mock.lastCall![0]).toMatchObject({ baseRate: 50, timeAndPlace: { rateSchedule: weekday } });
  await tick('Weekday', false);
  await settle();
  expect(getRates).toHaveBeenCalledOnce();
  expect(text()).toContain('Select the days this rate applies to.');
  expect(text()).not.toContain('Net rate');
});

it('says all that a new rate lacks', async () => {
  const { save, text } = await show({ isNewRate: true, availableBudgetSupportTypes: [category('1')] });
  expect(await save()).toBeUndefined();
  for (const words of [
    'Enter a name for this rate.',
    'Enter an amount for this rate.',
    'Select the days this rate applies to.',
    'Select at least 1 service category from the options below.',
  ]) {
    expect(text()).toContain(words);
  }
});

it('gives a flat rate no days, but its categories', async () => {
  const categories = [category('1'), category('2')];
  const { choose, type, save } = await show({
    ...saved,
    availableBudgetSupportTypes: categories,
    budgetSupportTypes: [category('2')],
  });
  await choose(true);
  await type(2, '20.5');
  expect(await save()).toMatchObject({
    flatRate: true,
    rateSchedule: EMPTY_RATE_SCHEDULE,
    budgetSupportTypes: [categories[1]],
    rateCents: '20.5',
    displaySegment: true,
  });
});

it('leaves alone what it could not show', async () => {
  const { save } = await show({ ...saved, rateDescription: null, budgetSupportTypes: [category('2')] });
  expect(await save()).toMatchObject({ budgetSupportTypes: [category('2')], displaySegment: false });
});
