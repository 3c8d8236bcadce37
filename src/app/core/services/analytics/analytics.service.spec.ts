import { TestBed } from '@angular/core/testing';
import '@segment/analytics-next'; // fetched before the tests, so that none waits for it
import { BehaviorSubject, Subject } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { AccountService } from '../../account/account.service';
import { Phone } from '../../device/phone';
import { AuthService } from '../../session';
import { AnalyticsService, AnalyticsServicesNameEnum } from './analytics.service';
import type { IdentifiedUser } from './traits';

const { FIREBASE_ANALYTICS_SERVICE } = AnalyticsServicesNameEnum;

let told: unknown[][];
let sent: Record<string, unknown>[];
let custom: Record<string, string> | undefined;
let isLoggedIn$: BehaviorSubject<boolean>;
let user$: Subject<IdentifiedUser | null>;
let analytics: AnalyticsService;

/** What Segment's own client delivered, once it has delivered `count` events. */
const delivered = (count: number) =>
  vi.waitFor(() => expect(sent).toHaveLength(count), { timeout: 4000 }).then(() => sent);

beforeEach(() => {
  told = [];
  const own: typeof sent = (sent = []);
  custom = { account_type: 'Carer', user_uid: 'uid-1', user_uuid: 'uuid-1', email: 'ana@example.com' };
  isLoggedIn$ = new BehaviorSubject(false);
  user$ = new Subject();
  localStorage.clear();
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('fetch', async (url: string, options?: RequestInit) => {
    if (options?.method?.toUpperCase() === 'POST') own.push(JSON.parse(String(options.body)));
    return Response.json(String(url).endsWith('/settings') ? { integrations: { 'Segment.io': {} } } : {});
  });
  const tell =
    (call: string) =>
    async (...details: unknown[]) =>
      void told.push([call, ...details]);
  const phone = Object.fromEntries(
    ['setEnabled', 'logEvent', 'setScreenName', 'setUserProperty', 'setUserId'].map(call => [call, tell(call)]),
  );
  TestBed.configureTestingModule({
    providers: [
      { provide: Phone, useValue: { analytics: phone } },
      { provide: AuthService, useValue: { isUserLoggedIn$: isLoggedIn$, getUser: () => custom && { custom } } },
      { provide: AccountService, useValue: { user$ } },
    ],
  });
  analytics = TestBed.inject(AnalyticsService);
  analytics.initialise();
  told = [];
});

it('sends clicks to Segment alone, with who the person is in the moment of the click', async () => {
  analytics.clicked({ object_type: 'Link', object_target: 'Inbox tapped on mobile' });
  custom = undefined;
  expect((await delivered(1))[0]).toMatchObject({
    event: 'Clicked',
    properties: { object_target: 'Inbox tapped on mobile', member_type: 'worker', user_id: 'uuid-1' },
  });
  expect(told).toEqual([]);
});

it('keeps nothing of a person who has signed out', () => {
  isLoggedIn$.next(true);
  isLoggedIn$.next(false);
  expect(told).toContainEqual(['setUserId', null]);
  expect(told).toContainEqual(['setUserProperty', 'user_ndis', null]);
});

it('tells both services of a login, each in its own words', async () => {
  analytics.track('login');
  const [{ properties }] = await delivered(1);
  expect(properties).toEqual({ account_type: 'worker', user_id: 'uuid-1', email: 'ana@example.com' });
  expect(told).toEqual([
    ['setUserProperty', 'member_type', 'worker'],
    ['setUserId', 'uid-1'],
    ['logEvent', 'login', {}],
  ]);
});

it('goes on when the phone fails, and says so', async () => {
  const log = vi.spyOn(console, 'error').mockReturnValue();
  const failure = new Error('no analytics here');
  TestBed.inject(Phone).analytics.logEvent = () => Promise.reject(failure);
  analytics.track('Message Sent', {}, FIREBASE_ANALYTICS_SERVICE);
  await vi.waitFor(() => expect(log).toHaveBeenCalledWith('Unable to send track analytics event', failure));
  expect(log).toHaveBeenCalledWith("invalid event name - event name can't have spaces");
});

it('names funding and support by letters, and never sends words that it does not know', async () => {
  analytics.identify({ funding_type: 'ndis_plan_managed' });
  analytics.identify({ funding_type: 'Plan Managed NDIS Funding', support_type: 'my own words' });
  analytics.identify({ support_services_required: ['Social', 'my own words', 'Nurse'] });
  for (const dropped of [
    { support_services_required: ['my own words'], user_type: 'client' },
    { support_services_required: 'Social' },
    { funding_type: 'constructor' },
  ]) {
    analytics.identify(dropped);
  }
  analytics.identify({ is_activated: true });
  const traits = (await delivered(4)).map(event => event['traits']);
  expect(traits[0]).toEqual({ funding_type: 'B' });
  expect(traits[1]).toEqual({ funding_type: 'B' });
  expect(traits[2]).toMatchObject({ support_services_required: ['A', 'C'] });
  expect(traits[3]).toMatchObject({ is_activated: true });
  expect(JSON.stringify(sent)).not.toContain('my own words');
});

it('identifies each person by their own record, and forgets them at sign-out', async () => {
  isLoggedIn$.next(true);
  user$.next({ firstName: 'Ana', lastName: '', state: 'NSW', accountType: 'Carer' });
  user$.next({ accountType: 'Carer' });
  const [first] = await delivered(1);
  expect(first).toMatchObject({ userId: 'uuid-1' });
  expect(first['traits']).toEqual({ first_name: 'Ana', address: { state: 'NSW' }, user_type: 'support provider' });

  isLoggedIn$.next(false);
  custom = undefined;
  user$.next(null);
  analytics.identify({ is_activated: true });
  analytics.page('Login');
  const [, page] = await delivered(2);
  expect(page).toMatchObject({ name: 'Login', properties: { object_type: 'Page', object_target: 'Login' } });
  expect(page['userId']).toBeNull();
});

it('tells of both people when one ends what they had together', async () => {
  analytics.doubleTrack('Agreement Terminated', {
    current_target: { initiated_by_user_type: 'client' },
    other_user: { user_id: 'uuid-2' },
  });
  const [own, other] = await delivered(2);
  expect(own).toMatchObject({ properties: { initiated_by_user_type: 'client' } });
  expect(other).toMatchObject({ userId: 'uuid-2', properties: { member_type: 'worker' } });
});
