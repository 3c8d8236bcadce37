import { TestBed } from '@angular/core/testing';
import { AccountService } from '@core/account/account.service';
import { ApiService } from '@core/api';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { beforeEach, expect, it, vi } from 'vitest';
import { createWalletDocument, updateWalletDocument } from './tax-and-super-sync.generated';
import { TaxAndSuperSyncService } from './tax-and-super-sync.service';

const gqlQuery = vi.fn();
const gqlMutation = vi.fn();

beforeEach(() => {
  vi.resetAllMocks();
  TestBed.configureTestingModule({
    providers: [
      { provide: AccountService, useValue: {} },
      { provide: AnalyticsService, useValue: {} },
      { provide: ApiService, useValue: { gqlQuery, gqlMutation } },
    ],
  });
});

it('a lost answer makes no second wallet: the next try takes the one that stands, with the rate of now', async () => {
  const service = TestBed.inject(TaxAndSuperSyncService);
  const tax = { contributionRate: 12.5, kind: 'tax' } as const;
  gqlQuery.mockResolvedValueOnce({ getWallets: [{ id: '8', kind: 'super' }] });
  gqlMutation.mockRejectedValueOnce([]);
  await expect(service.findOrCreateWallet(tax)).rejects.toEqual([]);
  gqlQuery.mockResolvedValue({ getWallets: [{ id: '9', kind: 'tax', contributionRate: 10 }] });
  gqlMutation.mockResolvedValue({ updateWallet: { wallet: { id: '9' } } });
  expect(await service.findOrCreateWallet(tax)).toEqual({ id: '9' });
  expect(gqlMutation.mock.calls).toEqual([
    [createWalletDocument, { walletAttributes: tax }],
    [updateWalletDocument, { walletAttributes: { id: '9', contributionRate: 12.5 } }],
  ]);
});

it.each([
  ['counts', () => Promise.resolve({ updateWalletsStatus: { wallets: [] } }), 'paused'],
  ['that fails after all counts no more', () => Promise.reject(new Error('no')), 'active'],
])('a pause on its way %s for who reads the wallets', async (_, answer, expected) => {
  const service = TestBed.inject(TaxAndSuperSyncService);
  let [tellWallets, endPause] = [(_: object) => {}, () => {}];
  gqlMutation.mockReturnValue(new Promise<void>(resolve => (endPause = resolve)).then(answer));
  gqlQuery.mockImplementation(() => new Promise(resolve => (tellWallets = resolve)));
  const pausing = service.updateWalletsStatus(['1'], 'paused').catch(() => {});
  const statuses = async (reading = service.getWallets()) => {
    tellWallets({ getWallets: [{ id: '1', status: 'active' }] });
    return (await reading).map(({ status }) => status);
  };
  expect(await statuses()).toEqual(['paused']);
  const reading = service.getWallets();
  endPause();
  await pausing;
  expect(await statuses(reading)).toEqual([expected]);
});
