import { computed } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { BehaviorSubject, firstValueFrom, of, Subject, throwError } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { ApiService } from '../api';
import { Joined, LiveChannels } from '../live/live-channels';
import { ServicesProvider } from '../rest/services-provider';
import { AuthService } from '../session';
import { AccountService, type AccountUser } from './account.service';

const settled = () => vi.advanceTimersByTimeAsync(0);

describe('the account', () => {
  const isUserLoggedIn$ = new BehaviorSubject(false);
  const api = { gqlQuery: vi.fn(), gqlMutation: vi.fn(), gqlQuery$: vi.fn(), gqlMutation$: vi.fn() };
  const changes = new Subject<unknown>();
  const liveChannels = { messages: vi.fn<LiveChannels['messages']>() };
  let service: AccountService;

  const signIn = async (isLoggedIn: boolean) => {
    isUserLoggedIn$.next(isLoggedIn);
    await settled();
  };

  beforeEach(() => {
    vi.useFakeTimers();
    vi.clearAllMocks();
    localStorage.clear();
    liveChannels.messages.mockReturnValue(changes);
    isUserLoggedIn$.next(false);
    api.gqlQuery.mockImplementation(async () => ({ user: { id: '1', firstName: 'Mara' } }));
    TestBed.configureTestingModule({
      providers: [
        { provide: AuthService, useValue: { isUserLoggedIn$ } },
        { provide: ApiService, useValue: api },
        { provide: LiveChannels, useValue: liveChannels },
        { provide: ServicesProvider, useValue: {} },
      ],
    });
    service = TestBed.inject(AccountService);
  });

  afterEach(() => void vi.useRealTimers());

  it('loads the record at sign-in, and again once after each burst of changes, also in a second session', async () => {
    await signIn(true);
    await signIn(false);
    expect(service.user).toBeNull();
    await signIn(true);
    expect(await service.account()).toBe(service.user);
    api.gqlQuery.mockClear();

    for (let message = 0; message < 3; message++) {
      changes.next({});
      await vi.advanceTimersByTimeAsync(500);
    }
    await vi.advanceTimersByTimeAsync(1499);
    expect(api.gqlQuery).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
    expect(api.gqlQuery).toHaveBeenCalledTimes(1);
  });

  it('asks once for what several want to know at the same time', async () => {
    const records = await Promise.all([service.account(), service.account()]);
    expect(records).toEqual([service.user, service.user]);
    expect(api.gqlQuery).toHaveBeenCalledTimes(1);
  });

  it('keeps the newest record when the answers cross', async () => {
    const answers = [new Subject<unknown>(), new Subject<unknown>()];
    for (const answer of answers) api.gqlQuery.mockReturnValueOnce(firstValueFrom(answer));
    const records = [service.account(true), service.account(true)];
    answers[1]!.next({ user: { id: '1', firstName: 'Ria' } });
    await settled();
    answers[0]!.next({ user: { id: '1', firstName: 'Mara' } });
    expect((await Promise.all(records)).map(({ firstName }) => firstName)).toEqual(['Ria', 'Ria']);
    expect(service.user?.firstName).toBe('Ria');
  });

  it('loads the record again each time that the channel is joined, since nobody heard what changed before', async () => {
    await signIn(true);
    for (const isAgain of [false, true]) {
      api.gqlQuery.mockClear();
      liveChannels.messages.mock.lastCall![2]!(new Joined(isAgain, () => {}));
      await vi.advanceTimersByTimeAsync(2000);
      expect(api.gqlQuery).toHaveBeenCalledTimes(1);
    }
  });

  it("shows each change of the device's copy, also through a value in between", async () => {
    const record = computed(() => service.user);
    const name = computed(() => record()?.firstName);
    await signIn(true);
    expect(name()).toBe('Mara');
    service.changeCopy({ firstName: 'Ria' });
    expect(name()).toBe('Ria');
  });

  it('keeps the record that it has when a load fails, and reloads after an update alone', async () => {
    await signIn(true);
    api.gqlQuery.mockRejectedValueOnce([]);
    await expect(service.account(true)).rejects.toEqual([]);
    expect(service.user?.id).toBe('1');
    api.gqlQuery.mockClear();

    api.gqlMutation.mockRejectedValueOnce({ graphQLErrors: [] }).mockResolvedValueOnce({ userAccountUpdate: null });
    await expect(service.update({ firstName: 'Ria' })).rejects.toEqual({ graphQLErrors: [] });
    expect(api.gqlQuery).not.toHaveBeenCalled();
    await service.update({ firstName: 'Ria' });
    expect(api.gqlQuery).toHaveBeenCalledTimes(1);
    await settled();
    expect(service.retrieving()).toBe(false);
  });

  it('counts every unbelievable age as a child', async () => {
    expect(service.isAnyParticipantUnder18()).toBe(false);
    await signIn(true);
    for (const [age, isChild] of [
      [null, true],
      [0, true],
      [17, true],
      [151, true],
      [199, false],
      [18, false],
      [150, false],
    ] as const) {
      service.changeCopy({ participants: [{ age }] as AccountUser['participants'] });
      expect(service.isAnyParticipantUnder18()).toBe(isChild);
    }
  });

  it('gives a device one anonymous id, and a person their own', async () => {
    const { uuid } = service;
    expect(service.uuid).toBe(uuid);
    await signIn(true);
    service.changeCopy({ uuid: 'own' });
    expect(service.uuid).toBe('own');
  });

  it('answers the careful way when the back end fails or is silent', async () => {
    for (const failing of [() => throwError(() => ({ graphQLErrors: [] })), () => of()]) {
      api.gqlQuery$.mockImplementation(failing);
      api.gqlMutation$.mockImplementation(failing);
      expect(await firstValueFrom(service.getViewedPostNewJobPromptStatus())).toBe(true);
      expect(await firstValueFrom(service.updateViewedPostNewJobPromptStatus())).toBe(false);
    }
    api.gqlQuery$.mockImplementation(() => throwError(() => []));
    expect(await firstValueFrom(service.checkCanDeleteAccount())).toEqual({ canDelete: false });
  });
});
