import { HttpErrorResponse } from '@angular/common/http';
import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { EditableAgreement } from '@domains/agreements/agreement-record';
import { AgreementsService } from '@domains/agreements/agreements.service';
import { InboxService } from '@domains/chat/inbox.service';
import { UserFeedbackService } from '@shared/experience-feedback/user-feedback.service';
import { setClock } from '@core/dates';
import { JobsService } from '@domains/jobs/jobs.service';
import { Phone } from '@core/device/phone';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { OverlaysService } from '@core/overlays/overlays.service';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { NavController } from '@ionic/angular/nav-controller';
import { EMPTY, of } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ConsumerAgreementActionButtonsComponent } from './consumer-agreement-action-buttons.component';

/** All that happened, in its order. */
let log: string[];
/** Popovers and dialogs are fetched when they are first wanted. */
const happens = (...expected: string[]) => vi.waitFor(() => expect(log).toEqual(expected), { timeout: 10_000 });
/** What the client answers to each popover, in turn. */
let answers: unknown[];
let adoption: { isEligible: boolean; canShowGroupChatInfo: boolean };
const respond = vi.fn();
const track = vi.fn();
const updatePostedJobStatus = vi.fn();
const createSessionsFromAgreement = vi.fn();
let scheduledEvents: object[];

/** In the morning; the day says which weekday it is. */
const session = (day: string) => ({
  scheduleType: { agreementId: '7' },
  startingAt: `${day}T09:00:00+11:00`,
  endingAt: `${day}T11:00:00+11:00`,
  timezone: 'Australia/Sydney',
});
const morningOf = (day: string) => ({
  daysAndTimes: { [day]: { expectedSessions: [{ startAt: '09:00 am', endAt: '11:00 am' }] } },
});
const moved = { isAccepted: true, ...morningOf('tuesday'), agreementAmendment: morningOf('friday') };

afterEach(() => setClock());

const nameOf = ({ component }: { component: Type<unknown> }) => component.name.replace(/^_|(Modal)?Component$/g, '');

beforeEach(() => {
  log = [];
  answers = [];
  adoption = { isEligible: false, canShowGroupChatInfo: true };
  scheduledEvents = [session('2027-01-05')];
  track.mockReset();
  setClock('2027-01-03T12:00:00+11:00');
  createSessionsFromAgreement.mockReset().mockImplementation(async () => log.push('create sessions'));
  respond.mockReset().mockResolvedValue({});
  updatePostedJobStatus.mockReset().mockImplementation(async (_, change) => void log.push(JSON.stringify(change)));
  TestBed.configureTestingModule({
    providers: [
      {
        provide: AgreementsService,
        useValue: {
          acceptOfferOrAmendments: respond,
          declineOfferOrAmendments: respond,
          analyticsSpProperties: () => ({}),
          hasPlannedSessions: async () => true,
        },
      },
      { provide: AnalyticsService, useValue: { track } },
      { provide: AuthService, useValue: { isUserLoggedIn$: EMPTY } },
      {
        provide: InboxService,
        useValue: {
          get groupChatAdoption() {
            return of(adoption);
          },
          groupChatReadInfoRead: () => of(true),
        },
      },
      { provide: JobsService, useValue: { updatePostedJobStatus } },
      { provide: Phone, useValue: {} },
      { provide: NavController, useValue: { pop: async () => log.push('back') } },
      {
        provide: SchedulingService,
        useValue: { createSessionsFromAgreement, getScheduledEventsByDateRange: async () => ({ scheduledEvents }) },
      },
      { provide: UserFeedbackService, useValue: { canShowMobileRatingPrompt: async () => true } },
      {
        provide: ModalDialogService,
        useValue: {
          addDialogToQueue: (options: { component: Type<unknown> }) => {
            log.push(`queue ${nameOf(options)}`);
            return of({ data: { action: 'Keep Both' } });
          },
        },
      },
      playOverlays({
        alert: async ({ header }: { header: string }) => log.push(header),
        toast: async (message: string) => log.push(message),
        popover: async (options: { component: Type<unknown> }) => {
          log.push(nameOf(options));
          return { closed: Promise.resolve({ data: answers.shift() }) };
        },
        tellFailure: async (_: unknown, words: string | { header: string; message: string } = 'The common words') =>
          log.push(typeof words === 'string' ? words : `${words.header}: ${words.message}`),
      }),
    ],
  });
});

async function show(agreement: object) {
  const fixture = TestBed.createComponent(ConsumerAgreementActionButtonsComponent);
  const record = {
    id: '7',
    status: 'initiated',
    availableActions: { canAcceptAgreement: true },
    currentUser: {},
    ...agreement,
  };
  fixture.componentRef.setInput('agreement', record as unknown as EditableAgreement);
  fixture.componentRef.setInput('terminate', () => log.push('terminate'));
  const answer = async (send: () => Promise<unknown>) => !!(await send());
  fixture.componentRef.setInput('shown', { agree: answer, answer });
  await fixture.whenStable();
  const buttons = [...(fixture.nativeElement as HTMLElement).querySelectorAll<HTMLElement>('zelvo-button')];
  const press = (name: string) =>
    buttons
      .find(button => button.textContent!.trim() === name)!
      .querySelector('ion-button')!
      .click();
  return { fixture, names: buttons.map(button => button.textContent!.trim()), press };
}

const account = (onboardingStatusPercentage: number, paymentMethodVerified: boolean) => ({
  availableActions: { canAcceptAgreement: false },
  currentUser: { profile: { onboardingStatusPercentage, paymentMethodVerified } },
});

it.each([
  ['an offer', {}, ['Decline', 'Accept']],
  ['changes', { isAccepted: true, status: 'agreement_amended', agreementAmendment: {} }, ['Decline', 'Accept']],
  ['an agreement that holds', { isAccepted: true, status: 'accepted' }, ['Terminate']],
  ['one that has ended', { isAccepted: true, status: 'terminated' }, []],
  ['their own request', { isRequested: true, status: 'requested' }, []],
  ['an offer without an account', account(50, false), ['Complete verification']],
  ['an offer while the account is checked', account(100, false), []],
])('to %s a client can say what fits', async (_, agreement, names) => {
  expect((await show(agreement)).names).toEqual(names);
});

const job = (kind: string, clientState: string) => ({ job: { id: '9', jobKind: { kind }, status: { clientState } } });
const filled = (message: string | null, agreementId: string | null) =>
  JSON.stringify({ action: 'fulfil', message, agreementId });
const end = ['back', 'queue UserExperienceFeedback'];

it.each([
  [
    'a public job, and tells the others',
    job('public', 'pending'),
    [true, 'Thanks'],
    ['AgreementJobFilled', 'AgreementNotifyWorkers', filled('Thanks', '7'), ...end],
  ],
  [
    'a public job, with an emptied text',
    job('public', 'pending'),
    [true, ''],
    ['AgreementJobFilled', 'AgreementNotifyWorkers', filled('', null), ...end],
  ],
  ['a public job, and looks for more workers', job('public', 'pending'), [false], ['AgreementJobFilled', ...end]],
  ['a public job, and closes the question', job('public', 'pending'), [undefined], ['AgreementJobFilled', ...end]],
  ['a private job', job('private', 'pending'), [true], ['AgreementJobFilled', filled(null, null), ...end]],
  [
    'a public job that was closed',
    job('public', 'expired'),
    [undefined],
    ['Agreement accepted', 'AgreementNotifyWorkers', filled(null, null), ...end],
  ],
  ['a private job that was closed', job('private', 'expired'), [], ['Agreement accepted', ...end]],
  ['no job', {}, [], ['Agreement accepted', ...end]],
  [
    'changes',
    { isAccepted: true, agreementAmendment: {}, ...job('public', 'pending') },
    [],
    ['Changes accepted', ...end],
  ],
])('a client accepts %s', async (_, agreement, given, expected) => {
  answers = given;
  const { press } = await show(agreement);
  press('Accept');
  press('Accept');
  await happens(...expected);
  expect(respond).toHaveBeenCalledTimes(1);
});

it('asks about planned sessions before it tells of group chats', async () => {
  adoption.isEligible = true;
  const { press } = await show(moved);
  press('Accept');
  await happens(
    'Changes accepted',
    'back',
    'queue UpdateAgreementSessions',
    'create sessions',
    'queue CreateGroupEligible',
  );
});

it('adds the new sessions once, though the answer was lost', async () => {
  createSessionsFromAgreement.mockImplementation(async () => {
    log.push('create sessions');
    scheduledEvents = [...scheduledEvents, session('2027-01-08')];
    throw new HttpErrorResponse({ status: 0 });
  });
  const { press } = await show(moved);
  press('Accept');
  // Somebody who is told of a failure would add them again.
  await vi.waitFor(() => expect(log.at(-1)).toBe('queue UserExperienceFeedback'), { timeout: 10_000 });
  expect(log.filter(entry => /create|Error/.test(entry))).toEqual(['create sessions']);
});

it('goes back although what follows could not be fetched', async () => {
  updatePostedJobStatus.mockResolvedValue(undefined);
  const { press } = await show(job('private', 'pending'));
  vi.spyOn(TestBed.inject(OverlaysService), 'popover').mockRejectedValueOnce(new Error('The line broke'));
  press('Accept');
  await happens('The common words', ...end);
});

it('goes back although the job could not be marked as filled, and says so', async () => {
  answers = [true];
  updatePostedJobStatus.mockRejectedValue(new Error('down'));
  const { press } = await show(job('private', 'pending'));
  press('Accept');
  await happens('AgreementJobFilled', 'Unable to perform action. Please try again later', ...end);
});

it('leaves a client alone who is elsewhere when the answer comes', async () => {
  const { fixture, press } = await show(job('public', 'pending'));
  fixture.nativeElement.classList.add('ion-page-hidden');
  press('Accept');
  await vi.waitFor(() => expect(track).toHaveBeenCalled());
  await fixture.whenStable();
  expect(log).toEqual([]);
});

it.each([
  ['an offer', {}, 'Agreement declined'],
  ['changes', { isAccepted: true, agreementAmendment: {} }, 'Changes declined'],
])('a client who declines %s reads so', async (_, agreement, expected) => {
  const { press } = await show(agreement);
  press('Decline');
  await happens(expected, 'back');
});

const refused = (validation: unknown) => ({
  graphQLErrors: [{ extensions: { code: 'VALIDATION_ERROR', validation } }],
});

it.each([
  ['Accept', refused('The rate is too high'), 'Unable to accept agreement: The rate is too high'],
  [
    'Accept',
    refused({ rate: ['is high', 'is odd'], start: 'is past' }),
    'Unable to accept agreement: is high\nis odd\nis past',
  ],
  ['Decline', { error: { reason: 'It has ended' } }, 'Error: It has ended'],
  ['Decline', new Error('down'), 'Error: Unable to perform action. Please try again later'],
])('%s fails with a reason that people can read', async (name, failure, expected) => {
  respond.mockRejectedValue(failure);
  const { press } = await show({});
  press(name);
  await happens(expected);
});
