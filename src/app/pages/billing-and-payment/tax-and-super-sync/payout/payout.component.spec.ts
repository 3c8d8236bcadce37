/*
 * Plays a payout whose request gets no answer, although the wallets then show that the balance has
 * gone. The button has to wait for the bank account, and one press has to end in the success
 * message with a single request sent.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { UtilityService } from '@core/overlays/utility.service';
import { AuthService } from '@core/session';
import { of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { TaxAndSuperSyncService } from '../tax-and-super-sync.service';
import { TaxAndSuperSyncPayoutComponent } from './payout.component';

it('returns the balance to an account that the worker sees, and once, also when the answer is lost', async () => {
  // Status 0 is what Angular reports when no response came, so the failure does not say whether
  // the request arrived.
  const createWalletPayoutRequest = vi.fn().mockRejectedValue(new HttpErrorResponse({ status: 0 }));
  // The same id as the wallet on the page, now at 0 instead of 5515: this is what makes the lost
  // request count as received.
  const getWallets = vi.fn().mockResolvedValue([{ id: '7', effectiveBalance: 0 }]);
  // Keeps the resolver, so that the test can look at the button before the account is there.
  let tellAccount = (_: object) => {};
  const getUserBankAccuontDetail = () => new Promise(resolve => (tellAccount = resolve));
  TestBed.configureTestingModule({
    providers: [
      {
        provide: TaxAndSuperSyncService,
        useValue: { createWalletPayoutRequest, getWallets, getUserBankAccuontDetail },
      },
      { provide: AuthService, useValue: { isUserLoggedIn$: of(true) } },
      playOverlays({ tellFailure: async () => {} }),
      { provide: UtilityService, useValue: {} },
    ],
  });
  const fixture = TestBed.createComponent(TaxAndSuperSyncPayoutComponent);
  fixture.componentRef.setInput('wallet', { id: '7', effectiveBalance: 5515 });
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  const button = [...page.querySelectorAll('ion-button')].find(({ textContent }) => textContent?.trim() === 'Return')!;
  expect(button.disabled).toBe(true);
  tellAccount({ bankAccountDetailsBsb: '062-184', bankAccountDetailsAccountNumber: '10458837' });
  await vi.waitFor(() => expect(button.disabled).toBe(false));

  fixture.componentInstance['walletPayOutForm'].setValue({ termsAndConditions: true });
  button.click();
  await vi.waitFor(() => expect(page.textContent).toContain('Your payout request has been received'));
  expect(createWalletPayoutRequest).toHaveBeenCalledOnce();
});
