/*
 * Tests the plan dialog through its form, its buttons and the calls that reach the service. The
 * mocks are shared by the whole file and get their usual answers before each test; a test then
 * changes what it needs and opens the dialog for a set-up or for an existing plan. Covered are a
 * repeated set-up, the confirmation of a changed account, plans to other types of account and the
 * warning about an offer.
 */
import { TestBed } from '@angular/core/testing';
import { AccountService } from '@core/account/account.service';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { UtilityService } from '@core/overlays/utility.service';
import { beforeEach, expect, it, vi } from 'vitest';
import { TaxAndSuperSyncService } from '../tax-and-super-sync.service';
import type { PayoutAccount } from '../wallet';
import { TaxAndSuperSyncSetUpPlanDialogComponent } from './set-up-plan-dialog.component';

const service = {
  getUserBankAccuontDetail: vi.fn(),
  findOrCreateWallet: vi.fn(),
  createWalletPayoutDestination: vi.fn(),
  managePlan: vi.fn(),
};
const isFeatureEnabled = vi.fn();
const account = vi.fn();

beforeEach(() => {
  // Has to come first: it takes away the answers of the mocks along with their calls, so the usual
  // ones are given again below.
  vi.resetAllMocks();
  // The dialog logs an account that cannot be loaded, as in the 'unknown' case.
  vi.spyOn(console, 'error').mockReturnValue();
  service.getUserBankAccuontDetail.mockResolvedValue(null);
  service.findOrCreateWallet.mockResolvedValue({ id: '9', kind: 'tax' });
  // No flag is on and, with the empty account below, there is no offer, so the warning stays away
  // unless a test asks for it.
  isFeatureEnabled.mockResolvedValue({});
  account.mockResolvedValue({});
  TestBed.configureTestingModule({
    providers: [
      { provide: TaxAndSuperSyncService, useValue: service },
      { provide: AccountService, useValue: { account } },
      { provide: FeatureFlagFacade, useValue: { isFeatureEnabled } },
      playOverlays({
        alert: async () => {},
        tellFailure: async () => {},
      }),
      { provide: UtilityService, useValue: {} },
    ],
  });
});

async function open(action: 'setup' | 'manage', wallet: object = {}) {
  const fixture = TestBed.createComponent(TaxAndSuperSyncSetUpPlanDialogComponent);
  fixture.componentRef.setInput('action', action);
  // What the test passes comes last and wins: a saved plan brings its rate of 20 but no kind, and
  // so stays 'tax'.
  fixture.componentRef.setInput('wallet', { contributionRate: 0, kind: 'tax', ...wallet });
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  return {
    page,
    controls: fixture.componentInstance.form.controls,
    settle: () => fixture.whenStable(),
    hasCheck: () => !!page.querySelector('ion-checkbox'),
    press: async (text: string) => {
      const buttons = [...page.querySelectorAll<HTMLElement>('ion-button')];
      // The whole text has to match. A button that is not there makes the test fail here.
      buttons.find(({ textContent }) => textContent?.trim() === text)!.click();
      await fixture.whenStable();
    },
  };
}

const saved = (type: PayoutAccount['type'], more: object = {}) => ({
  id: '7',
  contributionRate: 20,
  status: 'paused',
  walletPayoutDestination: { account: { type, name: 'My savings', number: '20458837', bsbNumber: '082057' } },
  ...more,
});

// The wallet is asked for twice with the same values, since each save starts from the beginning
// and the form keeps its content after a failure.
it('a set-up whose destination fails is tried again as a whole', async () => {
  const { controls, press } = await open('setup');
  controls.contributionRate.setValue(12.5);
  await press('Next');
  controls.accountName.setValue('My savings');
  controls.accountNumber.setValue('20458837');
  // The form turns this into 082-057, which its pattern demands; the payload carries the bare
  // digits again.
  controls.bsbNumber.setValue('082057');
  controls.checkedBankAccountDetails.setValue(true);
  // Fails once only; the second save goes through.
  service.createWalletPayoutDestination.mockRejectedValueOnce([]);
  await press('Save');
  await press('Save');
  expect(service.findOrCreateWallet.mock.calls).toEqual(Array(2).fill([{ contributionRate: 12.5, kind: 'tax' }]));
  const destination = {
    accountName: 'My savings',
    accountNumber: '20458837',
    bsbNumber: '082057',
    accountType: 'another_bank_account',
    walletId: '9',
    kind: 'tax',
  };
  expect(service.createWalletPayoutDestination.mock.calls).toEqual([[destination], [destination]]);
});

it('a new number or BSB has to be confirmed, a new name not', async () => {
  const { controls, hasCheck, press, settle } = await open('manage', saved('another_bank_account'));
  controls.accountName.setValue('Our savings');
  await settle();
  expect(hasCheck()).toBe(false);
  await press('Update');
  expect(service.managePlan).toHaveBeenCalledWith(expect.objectContaining({ contributionRate: 20, status: 'paused' }));
  // One digit differs from the saved number, which is enough to bring the check back.
  controls.accountNumber.setValue('20458838');
  await settle();
  expect(hasCheck()).toBe(true);
  // The check is not ticked, so the form is invalid and the count of calls stays at one.
  await press('Update');
  expect(service.managePlan).toHaveBeenCalledOnce();
});

it.each(['default_bank_account', 'super_fund'] as const)('a plan to a %s is sent back as it was', async accountType => {
  const { page, press } = await open('manage', saved(accountType, { status: 'active' }));
  expect(page.querySelector('ion-input[type=tel]')).toBeNull();
  await press('Update');
  const [{ walletPayoutDestination, status }] = service.managePlan.mock.calls[0]!;
  // Through JSON, fields that are undefined drop out. Name and number are missing because their
  // controls are disabled, while the BSB goes out as null.
  expect(JSON.parse(JSON.stringify(walletPayoutDestination))).toEqual({
    accountType,
    bsbNumber: null,
    kind: 'tax',
    walletId: '7',
  });
  expect(status).toBe('active');
});

it.each([
  ['offered', false, true],
  ['offered', true, false],
  ['opted_in', false, false],
  ['unknown', false, false],
])('with an offer that is %s and the flag %s the warning shows: %s', async (status, isOn, isShown) => {
  // An account that cannot be loaded must not bring up the warning.
  if (status === 'unknown') account.mockRejectedValue([]);
  else account.mockResolvedValue({ radezuvUveOffer: { status } });
  isFeatureEnabled.mockResolvedValue({ process_tass_contributions_via_10_day_payments: isOn });
  const { page } = await open('manage', saved('another_bank_account'));
  expect(!!page.querySelector('[aria-label="radezuv uve offer warning"]')).toBe(isShown);
});
