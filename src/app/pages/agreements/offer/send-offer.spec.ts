/*
 * Checks what happens when an offer reaches the back end but the answer gets lost on the way. The
 * fake service keeps the created agreement in `kept`, from which the two lookups answer, and notes
 * each create and update in `sent`. Creating fails for the sender in both tests, while
 * `isLineDown` decides whether the lookups get through.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { AuthService } from '@core/session';
import { Changes } from '@core/util/changes';
import { EMPTY_RATE_SCHEDULE } from '@domains/agreements/agreement-record';
import { AgreementsService, type OfferAttributes } from '@domains/agreements/agreements.service';
import type { OfferedAgreement, RatesAndTerms } from '@domains/agreements/offer';
import { EMPTY } from 'rxjs';
import { beforeEach, expect, it } from 'vitest';
import { offerForm } from './schedule/offer-schedule';
import { injectSendOffer } from './send-offer';

/**
 * Angular reports status 0 when no response came, so the sender cannot tell whether the offer
 * arrived.
 */
const lost = new HttpErrorResponse({ status: 0 });
const offered: OfferedAgreement = { otherUser: { id: '7' }, agreedService: 'Lunch' };
/**
 * The null id marks a rate that the back end has not numbered yet.
 */
const priced = (rateDollars: number): RatesAndTerms => ({
  rates: [
    {
      id: null,
      rateName: 'Weekday',
      rateScheduleAttributes: { ...EMPTY_RATE_SCHEDULE, weekday: true },
      rateDollars,
      flatRate: false,
      _destroy: false,
    },
  ],
  is_travel_expense: null,
  per_km_travel_rate: null,
  termsCancellingSessions: 'A day before',
  termsChangingSessions: '',
  termsMinimumHours: '',
  termsFeedback: '',
});

let sent: [operation: string, attributes: OfferAttributes][];
/** The agreement as the back end keeps it. */
let kept: object | undefined;
/**
 * Stops the lookups only; an update is answered regardless.
 */
let isLineDown: boolean;

beforeEach(() => {
  [sent, kept, isLineDown] = [[], undefined, false];
  // The answer is a function, so that `kept` is read at the time of the call and not while the
  // fake is being built.
  const ask = (answer: () => unknown) => async () => {
    if (isLineDown) throw lost;
    return answer();
  };
  const agreements = {
    changes: new Changes(),
    createAgreement: async ({ attributes }: { attributes: OfferAttributes }) => {
      sent.push(['create', attributes]);
      const { ratesInDollars, ...rest } = attributes;
      // Stored rates look different from sent ones: 60 dollars become 6000 cents, the schedule
      // changes its name, and the rate gets the id '81'.
      const agreementRates = ratesInDollars.map(({ rateDollars, rateScheduleAttributes, ...rate }) => ({
        ...rate,
        id: '81',
        rateCents: rateDollars * 100,
        rateSchedule: rateScheduleAttributes,
        budgetSupportTypes: [],
      }));
      kept = {
        ...rest,
        id: '9',
        status: 'initiated',
        otherUser: { id: '7' },
        agreementRates,
        travelExpenseFlag: false,
      };
      // Thrown after `kept` is set: the offer is there, only its answer is missing.
      throw lost;
    },
    updateOffer: async ({ attributes }: { attributes: OfferAttributes }) => {
      sent.push(['update', attributes]);
      return { id: '9' };
    },
    getAgreementList: ask(() => ({ myClients: { nodes: kept ? [kept] : [] } })),
    getEditableAgreement: ask(() => kept),
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: AgreementsService, useValue: agreements },
      { provide: AuthService, useValue: { isUserLoggedIn$: EMPTY } },
    ],
  });
});

// The id '9' can only come from a lookup, since creating gave no answer. A single create shows
// that the offer was not sent twice.
it('an offer that arrived though its answer was lost counts as sent', async () => {
  const deliver = TestBed.runInInjectionContext(injectSendOffer);
  expect(await deliver(offered, offerForm(offered), priced(60))).toMatchObject({ id: '9' });
  expect(sent.map(([operation]) => operation)).toEqual(['create']);
});

it('a price that the worker corrects after a lost answer corrects the offer that arrived', async () => {
  const deliver = TestBed.runInInjectionContext(injectSendOffer);
  isLineDown = true;
  await expect(deliver(offered, offerForm(offered), priced(60))).rejects.toBe(lost);
  // Still no lookup gets through, so this attempt must fail without sending anything; a second
  // create here would show up in `sent` below.
  await expect(deliver(offered, offerForm(offered), priced(65))).rejects.toBe(lost);
  isLineDown = false;
  await deliver(offered, offerForm(offered), priced(65));
  expect(sent.map(([operation]) => operation)).toEqual(['create', 'update']);
  // Once the line is back, the corrected price goes out as an update of agreement '9'. The stored
  // rate is not altered but replaced: '81' goes back at its 60 dollars, marked for removal, beside
  // a new rate of 65 without an id.
  const { ratesInDollars, ...rest } = sent[1]![1];
  expect(rest).toMatchObject({ id: '9' });
  expect(rest).not.toHaveProperty('consumerUserId');
  expect(ratesInDollars.map(({ id, rateDollars, _destroy }) => [id, rateDollars, _destroy])).toEqual([
    [null, 65, false],
    ['81', 60, true],
  ]);
});
