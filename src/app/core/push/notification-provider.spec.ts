import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { environment } from '@env';
import { NavController } from '@ionic/angular/nav-controller';
import { BehaviorSubject, EMPTY, Subject } from 'rxjs';
import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { AgreementsService } from '@domains/agreements/agreements.service';
import { ChatService } from '@domains/chat/chat.service';
import type { ChatUser } from '@domains/chat/chat-client';
import { SbInstanceService } from '@domains/chat/sb-instance.service';
import { DeviceAppService } from '../device/device-app.service';
import { Phone, type PushMessage } from '../device/phone';
import { JobsService } from '@domains/jobs/jobs.service';
import { playOverlays } from '../overlays/overlays.fixture';
import type { AlertOptions } from '../overlays/overlays.service';
import { ServicesProvider } from '../rest/services-provider';
import { AuthService, SessionEndedError } from '../session';
import { NotificationProvider } from './notification-provider';

interface Button {
  text: string;
  handler?: () => void;
}

let messages$: Subject<PushMessage>;
let isSignedIn$: BehaviorSubject<boolean>;
let chatUser$: BehaviorSubject<ChatUser | null>;
let alerts: AlertOptions[];
let modals: string[];
let visited: string[];
let log: string[];
let session: { type: string; isStaff: boolean; number: number };
let network$: Subject<boolean>;
let isOffline: boolean;
let getToken: () => Promise<string>;
let getEditableAgreement: (id: string) => Promise<unknown>;
let getPostedJobDetailsById: (id: string) => Promise<unknown>;

const settle = () => new Promise(done => setTimeout(done, 5));

async function receive(kind: string, item?: unknown, more: Partial<PushMessage> = {}): Promise<void> {
  messages$.next({ payload: JSON.stringify({ kind, item }), title: 'Title', body: 'Text', ...more });
  await settle();
}

async function press(text: string): Promise<void> {
  const buttons = alerts.at(-1)!.buttons as Button[];
  buttons.find(button => button.text === text)!.handler?.();
  await settle();
}

/** Messages load their handlers and modals when they come; the first tests must not wait for that. */
beforeAll(async () => {
  await Promise.all([
    import('@domains/notification-classes'),
    import('@domains/chat/chat-push-registration.service'),
    import('@pages/notices/generic-notification.component'),
    import('@flex/notification-flex-availability/notification-flex-availability.component'),
    import('@pages/agreements/offer/agreement-form-step2.component'),
  ]);
});

beforeEach(async () => {
  messages$ = new Subject();
  isSignedIn$ = new BehaviorSubject(true);
  chatUser$ = new BehaviorSubject<ChatUser | null>(null);
  alerts = [];
  modals = [];
  visited = [];
  log = [];
  session = { type: 'carer', isStaff: false, number: 1 };
  network$ = new Subject();
  isOffline = false;
  getToken = async () => 'token';
  getEditableAgreement = async id => ({ id });
  getPostedJobDetailsById = async () => null;
  vi.spyOn(console, 'log').mockReturnValue();
  vi.spyOn(console, 'error').mockReturnValue();
  const note = (text: string) => async () => void log.push(text);
  TestBed.configureTestingModule({
    providers: [
      provideRouter([]),
      {
        provide: Phone,
        useValue: {
          isNative: true,
          os: 'android',
          network$,
          resume$: EMPTY,
          push: {
            messages$,
            apnsToken$: EMPTY,
            getToken: () => getToken(),
            hasPermission: async () => true,
            unregister: async () => {
              await note('unregister')();
              if (isOffline) throw new Error('offline');
            },
          },
        },
      },
      {
        provide: AuthService,
        useValue: {
          userAuthStatusSubject: isSignedIn$,
          isUserLoggedIn: () => isSignedIn$.value,
          getUserType: () => session.type,
          getUser: () => ({ custom: { user_uid: 'uid-1' } }),
          userIs: (type: string, primary?: boolean) => (primary ? session.isStaff : type === session.type),
          inThisSession: async (answer: Promise<unknown>) => {
            const { number } = session;
            const value = await answer;
            if (number !== session.number) throw new SessionEndedError();
            return value;
          },
        },
      },
      { provide: DeviceAppService, useValue: { getInfo: async () => ({ model: 'Phone' }) } },
      { provide: ServicesProvider, useValue: { registerDevice: (token: string) => note(`register ${token}`)() } },
      {
        provide: ChatService,
        useValue: {
          getConversationExists: () => new BehaviorSubject(true),
          getSendBirdUser: () => chatUser$,
          endLeftPushes: async () => {},
        },
      },
      {
        provide: SbInstanceService,
        useValue: { registerPush: (service: string, token: string) => note(`chat ${service} ${token}`)() },
      },
      { provide: AgreementsService, useValue: { getEditableAgreement: (id: string) => getEditableAgreement(id) } },
      { provide: JobsService, useValue: { getPostedJobDetailsById: (id: string) => getPostedJobDetailsById(id) } },
      playOverlays({
        alert: async (options: AlertOptions) => {
          alerts.push(options);
          return { closed: EMPTY, dismiss: async () => true };
        },
        makeRoom: async () => true,
        modal: async ({ component, componentProps }: { component: { name: string }; componentProps?: object }) =>
          void modals.push(`${component.name.replace('_', '')} ${JSON.stringify(componentProps)}`),
      }),
      {
        provide: NavController,
        useValue: {
          navigateForward: async (place: unknown, { state, queryParams }: Record<string, object> = {}) =>
            void visited.push(`${place}${state || queryParams ? ' ' + JSON.stringify(state ?? queryParams) : ''}`),
        },
      },
    ],
  });
  TestBed.inject(NotificationProvider).init();
  await settle();
});

describe('a message', () => {
  it.each([
    ['agreement', { id: 7 }, '/agreement/view/7'],
    ['conversation', { channel_url: 'a/../b' }, '/conversation/a%2F..%2Fb'],
    ['job', { id: 7 }, '/jobs/view/7'],
    ['timesheet', { id: 7 }, '/timesheet/view/7'],
    ['worker_feedback', { id: 7 }, '/feedback/7'],
    ['jobIncomplete', undefined, '/tabs/jobs/consumer'],
    ['scheduled_event_invited', { derived_unique_id: '7 a' }, '/plan-session/plan-session-detail/7%20a'],
    [
      'scheduled_event_reschedule_request_created',
      { derived_unique_id: 7 },
      '/plan-session/plan-session-detail/7 {"rsvp":"view_reschedule"}',
    ],
    [
      'expression_of_interest_expired',
      { uuid: 'u' },
      '/tabs/manage-clients/view-filtered-requests {"clientRequestUuid":"u"}',
    ],
  ])('of the kind "%s" leads to its place', async (kind, item, place) => {
    await receive(kind, item);
    expect(alerts).toMatchObject([{ header: 'Title', message: 'Text' }]);
    await press('View');
    expect(visited).toEqual([place]);
  });

  it.each([
    ['carer', { status: { workerStatus: 'accepted' } }, ['/flex/jobs/booked/carer/7']],
    ['consumer', { status: { workerStatus: 'accepted', clientStatus: 'open' } }, ['/flex/jobs/open/consumer/7']],
    ['carer', null, []],
  ])(
    'about a Last Minute job leads a %s to the page of its state, or says that it can’t',
    async (type, job, places) => {
      session.type = type;
      getPostedJobDetailsById = async () => job;
      await receive('flex_job', { id: 7 });
      await press('View');
      expect([visited, alerts.map(({ header }) => header)]).toEqual([places, job ? ['Title'] : ['Title', 'Error']]);
    },
  );

  it('about an agreement that has ended leads nowhere; an update opens the form, or else the list', async () => {
    await receive('agreement', { id: 7, status: 'terminated' });
    expect(alerts[0].buttons).toEqual([{ text: 'OK', role: 'cancel' }]);

    await receive('agreement', { id: 7, type: 'update' });
    await press('View');
    expect(modals).toEqual(['AgreementFormStep2Component {"agreement":{"id":"7"}}']);
    getEditableAgreement = () => Promise.reject([]);
    await press('View');
    expect(visited).toEqual(['/tabs/manage-clients?tab=agreements']);
  });

  it('opens its modal at once when that is all it brings', async () => {
    await receive('generic', { title: 'News' });
    await receive('flexAvailability', {});
    await receive('generic');
    expect(alerts).toEqual([]);
    expect(modals).toEqual([
      'GenericNotificationComponent {"item":{"title":"News"}}',
      'NotificationFlexAvailabilityComponent undefined',
    ]);
  });

  it('stays silent about what is on the screen', async () => {
    const url = vi.spyOn(TestBed.inject(Router), 'url', 'get').mockReturnValue('/conversation/a%20b');
    await receive('conversation', { channel_url: 'a b' });
    expect(alerts).toEqual([]);
    url.mockReturnValue('/plan-session/plan-session-detail/7?rsvp=view_reschedule');
    await receive('conversation', { channel_url: 'a b' });
    await receive('scheduled_event_updated', { derived_unique_id: 7 });
    expect(alerts.length).toBe(1);
  });

  it('counts once when the phone delivers it twice, and never when it has no number', async () => {
    for (const notId of ['A', 'A', 'B', 'A', undefined, undefined]) await receive('job', { id: 7 }, { notId });
    expect(alerts.length).toBe(5);
  });

  it('does nothing when the app does not know or cannot read it', async () => {
    await receive('constructor', { id: 7 });
    await receive('', undefined, { payload: '{' });
    await receive('', undefined, { payload: undefined });
    expect(alerts).toEqual([]);
    await receive('job', undefined, { title: undefined, body: undefined });
    expect(alerts).toMatchObject([{ header: 'Zelvo', message: 'You have a new notification.' }]);
  });

  it('does not show the address of a video call', async () => {
    await receive('job', {}, { body: `Join ${environment.webAppUrl}/lobbies/7` });
    expect(alerts[0].message).toBe('Video chat invitation');
  });

  it('from the chat is shown to the person it was sent to alone', async () => {
    const sendbird = { message: 'Hello', channel: { channel_url: 'c' } };
    await receive('', undefined, { sendbird });
    chatUser$.next({ userId: 'uid-2', nickname: '' });
    await receive('', undefined, { sendbird });
    expect(alerts).toEqual([]);

    chatUser$.next({ userId: 'uid-1', nickname: '' });
    await receive('', undefined, { sendbird: { ...sendbird, recipient: { id: 'uid-2' } } });
    expect(alerts).toEqual([]);
    await receive('', undefined, { sendbird: JSON.stringify({ ...sendbird, recipient: { id: 'uid-1' } }) });
    expect(alerts).toMatchObject([{ header: 'New message', message: 'Hello' }]);
    await press('View');
    expect(visited).toEqual(['/conversation/c']);

    chatUser$.next(null);
    await receive('', undefined, { sendbird });
    expect(alerts.length).toBe(1);
    chatUser$.next({ userId: 'uid-1', nickname: '' });
    await settle();
    expect(alerts.length).toBe(2);
  });
});

describe('the phone', () => {
  it('is registered at each sign-in, and drops what comes after the sign-out', async () => {
    chatUser$.next({ userId: 'uid-1', nickname: '' });
    isSignedIn$.next(false);
    await settle();
    expect(messages$.observed, 'or the phone keeps them').toBe(true);
    await receive('job', { id: 7 });
    expect(alerts).toEqual([]);
    isSignedIn$.next(true);
    await settle();
    expect(log).toEqual(['register token', 'chat fcm token', 'unregister', 'register token', 'chat fcm token']);
    await receive('job', { id: 7 });
    expect(alerts.length).toBe(1);
  });

  it('is unregistered later when the sign-out had no network', async () => {
    log = [];
    isOffline = true;
    isSignedIn$.next(false);
    await settle();
    isOffline = false;
    network$.next(true);
    await settle();
    network$.next(true);
    await settle();
    expect(log).toEqual(['unregister', 'unregister']);
  });

  it('is not registered for a person who has left meanwhile, nor for staff who act as somebody', async () => {
    isSignedIn$.next(false);
    await settle();
    log = [];
    let deliver = (_token: string) => {};
    getToken = () => new Promise(done => (deliver = done));
    isSignedIn$.next(true);
    await settle();
    session.number++;
    deliver('late');
    session.isStaff = true;
    isSignedIn$.next(false);
    isSignedIn$.next(true);
    await settle();
    expect(log).toEqual([]);
  });
});
