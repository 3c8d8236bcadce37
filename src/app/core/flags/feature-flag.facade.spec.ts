import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideEffects } from '@ngrx/effects';
import { provideState, provideStore } from '@ngrx/store';
import { BehaviorSubject } from 'rxjs';
import { AccountService } from '../account/account.service';
import { AuthService } from '../session';
import { FeatureFlagEffects } from './feature-flag.effects';
import { FeatureFlagFacade, hashOf } from './feature-flag.facade';
import { featureFlagFeature } from './feature-flag.store';

describe('FeatureFlagFacade', () => {
  const signedIn = new BehaviorSubject(false);
  const account = { user: null as object | null, uuid: 'device-id', accountDataReady: async () => true };
  let facade: FeatureFlagFacade;
  let http: HttpTestingController;

  beforeEach(() => {
    vi.useFakeTimers();
    signedIn.next(false);
    account.user = null;
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        provideStore(),
        provideState(featureFlagFeature),
        provideEffects(FeatureFlagEffects),
        { provide: AuthService, useValue: { isUserLoggedIn$: signedIn, isUserLoggedIn: () => signedIn.value } },
        { provide: AccountService, useValue: account },
      ],
    });
    facade = TestBed.inject(FeatureFlagFacade);
    http = TestBed.inject(HttpTestingController);
  });

  afterEach(() => {
    http.verify();
    vi.useRealTimers();
  });

  /** The one request that is on its way. */
  const request = async () => {
    await vi.advanceTimersByTimeAsync(0);
    return http.expectOne(({ url }) => url.endsWith('/service/featureflagproxy/api/feature_flags/check_enabled'));
  };
  const on = (...keys: string[]) => ({ enabled_status: keys.map(key => ({ feature_key: key, status: true })) });

  it('asks once for what several want to know at once, and keeps the answer for five minutes', async () => {
    const answers = Promise.all([facade.isFeatureEnabled(['b', 'a', 'a']), facade.isFeatureEnabled(['a', 'b'])]);
    const sent = await request();
    expect(sent.request.body.feature_flags).toEqual(['a', 'b']);
    expect(sent.request.headers.keys()).toEqual([]);
    sent.flush(on('a', 'other'));
    expect(await answers).toEqual([
      { a: true, b: false },
      { a: true, b: false },
    ]);
    expect(await facade.isFeatureEnabled([])).toEqual({});

    await vi.advanceTimersByTimeAsync(5 * 60_000);
    expect(await facade.isFeatureEnabled(['a'])).toEqual({ a: true });
    await vi.advanceTimersByTimeAsync(1);
    const later = facade.isFeatureEnabled(['a']);
    (await request()).flush(on());
    expect(await later).toEqual({ a: false });
  });

  it('describes the person, and tells callers with other attributes apart', async () => {
    signedIn.next(true);
    account.user = { uid: 'u1', accountType: 'Carer', state: 'NSW', lastMobileLoginAt: 'x', lastWebLoginAt: 'y' };
    const attributes = { state: 'VIC' };
    const one = facade.isFeatureEnabled(['a'], attributes);
    const sent = await request();
    expect(sent.request.body.attributes).toEqual({
      platform: 'mobile_and_web',
      source: 'mobile',
      environment: 'local',
      object: 'User',
      current_target: 'carer',
      state: 'VIC',
      uid: 'u1',
      uuid: 'device-id',
    });
    sent.flush(on('a'));
    expect(await one).toEqual({ a: true });
    // The state store freezes what it is given.
    expect(Object.isFrozen(attributes)).toBe(false);

    expect(await facade.isFeatureEnabled(['a'])).toEqual({ a: true });
    const other = facade.isFeatureEnabled(['a'], { state: 'QLD' });
    (await request()).flush(on());
    expect(await other).toEqual({ a: false });
  });

  it('takes what nobody can tell for off, and leaves a failing proxy alone for a while', async () => {
    const log = vi.spyOn(console, 'error').mockReturnValue();
    const failed = facade.isFeatureEnabled(['a']);
    (await request()).flush('', { status: 500, statusText: 'Broken' });
    expect(await failed).toEqual({ a: false });
    await vi.advanceTimersByTimeAsync(30_000);
    expect(await facade.isFeatureEnabled(['a'])).toEqual({ a: false });
    expect(log).toHaveBeenCalledTimes(1);

    await vi.advanceTimersByTimeAsync(1);
    const unanswered = facade.isFeatureEnabled(['a']);
    const sent = await request();
    await vi.advanceTimersByTimeAsync(5000);
    expect(await unanswered).toEqual({ a: false });
    expect(sent.cancelled).toBe(true);
  });

  it('forgets everything after a sign-out, with the answers that are still on their way', async () => {
    const before = facade.isFeatureEnabled(['a']);
    (await request()).flush(on('a'));
    await before;
    signedIn.next(true);
    expect(await facade.isFeatureEnabled(['a'])).toEqual({ a: true });

    const late = facade.isFeatureEnabled(['b']);
    const old = await request();
    signedIn.next(false);
    signedIn.next(true);
    await vi.advanceTimersByTimeAsync(0);
    expect(old.cancelled).toBe(true);
    (await request()).flush(on());
    expect(await late).toEqual({ b: false });
    const after = facade.isFeatureEnabled(['a']);
    (await request()).flush(on());
    expect(await after).toEqual({ a: false });
  });
});

it('names a question by its hash', () => {
  expect(hashOf('abc{}')).toBe('hash0000000092600132');
  expect(hashOf('')).toBe('hash0000000000000000');
});
