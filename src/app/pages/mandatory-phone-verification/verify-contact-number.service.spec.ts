import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { ApiService } from '@core/api';
import { AuthService } from '@core/session';
import { StorageService } from '@core/storage/storage.service';
import { BehaviorSubject, firstValueFrom } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { VerifyContactNumberService } from './verify-contact-number.service';

const isUserLoggedIn$ = new BehaviorSubject(true);
const auth = Object.assign(Object.create(AuthService.prototype) as AuthService, { isUserLoggedIn$, number: 1 });
const stored = new Map<string, unknown>();
const storage = {
  get: async (key: string) => stored.get(key) ?? null,
  set: async (key: string, value: unknown) => void stored.set(key, value),
  remove: async (key: string) => void stored.delete(key),
};
const api = { get: vi.fn() };
let service: VerifyContactNumberService;
let state: string;
let secondsLeft: number;

beforeEach(() => {
  vi.useFakeTimers();
  vi.resetAllMocks();
  stored.clear();
  isUserLoggedIn$.next(true);
  api.get.mockResolvedValue({ response: 'OK' });
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: auth },
      { provide: StorageService, useValue: storage },
      { provide: ApiService, useValue: api },
    ],
  });
  service = TestBed.inject(VerifyContactNumberService);
  service.getResendState().subscribe(value => (state = value));
  service.getResendTimer().subscribe(value => (secondsLeft = value));
});

afterEach(() => void vi.useRealTimers());

const send = (options = {}) =>
  firstValueFrom(service.sendSMSVerificationCode({ onlySendFirstTime: false, changeNumber: false, ...options }), {
    defaultValue: 'nothing',
  });
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

it('counts down from 60 one second after a code was sent, and offers the next one a second after 0', async () => {
  const answer = send();
  await pass(0);
  expect(await answer).toEqual({ response: 'OK' });
  expect(state).toBe('Sending');
  await pass(1000);
  expect([state, secondsLeft]).toEqual(['Throttled', 60]);
  expect(await send()).toBe('nothing');
  await pass(60_000);
  expect([state, secondsLeft]).toEqual(['Throttled', 0]);
  await pass(1000);
  expect(state).toBe('Base');
});

it('sends by itself once per sign-in, however often the page opens', async () => {
  await Promise.all([send({ onlySendFirstTime: true }), send({ onlySendFirstTime: true })]);
  await pass(62_000);
  expect(await send({ onlySendFirstTime: true })).toBe('nothing');
  expect(api.get).toHaveBeenCalledTimes(1);
  expect(await send()).toEqual({ response: 'OK' });
});

it('sends to a changed number at once, and drops the answer for the old one', async () => {
  await send();
  await pass(30_000);
  let answerOld!: (answer: object) => void;
  api.get.mockReturnValueOnce(new Promise(resolve => (answerOld = resolve)));
  const old = send({ changeNumber: true });
  await pass(0);
  expect([service.delivery(), stored.size]).toEqual(['due', 0]);
  await send({ changeNumber: true });
  answerOld({ response: 'Too many' });
  expect(await old).toBe('nothing');
  expect([service.delivery(), stored.size]).toEqual(['sent', 1]);
  await pass(1000);
  expect([state, secondsLeft]).toEqual(['Throttled', 60]);
});

const failure = (error: unknown) => new HttpErrorResponse({ status: 422, error });
const usedUp = failure({ errors: [{ title: 'base', detail: ['No more codes'] }] });
const broken = failure(null);

it.each([
  ['the back end refuses', () => Promise.reject(usedUp), { response: 'No more codes' }],
  ['the request fails', () => Promise.reject(broken), broken],
  ['maintenance ends the request', async () => undefined, 'nothing'],
  ['the answer is another', async () => ({ response: 'Busy' }), { response: 'Busy' }],
])('offers the next code when %s', async (_, outcome, answer) => {
  api.get.mockImplementation(outcome);
  expect(await send()).toEqual(answer);
  expect([state, service.delivery()]).toEqual(['Base', 'failed']);
  expect(stored.size).toBe(0);
});

it('leaves nothing to the next person', async () => {
  await send();
  await pass(5000);
  isUserLoggedIn$.next(false);
  expect([state, secondsLeft]).toEqual(['Base', 0]);
  stored.clear();

  isUserLoggedIn$.next(true);
  let answerLate!: (answer: object) => void;
  api.get.mockReturnValueOnce(new Promise(resolve => (answerLate = resolve)));
  const late = send();
  await pass(0);
  expect(state).toBe('Sending');
  Object.assign(auth, { number: 2 });
  isUserLoggedIn$.next(false);
  answerLate({ response: 'OK' });
  expect(await late).toBe('nothing');
  await pass(2000);
  expect([state, secondsLeft, stored.size]).toEqual(['Base', 0, 0]);
});
