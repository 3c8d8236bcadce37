import { TestBed } from '@angular/core/testing';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { UtilityService } from '@core/overlays/utility.service';
import { expect, it, vi } from 'vitest';
import { TaxAndSuperSyncService } from '../tax-and-super-sync.service';
import { TaxAndSuperSyncPayoutComponent } from './payout.component';

it('asks for the balance once, also when the answer to a request was lost', async () => {
  const createWalletPayoutRequest = vi.fn().mockRejectedValue({ graphQLErrors: [] });
  const getWallets = vi.fn();
  const service = { createWalletPayoutRequest, getWallets, getUserBankAccuontDetail: async () => null };
  TestBed.configureTestingModule({
    providers: [
      { provide: TaxAndSuperSyncService, useValue: service },
      playOverlays({ tellFailure: async () => {} }),
      { provide: UtilityService, useValue: {} },
    ],
  });
  const fixture = TestBed.createComponent(TaxAndSuperSyncPayoutComponent);
  fixture.componentRef.setInput('wallet', { id: '7', effectiveBalance: 5515 });
  await fixture.whenStable();
  const dialog = fixture.componentInstance as unknown as {
    walletPayOutForm: { setValue(value: object): void };
    walletPayout(): Promise<void>;
  };
  dialog.walletPayOutForm.setValue({ termsAndConditions: true });

  await dialog.walletPayout();
  getWallets.mockResolvedValue([{ id: '7', effectiveBalance: 5515 }]);
  await dialog.walletPayout();
  getWallets.mockResolvedValue([{ id: '7', effectiveBalance: 0 }]);
  await dialog.walletPayout();
  await fixture.whenStable();
  expect(createWalletPayoutRequest).toHaveBeenCalledTimes(2);
  expect(fixture.nativeElement.textContent).toContain('Your payout request has been received');
});
