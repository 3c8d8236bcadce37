/*
 * Runs the second step against a fake service and fake overlays that record their calls. The fake
 * modal answers at once with finished rates and terms, so calling submit goes straight through to
 * sending. The tests then compare the recorded operation, alerts, closings and rating checks. The
 * recorders are module variables that beforeEach resets, and the fakes read them when called, so a
 * test may switch failing halfway through.
 */
import { TestBed } from '@angular/core/testing';
import { AgreementsService, type OfferAttributes } from '@domains/agreements/agreements.service';
import type { OfferedAgreement, RatesAndTerms } from '@domains/agreements/offer';
import { BrowserPhone } from '@core/device/browser-phone';
import { Phone } from '@core/device/phone';
import { UserFeedbackService } from '@shared/experience-feedback/user-feedback.service';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { putModalAround } from '@core/overlays/modal.fixture';
import { playOverlays } from '@core/overlays/overlays.fixture';
import type { AlertOptions } from '@core/overlays/overlays.service';
import { AuthService } from '@core/session';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { EMPTY } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { AgreementFormStep2Component } from './agreement-form-step2.component';

/**
 * What the later steps hand back. The temporary id and the full category objects are there so that
 * the tests can see them dropped or reduced before sending.
 */
const entered: RatesAndTerms = {
  rates: [
    {
      id: null,
      rateName: 'Weekday',
      rateScheduleAttributes: {} as never,
      rateDollars: 64.35,
      flatRate: false,
      _destroy: false,
      tempRateId: 'a',
      budgetSupportTypes: [{ id: '41', name: 'Daily life', displayName: 'Assistance' }],
    },
  ],
  is_travel_expense: true,
  per_km_travel_rate: 0.97,
  termsCancellingSessions: 'A day before',
  termsChangingSessions: '',
  termsMinimumHours: '',
  termsFeedback: '',
};
const otherUser = { id: '7', displayName: 'Mara K.' };

let sent: [operation: string, attributes: OfferAttributes][];
/**
 * Read at the moment of sending, so one test can let the first attempt fail and the second
 * succeed.
 */
let failing: boolean;
let alerts: unknown[];
let handedOn: Record<string, unknown>[];
/**
 * Set when an alert opens; calling it plays the worker dismissing that alert.
 */
let closeAlert: () => void;
/**
 * Counts how often the rating check is reached. The fake answers false, so no feedback modal
 * follows.
 */
let ratings: number;

/**
 * Builds one fake for each operation. The call is recorded before it can fail, and the error has
 * the GraphQL shape whose message is meant for display.
 */
const send = (operation: string) => async (input: { attributes: OfferAttributes }) => {
  sent.push([operation, input.attributes]);
  if (failing) throw { graphQLErrors: [{ message: 'Too late', extensions: { display_message: true } }] };
  return { id: '9', uuid: 'u9' };
};

beforeEach(() => {
  [sent, failing, alerts, handedOn, ratings] = [[], false, [], [], 0];
  TestBed.configureTestingModule({
    providers: [
      { provide: Phone, useClass: BrowserPhone },
      { provide: FeatureFlagFacade, useValue: { isFeatureEnabled$: () => EMPTY } },
      { provide: AnalyticsService, useValue: { track: () => undefined } },
      { provide: AuthService, useValue: { isUserLoggedIn$: EMPTY } },
      { provide: UserFeedbackService, useValue: { canShowMobileRatingPrompt: async () => (ratings++, false) } },
      {
        provide: AgreementsService,
        useValue: {
          createAgreement: send('create'),
          updateOffer: send('update'),
          amendAgreement: send('amend'),
          refresh: () => undefined,
          analyticsClientProperties: () => ({}),
        },
      },
      playOverlays({
        // Resolves as soon as the alert is up, while its closed promise waits for closeAlert. This
        // lets a test look at the state between showing and dismissing.
        alert: async ({ message }: AlertOptions) => {
          alerts.push(message);
          return { closed: new Promise<void>(done => (closeAlert = done)) };
        },
        tellFailure: async (_: unknown, words: string) => void alerts.push(words),
        // Keeps the props of each opened modal, so that two attempts can be compared.
        modal: async ({ componentProps }: { componentProps: Record<string, unknown> }) => {
          handedOn.push(componentProps);
          return { closed: Promise.resolve({ data: entered }) };
        },
      }),
    ],
  });
});

/**
 * Puts a modal around the step and returns its submit method, which is protected and hence reached
 * by a cast, along with the recorded dismiss calls.
 */
function open(agreement: Partial<OfferedAgreement>) {
  const fixture = TestBed.createComponent(AgreementFormStep2Component);
  const dismiss = vi.fn();
  putModalAround(fixture, dismiss);
  fixture.componentRef.setInput('agreement', { otherUser, agreedService: 'Lunch', ...agreement });
  fixture.detectChanges();
  const step = fixture.componentInstance as unknown as { submit(): Promise<void> };
  return { next: () => step.submit(), closings: dismiss.mock.calls };
}

// Each row gives the agreement, the expected operation, the id it is sent with, the message and
// the number of rating checks. No id means create with the client's user id; an id means update,
// or amend once accepted. An offer that was declined is updated too, but asks for no rating.
it.each([
  [{}, 'create', { consumerUserId: '7' }, 'Agreement was sent successfully.', 1],
  [{ id: '3', status: 'requested' }, 'update', { id: '3' }, 'Agreement was sent successfully.', 1],
  [{ id: '3', status: 'offer_declined' }, 'update', { id: '3' }, 'Agreement was sent successfully.', 0],
  [
    { id: '3', status: 'accepted', isAccepted: true },
    'amend',
    { id: '3' },
    /^Mara K. has been notified of proposed/,
    0,
  ],
])('%o is sent as: %s', async (agreement, operation, whose, message, prompts) => {
  const { next, closings } = open(agreement);
  await next();
  expect(sent).toEqual([
    [
      operation,
      expect.objectContaining({
        ...whose,
        supportCancel: 'A day before',
        travelExpenseFlag: true,
        perKmRateDollars: 0.97,
      }),
    ],
  ]);
  // Categories go out as bare ids: [{ id: '41', ... }] becomes ['41'].
  expect(sent[0]![1].ratesInDollars[0]).toMatchObject({ rateDollars: 64.35, budgetSupportTypes: ['41'] });
  expect(sent[0]![1].ratesInDollars[0]).not.toHaveProperty('tempRateId');
  expect(alerts).toEqual([expect.stringMatching(message)]);
  expect(closings).toHaveLength(1);
  // The step has closed by now, but the alert is still open, so the rating must not have been
  // checked yet.
  expect(ratings).toBe(0);
  closeAlert();
  await vi.waitFor(() => expect(ratings).toBe(prompts));
});

it('keeps everything after a failed send, and hands the steps the same draft again', async () => {
  const agreement = { id: '3', agreementRates: [], agreementAmendment: null };
  const { next, closings } = open(agreement);
  failing = true;
  await next();
  // A failed send shows the server's message and leaves the step open.
  expect([alerts, closings]).toEqual([['Unable to process. Too late'], []]);
  failing = false;
  await next();
  // Compared by identity: no draft was passed in, so both attempts must use the one the step made
  // itself.
  expect(handedOn[1]!['draft']).toBe(handedOn[0]!['draft']);
  expect(handedOn[1]!['agreement']).toEqual({ otherUser, agreedService: 'Lunch', ...agreement });
  expect(closings).toHaveLength(1);
});
