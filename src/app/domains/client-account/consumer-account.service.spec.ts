/*
 * Runs ConsumerAccountService against a scripted API and recording overlays, so each test can
 * compare what the client would see. Alerts and modals both write into one list, which makes their
 * order part of the expectation. The checks cover the messages after the last payment step, the
 * traits that go to analytics after a save, and the reset of the payment steps at sign-out. The
 * mocks live at module level and are shared, so they are cleared before each test.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { BehaviorSubject } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ApiService } from '@core/api';
import { Markup } from '@core/overlays/markup';
import { playOverlays } from '@core/overlays/overlays.fixture';
import type { AlertOptions } from '@core/overlays/overlays.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { ConsumerAccountService } from './consumer-account.service';

const isUserLoggedIn$ = new BehaviorSubject(true);
const api = { gqlQuery: vi.fn(), gqlMutation: vi.fn() };
const analytics = { identify: vi.fn(), accountTypeMapper: () => 'client' };
const navController = { navigateForward: vi.fn() };
let shown: string[];
let alerts: AlertOptions[];
let service: ConsumerAccountService;

beforeEach(() => {
  // Clears recorded calls and the answers set by an earlier test; otherwise the check on the
  // analytics calls would also count those of the rows before it.
  vi.resetAllMocks();
  // The subject outlives a test, and the last test leaves it at false.
  isUserLoggedIn$.next(true);
  [shown, alerts] = [[], []];
  const overlays = {
    alert: async (options: AlertOptions) => {
      alerts.push(options);
      shown.push(options.header!);
    },
    // A leading underscore in the class name is dropped, so the expectations can use the bare
    // name.
    modal: async ({ component }: { component: { name: string } }) => shown.push(component.name.replace(/^_/, '')),
  };
  const auth = {
    isUserLoggedIn$,
    getUser: () => ({ custom: { email: 'ruth@example.com' } }),
    getUserType: () => 'consumer',
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: ApiService, useValue: api },
      { provide: AnalyticsService, useValue: { ...analytics, accountTypeMapper: () => 'client' } },
      { provide: AuthService, useValue: auth },
      { provide: NavController, useValue: navController },
      playOverlays(overlays),
    ],
  });
  service = TestBed.inject(ConsumerAccountService);
});

describe('after the last payment step', () => {
  const check = async (
    percentage: number,
    completedAndVerified: boolean,
    [paymentMethodCode, fundingSourceCode]: string[],
    complete = [true, true, true],
  ) => {
    const [personal, mySupport, payment] = complete;
    const status = { percentage, completedAndVerified, hasAgreement: false, status: { personal, mySupport, payment } };
    // Two queries run in one check. They are told apart by the text of the document: the status
    // query gets the status, any other query gets the payment profile.
    api.gqlQuery.mockImplementation(async (document: string) =>
      document.includes('clientOnboardingStatus')
        ? { clientOnboardingStatus: status }
        : { user: { profile: { paymentMethodCode, fundingSourceCode } } },
    );
    await service.checkConsumerOnboardingStatus();
  };

  // In the second row the account is verified too, but a card skips the success alert and 100
  // percent leads to the dialogs instead.
  it.each([
    ['verified', 100, true, ['invoice', 'ndis_plan_managed'], 'Success'],
    ['verified, by card', 100, true, ['credit_card', ''], 'CreditCardConfirmationComponent'],
    ['complete', 100, false, ['invoice', 'home_care_package'], 'AccountVerificationComponent'],
    ['complete, other funding', 100, false, ['invoice', 'other'], 'ContactUsComponent'],
  ])('tells a client who is %s what happens next', async (_, percentage, isVerified, payment, what) => {
    await check(percentage, isVerified, payment);
    expect(shown).toEqual([what]);
  });

  it('names what is missing, also above a confirmation, and leads to the first of it', async () => {
    // The contacts are missing although the account counts as verified, so the success alert comes
    // first and the list of gaps second.
    await check(100, true, ['invoice', 'other'], [true, false, true]);
    expect(shown).toEqual(['Success', 'The following step is incomplete']);
    // At 33 percent and unverified, neither confirmation applies and only the alert about the two
    // gaps is added.
    await check(33, false, ['invoice', 'other'], [true, false, false]);
    const { header, message, buttons } = alerts.at(-1)!;
    expect(header).toBe('The following steps are incomplete');
    expect((message as Markup).html).toContain('<ul><li>My contacts</li><li>Payment details</li></ul>');
    const [button] = buttons as { handler(value: unknown): void }[];
    button!.handler(undefined);
    expect(navController.navigateForward).toHaveBeenCalledWith('/client-account/contacts');
  });
});

// An empty funding code together with a card means private payment; an absent code says nothing,
// so no trait remains and analytics is not called.
it.each([
  ['a card', { profile: { paymentMethodCode: 'credit_card', fundingSourceCode: '' } }, 'privately_paying'],
  ['a card without a word about funding', { profile: { paymentMethodCode: 'credit_card' } }, undefined],
  ['a pet', { profile: { householdDog: true } }, undefined],
])('tells analytics who pays after saving %s', async (_, attributes, funding_type) => {
  api.gqlMutation.mockResolvedValue({});
  await service.updateConsumerDetails(attributes);
  const traits = funding_type && { funding_type, email: 'ruth@example.com', user_type: 'client' };
  expect(analytics.identify.mock.calls).toEqual(traits ? [[traits]] : []);
});

it('forgets the steps of one client before the next signs in', () => {
  service.setPaymentDetailsSteps({ profile: { paymentMethodCode: 'credit_card' } } as never);
  expect(service.paymentDetailsSteps.total()).toBe(3);
  isUserLoggedIn$.next(false);
  expect(service.paymentDetailsSteps.total()).toBe(1);
});
