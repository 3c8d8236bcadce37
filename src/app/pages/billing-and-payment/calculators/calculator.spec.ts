import { TestBed } from '@angular/core/testing';
import { setClock } from '@core/dates';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { UtilityService } from '@core/overlays/utility.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import type { Dollars } from '@core/util/money';
import { Subject } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { TaxAndSuperSyncService } from '../tax-and-super-sync/tax-and-super-sync.service';
import { type FileReady, type PaymentsTable, SuperAnnuationService } from './super-annuation.service';
import { SuperannuationComponent } from './superannuation.component';
import { TaxCalculatorComponent } from './tax-calculator.component';

const files = new Subject<FileReady>();
const tables = new Subject<PaymentsTable>();
const getSuperannuation = vi.fn();
const getDownloadCsvJobDetail = vi.fn();
const openExternalLink = vi.fn();
const alert = vi.fn();
const joined = new Map<string, () => void>();
const tellFailure = vi.fn();

beforeEach(() => {
  vi.resetAllMocks();
  vi.spyOn(console, 'error').mockReturnValue();
  getSuperannuation.mockResolvedValue({
    rate: 11,
    amountDue: 1234.5,
    totalAmountDue: 135.8,
    paymentsDataTable: { jobId: 'table' },
  });
  TestBed.configureTestingModule({
    providers: [
      {
        provide: SuperAnnuationService,
        useValue: {
          getSuperannuation,
          getDownloadCsvJobDetail,
          getChannelBroadcaster: (name: string, tell: () => void) => {
            joined.set(name, tell);
            return name === 'SuperPaymentsDataTableChannel' ? tables : files;
          },
        },
      },
      { provide: TaxAndSuperSyncService, useValue: { isUserEligibleForTaxAndSuperSync: async () => false } },
      { provide: FeatureFlagFacade, useValue: {} },
      { provide: ModalDialogService, useValue: {} },
      { provide: AnalyticsService, useValue: { track: () => {} } },
      playOverlays({ alert, tellFailure }),
      { provide: UtilityService, useValue: { openExternalLink } },
    ],
  });
});

afterEach(() => setClock());

async function open<Page extends SuperannuationComponent | TaxCalculatorComponent>(component: new () => Page) {
  const fixture = TestBed.createComponent(component);
  await fixture.whenStable();
  const element = fixture.nativeElement as HTMLElement;
  const button = (text: string) =>
    [...element.querySelectorAll<HTMLElement>('app-calculator-results ion-button')].find(
      ({ textContent }) => textContent?.trim() === text,
    );
  return {
    fixture,
    element,
    form: fixture.componentInstance.form,
    button,
    press: async (text: string) => {
      button(text)!.click();
      await fixture.whenStable();
    },
    warnings: () => [...element.querySelectorAll('.warn')].map(({ textContent }) => textContent!.trim()),
  };
}

describe('the tax calculator', () => {
  it.each([
    ['30 June', '2024-06-30T02:00:00Z', ['2023-07-01', '2024-06-30'], ['2022-07-01', '2023-06-30']],
    // In Sydney the new financial year has begun, in London it hasn't.
    ['the first morning of July', '2024-06-30T20:00:00Z', ['2024-07-01', '2024-07-01'], ['2023-07-01', '2024-06-30']],
    ['summer', '2027-01-05T02:00:00Z', ['2026-07-01', '2027-01-05'], ['2025-07-01', '2026-06-30']],
  ])('knows the financial years on %s, and which dates are theirs', async (_, time, current, last) => {
    setClock(time);
    const { fixture, form } = await open(TaxCalculatorComponent);
    const page = fixture.componentInstance as unknown as {
      taxDatePeriod: TaxCalculatorComponent['taxDatePeriod'];
      setTaxTimePeriodValue(): void;
    };
    const dates = () => [form.value.from_date, form.value.to_date];
    expect(dates()).toEqual(current);
    page.taxDatePeriod.setValue('last_financial_year');
    await fixture.whenStable();
    expect(dates()).toEqual(last);
    page.taxDatePeriod.setValue('custom');
    await fixture.whenStable();
    expect([dates(), page.taxDatePeriod.value]).toEqual([current, 'custom']);

    // Each written date comes back from its field as if it had been picked.
    for (const [[from_date, to_date], period] of [
      [last, 'last_financial_year'],
      [[last[0], last[0]], 'custom'],
      [current, 'this_financial_year'],
    ] as const) {
      form.patchValue({ from_date, to_date });
      await fixture.whenStable();
      expect([dates(), page.taxDatePeriod.value]).toEqual([[from_date, to_date], period]);
    }
  });
});

it.each([
  [null, ['Provide a super rate.']],
  [0.5, ['Please enter a super rate between 1% and 50%.']],
  [50.5, ['Please enter a super rate between 1% and 50%.']],
  [12.345, ['Please provide valid a super rate']],
  [12.25, []],
  [50, []],
])('a super rate of %s gives %j', async (rate, warnings) => {
  const page = await open(SuperannuationComponent);
  page.form.controls.rate.setValue(rate);
  await page.press('Calculate');
  expect(page.warnings()).toEqual(warnings);
  expect(getSuperannuation).toHaveBeenCalledTimes(warnings.length ? 0 : 1);
});

it('asks for no range that ends before it starts', async () => {
  setClock('2027-01-05T02:00:00Z');
  const { form, press, warnings, fixture } = await open(SuperannuationComponent);
  form.controls.to_date.setValue('2026-12-01');
  form.controls.from_date.setValue('2026-12-02');
  await press('Calculate');
  expect(warnings()).toEqual(['From date can’t be after To date.']);
  form.controls.to_date.setValue('2026-12-02');
  await fixture.whenStable();
  expect(warnings()).toEqual([]);
  await press('Calculate');
  expect(getSuperannuation.mock.calls).toEqual([
    [{ startTime: '2026-12-02', endTime: '2026-12-02', rate: 11, type: 'super' }],
  ]);
});

describe('the file', () => {
  const ready = (job_id: string) => files.next({ job_id, url_for_download: `https://files.example/${job_id}` });
  const opened = () => openExternalLink.mock.calls.map(([address]) => String(address).split('/').at(-1));
  const start = async () => {
    const page = await open(SuperannuationComponent);
    await page.press('Calculate');
    // Two presses count only a second apart.
    let time = performance.now();
    const clock = vi.spyOn(performance, 'now');
    clock.mockImplementation(() => (time += 1001));
    return page;
  };

  afterEach(() => vi.restoreAllMocks());

  it('is that of the last press, and opens again until the next calculation', async () => {
    getDownloadCsvJobDetail.mockResolvedValueOnce({ jobId: 'first' }).mockResolvedValueOnce({ jobId: 'second' });
    const { press, button, fixture } = await start();
    await press('Download');
    await press('Downloading');
    ready('first');
    ready('second');
    await fixture.whenStable();
    await press('Download again');
    expect(opened()).toEqual(['second', 'second']);
    await press('Calculate');
    await vi.waitFor(() => expect(button('Download')).toBeDefined());
  });

  it.each([
    [{ jobId: 'none', jobCreatedSuccessfully: false, errorMessage: 'Too many files' }, 'Too many files'],
    [{ jobId: 'none', jobCreatedSuccessfully: false, errorMessage: null }, 'An error occurred.'],
  ])('can be refused at once', async (job, words) => {
    getDownloadCsvJobDetail.mockResolvedValue(job);
    const { press, button } = await start();
    await press('Download');
    expect(alert.mock.lastCall![0]).toMatchObject({ header: 'Error', message: words });
    expect(button('Download')).toBeDefined();
  });

  it('is asked for again when its channel stands only after the press', async () => {
    getDownloadCsvJobDetail.mockResolvedValueOnce({ jobId: 'unheard' }).mockResolvedValueOnce({ jobId: 'heard' });
    const { press, form, fixture } = await start();
    await press('Download');
    form.controls.rate.setValue(30);
    joined.get('SuperBreakdownChannel')!();
    await fixture.whenStable();
    ready('heard');
    joined.get('SuperBreakdownChannel')!();
    expect(opened()).toEqual(['heard']);
    expect(getDownloadCsvJobDetail.mock.calls.map(([{ rate }]) => rate)).toEqual([11, 11]);
  });

  it('can be asked for again after a failure', async () => {
    getDownloadCsvJobDetail.mockRejectedValue([]);
    const { press, button } = await start();
    await press('Download');
    expect(tellFailure).toHaveBeenCalledOnce();
    expect(button('Download')).toBeDefined();
  });
});

it('asks again for a table that was ready before its channel stood', async () => {
  const { fixture, press, element } = await open(SuperannuationComponent);
  const join = joined.get('SuperPaymentsDataTableChannel')!;
  join();
  await press('Calculate');
  getSuperannuation.mockResolvedValue({ rate: 11, amountDue: 5, paymentsDataTable: { jobId: 'again' } });
  join();
  await fixture.whenStable();
  tables.next({ job_id: 'again', data: { 2027: [] } });
  await fixture.whenStable();
  expect(element.querySelector('app-payment-details')!.textContent).toContain('2027');
  join();
  expect(getSuperannuation).toHaveBeenCalledTimes(2);
});

it('shows the table of its own calculation, the last group first by text, money to the cent', async () => {
  const { element, fixture, press } = await open(SuperannuationComponent);
  const month = (month: string, earnings: number) => ({
    month,
    support_hours: 21.5,
    earnings: earnings as Dollars,
    indicative_amount: 0.1 as Dollars,
  });
  await press('Calculate');
  tables.next({ job_id: 'table', data: { 10: [month('May', 1234.5)], 9: [month('June', 5)] } });
  tables.next({ job_id: 'other', data: {} });
  await fixture.whenStable();
  const table = element.querySelector('app-payment-details')!;
  expect([...table.querySelectorAll('h3, dd')].map(({ textContent }) => textContent)).toEqual([
    '9',
    'June',
    '21.5',
    '$5.00',
    '$0.10',
    '10',
    'May',
    '21.5',
    '$1,234.50',
    '$0.10',
  ]);
  expect(element.querySelector('app-calculator-results')!.textContent).toContain('$1,234.50');
});
