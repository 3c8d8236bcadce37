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

it('who reads the wallets while a pause is on its way reads what comes of it', async () => {
  const service = TestBed.inject(TaxAndSuperSyncService);
  let answer = (_: unknown) => {};
  gqlMutation.mockReturnValue(new Promise(resolve => (answer = resolve)));
  gqlQuery.mockResolvedValue({ getWallets: [] });
  const pausing = service.updateWalletsStatus(['1'], 'paused');
  const reading = service.getWallets();
  await new Promise(resolve => setTimeout(resolve));
  expect(gqlQuery).not.toHaveBeenCalled();
  answer({ updateWalletsStatus: { wallets: [] } });
  await pausing;
  expect(await reading).toEqual([]);
});
