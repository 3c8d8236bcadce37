import { TestBed } from '@angular/core/testing';
import {
  type ActivatedRouteSnapshot,
  provideRouter,
  Router,
  type RouterStateSnapshot,
  type UrlTree,
} from '@angular/router';
import { AccountService } from '@core/account/account.service';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { AuthService } from '@core/session';
import { beforeEach, expect, it, vi } from 'vitest';
import { mandatoryPhoneVerificationGuard } from './mandatory-phone-verification.guard';

const account = vi.fn();
const tellFailure = vi.fn();
const auth = { isUserLoggedIn: () => true };

beforeEach(() => {
  vi.resetAllMocks();
  TestBed.configureTestingModule({
    providers: [
      provideRouter([]),
      { provide: AccountService, useValue: { account } },
      { provide: AuthService, useValue: auth },
      playOverlays({ tellFailure }),
    ],
  });
});

async function open(path: string): Promise<string | boolean> {
  const route = { routeConfig: { path } } as ActivatedRouteSnapshot;
  const result = TestBed.runInInjectionContext(() => mandatoryPhoneVerificationGuard(route, {} as RouterStateSnapshot));
  const answer = (await result) as boolean | UrlTree;
  return typeof answer === 'boolean' ? answer : answer.toString();
}

const flow = '/mandatory-phone-verification';

it.each([
  ['a new client', {}, [true, flow, flow]],
  [
    'a client without attempts',
    { hasMaxedSmsVerificationRequests: true },
    [`${flow}/max-attempts-reached`, `${flow}/max-attempts-reached`, true],
  ],
  ['a verified client', { contactPhoneVerified: true, approved: true }, [`${flow}/success`, true, `${flow}/success`]],
  ['an approved client', { approved: true }, Array(3).fill('/tabs/home')],
  ['a worker', { accountType: 'Carer' }, Array(3).fill('/tabs/home')],
  ['a verified worker', { accountType: 'Carer', contactPhoneVerified: true }, Array(3).fill('/tabs/home')],
])('leads %s to the right page', async (_, record, answers) => {
  account.mockResolvedValue({ accountType: 'Consumer', contactPhoneVerified: false, approved: false, ...record });
  expect([await open(''), await open('success'), await open('max-attempts-reached')]).toEqual(answers);
});

it('signs out who has no record, but nobody for a bad line; at the start there is no page to stay on', async () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  const refusal = [{ message: 'No such user', extensions: { display_message: true } }];
  account.mockRejectedValue(refusal);
  expect(await open('')).toBe('/logout');
  expect(tellFailure).toHaveBeenLastCalledWith(refusal);
  account.mockRejectedValue([]);
  expect(await open('')).toBe('/maintenance-downtime');
  await TestBed.inject(Router).navigateByUrl('/');
  expect(await open('')).toBe(false);
  expect(tellFailure).toHaveBeenCalledTimes(2);
  error.mockRestore();
});
