import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AccountService } from '@core/account/account.service';
import { Phone } from '@core/device/phone';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { beforeEach, expect, it, vi } from 'vitest';
import { TaxAndSuperSyncService } from '../tax-and-super-sync.service';
import type { Wallet, WalletTransaction } from '../wallet';
import { csvText } from './csv-file';
import { TaxAndSuperSyncWalletTransactionsComponent } from './wallet-transactions.component';

const entry = {
  amount: 1250,
  transactionType: 'credit',
  status: 'succeeded',
  createdAt: '2027-01-05T12:00:00+11:00',
  identifier: 'WT-1',
  description: 'Support for "Ruth", 3 hours',
  invoiceNumber: 'INV-7',
  reference: '',
  account: { name: 'Savings', number: '10458837', bsbNumber: '062184', type: 'another_bank_account' },
} as WalletTransaction;
const getWalletTransaction = vi.fn();
const tellFailure = vi.fn();
const alert = vi.fn();
const saveFile = vi.fn();
const isPlan = signal(false);

async function show() {
  const fixture = TestBed.createComponent(TaxAndSuperSyncWalletTransactionsComponent);
  fixture.componentRef.setInput('superWallet', { id: 'S' } as Wallet);
  fixture.componentRef.setInput('taxWallet', { id: 'T' } as Wallet);
  await fixture.whenStable();
  return fixture;
}

beforeEach(() => {
  isPlan.set(false);
  tellFailure.mockReset();
  getWalletTransaction.mockReset().mockResolvedValue({ walletTransactions: [entry] });
  const profile = { get eligibleForTaxAndSuperSyncSameDayPayout() { return isPlan(); } }; // prettier-ignore
  TestBed.configureTestingModule({
    providers: [
      { provide: AccountService, useValue: { user: { profile } } },
      playOverlays({ tellFailure, alert }),
      { provide: Phone, useValue: { saveFile } },
      { provide: TaxAndSuperSyncService, useValue: { getWalletTransaction } },
    ],
  });
});

it('asks once for the history that it opens with', async () => {
  await show();
  expect(getWalletTransaction.mock.calls).toEqual([['S']]);
});

it('saves plain amounts, and quotes what would break the file', async () => {
  const { componentInstance: page } = await show();
  expect(csvText(page.getTransactionCSVRows())).toBe(
    'Date,Identifier,Descriptor,Contributed,Paid out\n2027-01-05,WT-1,"Support for ""Ruth"", 3 hours",12.5,0',
  );
  isPlan.set(true);
  const [row] = page.getTransactionCSVRows();
  expect(Object.keys(row!)).toEqual(['Date', 'Identifier', 'Descriptor', 'Paid in', 'Paid out']);
  expect(row!['Descriptor']).toBe(
    'Contribution from Invoice INV-7\nSupport for "Ruth", 3 hours\nSavings\n062-184 10458837',
  );
});

it('says so when the phone could not take the file', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  saveFile.mockRejectedValue(new Error('The phone is full'));
  const { nativeElement } = await show();
  (await vi.waitUntil(() => nativeElement.querySelector('.download ion-button'))).click();
  await vi.waitFor(() =>
    expect(alert).toHaveBeenCalledWith(expect.objectContaining({ header: 'Something went wrong' })),
  );
  expect(saveFile).toHaveBeenCalledWith(expect.stringMatching(/^super-/), expect.stringMatching(/^Date,/), 'text/csv');
});

it('offers to try again when not even the first history came', async () => {
  getWalletTransaction.mockRejectedValueOnce([]);
  const fixture = await show();
  const page: HTMLElement = fixture.nativeElement;
  await vi.waitFor(() => expect(page.textContent).toContain('The history could not be loaded.'));
  page.querySelector<HTMLElement>('app-not-loaded ion-button')!.click();
  await vi.waitFor(() => expect(page.textContent).toMatch(/Identifier\s*WT-1/));
  expect(page.querySelector('app-not-loaded')).toBeNull();
});

it('goes back to the history on the screen when the other one fails', async () => {
  const fixture = await show();
  const segment = fixture.nativeElement.querySelector('ion-segment');
  getWalletTransaction.mockRejectedValue([]);
  segment.dispatchEvent(new CustomEvent('ionChange', { detail: { value: 'tax' } }));
  await fixture.whenStable();
  expect(tellFailure).toHaveBeenCalledOnce();
  await vi.waitFor(() => expect(segment.value).toBe('super'));
  expect(getWalletTransaction.mock.calls).toEqual([['S'], ['T']]);
});

it('shows and names the history that was chosen last, whatever answers last', async () => {
  const fixture = await show();
  const { componentInstance: page } = fixture;
  const choose = (value: string) => {
    const segment = fixture.nativeElement.querySelector('ion-segment');
    segment.dispatchEvent(new CustomEvent('ionChange', { detail: { value } }));
    fixture.detectChanges();
  };
  let answerTax = (_: unknown) => {};
  getWalletTransaction.mockImplementation(id =>
    id === 'T' ? new Promise(resolve => (answerTax = resolve)) : Promise.resolve({ walletTransactions: [entry] }),
  );
  choose('tax');
  expect(page.getCSVDownloadFileName()).toMatch(/^super-/);
  choose('super');
  answerTax({ walletTransactions: [] });
  await fixture.whenStable();
  expect(page.getTransactionCSVRows()).toHaveLength(1);
  expect(page.getCSVDownloadFileName()).toMatch(/^super-/);
});
