import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { filter, firstValueFrom } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { ApiService } from '../api/api.service';
import { BrowserPhone } from '../device/browser-phone';
import { Phone } from '../device/phone';
import { StorageService } from '../storage/storage.service';
import { AuthService, SessionEndedError } from './auth.service';
import { decodeToken } from './auth-user';

const inOneHour = () => Date.now() / 1000 + 3600;

function tokenFor(name: string, exp = inOneHour()): string {
  const custom = {
    id: name,
    name,
    account_type: 'Consumer',
    authentication_token: `${name}-bearer`,
    access_token: `${name}-access`,
  };
  return `head.${btoa(JSON.stringify({ exp, custom }))}.signature`;
}

describe('AuthService', () => {
  const api = { post: vi.fn(), get: vi.fn() };
  const navController = { navigateRoot: vi.fn(async () => true) };
  let auth: AuthService;
  let storage: StorageService;

  const configure = () =>
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: api },
        { provide: NavController, useValue: navController },
        { provide: Phone, useClass: BrowserPhone },
      ],
    });
  beforeEach(async () => {
    vi.resetAllMocks();
    configure();
    storage = TestBed.inject(StorageService);
    await storage.ready();
    await storage.clear();
    auth = TestBed.inject(AuthService);
  });
  afterEach(() => storage.clear());

  const signIn = (name: string, exp?: number) => {
    api.post.mockResolvedValueOnce({ token: tokenFor(name, exp) });
    return auth.login({ email: `${name}@example.com`, password: 'secret' });
  };
  const stored = async () => (await storage.get<{ custom: { name: string } }>('auth'))?.custom.name;
  /** An answer that comes when the test says so. */
  const later = () => {
    let answer!: (value: unknown) => void;
    api.get.mockReturnValueOnce(new Promise(done => (answer = done)));
    return (value: unknown) => answer(value);
  };

  it('asks with the address in lower case, and changes nothing when no token comes back', async () => {
    await signIn('mara');
    const credentials = { email: 'Ana@Example.com', password: 'secret' };
    for (const answer of [{}, { token: 'no token' }, undefined]) {
      api.post.mockResolvedValueOnce(answer);
      const accepted = await auth.login(credentials).catch(() => 'failed');
      expect(accepted).toBe(answer && !('token' in answer) ? false : 'failed');
    }
    expect(api.post.mock.lastCall![1]).toEqual({ email: 'ana@example.com', password: 'secret' });
    expect([auth.getUser()?.custom.name, await stored()]).toEqual(['mara', 'mara']);
  });

  it('tells at the start who is signed in, also with a token that has run out, before it says that it knows', async () => {
    for (const exp of [inOneHour(), 1]) {
      await signIn('mara', exp);
      TestBed.resetTestingModule();
      configure();
      auth = TestBed.inject(AuthService);
      expect(await firstValueFrom(auth.isInitialised$)).toBe(false);
      await firstValueFrom(auth.isInitialised$.pipe(filter(isInitialised => isInitialised)));
      expect(await firstValueFrom(auth.isUserLoggedIn$)).toBe(true);
      expect([auth.isUserLoggedIn(), auth.userIs('CONSUMER'), auth.getUserType()]).toEqual([true, true, 'consumer']);
    }
  });

  it('signs out and forgets what every screen has stored, even when the device refuses', async () => {
    const forgetFiles = vi.spyOn(TestBed.inject(Phone), 'forgetFiles');
    await signIn('mara');
    await storage.set('flex_enabled', true);
    forgetFiles.mockClear();
    await auth.logout();
    expect(await storage.get('flex_enabled')).toBeNull();
    expect(forgetFiles).toHaveBeenCalled();

    await signIn('mara');
    vi.spyOn(console, 'error').mockReturnValueOnce();
    vi.spyOn(storage, 'clear').mockRejectedValueOnce(new Error('The disk is full'));
    await auth.logout();
    expect([auth.isUserLoggedIn(), auth.getUserType()]).toEqual([false, '']);
    expect(navController.navigateRoot).toHaveBeenCalledTimes(2);
  });

  it('keeps a quick new sign-in, although the sign-out before it is still clearing the device', async () => {
    await signIn('mara');
    const signedOut = auth.logout();
    await signIn('ana');
    await signedOut;
    await auth.loadCachedUser();
    expect([auth.getUser()?.custom.name, await stored()]).toEqual(['ana', 'ana']);
    expect(navController.navigateRoot).not.toHaveBeenCalled();
  });

  it('ends the session of whoever is still signed in when another person signs in', async () => {
    await signIn('sam');
    await storage.set('flex_enabled', true);
    const heard: boolean[] = [];
    auth.isUserLoggedIn$.subscribe(isLoggedIn => heard.push(isLoggedIn));
    await signIn('mara');
    expect(heard).toEqual([true, false, true]);
    expect([await stored(), await storage.get('flex_enabled')]).toEqual(['mara', null]);
  });

  it('signs nobody in who has signed out again before the device stored it', async () => {
    let goOn!: () => void;
    vi.spyOn(storage, 'ready').mockReturnValueOnce(new Promise(done => (goOn = done)));
    void auth.loadCachedUser();
    const before = auth.sessionNumber;
    const signedIn = signIn('mara');
    await vi.waitFor(() => expect(auth.sessionNumber).toBeGreaterThan(before));
    const signedOut = auth.logout();
    goOn();
    await expect(signedIn).rejects.toBeInstanceOf(SessionEndedError);
    await signedOut;
    expect([auth.isUserLoggedIn(), await stored()]).toEqual([false, undefined]);
  });

  it('is not signed in again by whoever reads the stored session during a sign-out', async () => {
    await signIn('mara');
    await Promise.all([auth.loadCachedUser(), auth.logout(), auth.loadCachedUser()]);
    expect([auth.isUserLoggedIn(), await stored()]).toEqual([false, undefined]);
    await auth.set('approved', true);
    expect(await stored()).toBeUndefined();
  });

  it('ends the session of a person in whose place another has signed in, as a second tab does', async () => {
    await signIn('mara');
    const told: boolean[] = [];
    auth.isUserLoggedIn$.subscribe(isLoggedIn => told.push(isLoggedIn));
    const reload = vi.spyOn(TestBed.inject(Phone).updates, 'reload').mockResolvedValue();
    expect(await auth.getValidToken()).toBe('mara-bearer');
    const asked = expect(auth.inThisSession(new Promise(() => {}))).rejects.toBeInstanceOf(SessionEndedError);
    await storage.set('auth', decodeToken(tokenFor('ana')));
    await auth.getValidToken();
    await asked;
    expect(told).toEqual([true, false, true]);
    expect(auth.getUser()?.custom.name).toBe('ana');
    expect(reload).toHaveBeenCalledTimes(1);
  });

  it('takes somebody who signs in again for the same person', async () => {
    await signIn('mara');
    await storage.set('flex_enabled', true);
    const told: boolean[] = [];
    auth.isUserLoggedIn$.subscribe(isLoggedIn => told.push(isLoggedIn));
    const { sessionNumber } = auth;
    await signIn('mara');
    expect([told, auth.sessionNumber, await storage.get('flex_enabled')]).toEqual([[true], sessionNumber, true]);
  });

  it('keeps the tokens out of reach of whoever reads the device', async () => {
    await signIn('mara');
    const kept = await new Promise<unknown>(done => {
      indexedDB.open('zelvo').onsuccess = ({ target }) => {
        const values = (target as IDBOpenDBRequest).result.transaction('values').objectStore('values').get('auth');
        values.onsuccess = () => done(values.result);
      };
    });
    expect(JSON.stringify(kept)).not.toContain('mara');
  });

  it('keeps a claim that is changed while the token is being renewed', async () => {
    await signIn('mara', 1);
    const answer = later();
    const renewed = auth.refreshToken();
    await auth.set('approved', true);
    answer({ token: tokenFor('mara') });
    const changed = auth.set('suburb', 'Glebe');
    await Promise.all([renewed, changed]);
    expect(auth.getUser()?.custom).toMatchObject({ approved: true, suburb: 'Glebe' });
    expect(auth.isUserLoggedIn(true)).toBe(true);
  });

  it('renews the token and keeps the staff member behind the session', async () => {
    await auth.updateSavedUserFromToken(tokenFor('mara', 1), tokenFor('sam'));
    expect([auth.isUserLoggedIn(), auth.isUserLoggedIn(true)]).toEqual([true, false]);
    const renewed = tokenFor('anything');
    api.get.mockResolvedValueOnce({ token: renewed });
    await auth.refreshToken();
    expect(auth.isUserLoggedIn(true)).toBe(true);
    expect(auth.getUser()?.custom).toMatchObject({ name: 'mara', authentication_token: renewed });
    expect(auth.getUser(true)?.custom.name).toBe('sam');
  });

  it('renews once for all who need a token at the same time', async () => {
    await signIn('mara', 1);
    const renewed = tokenFor('mara');
    api.get.mockResolvedValueOnce({ token: renewed });
    expect(await Promise.all([auth.getValidToken(), auth.getValidToken()])).toEqual([renewed, renewed]);
  });

  it.each([
    ['an answer without a token', async () => ({}), false],
    ['a refusal', () => Promise.reject({ status: 401, error: { errors: [] } }), false],
    ['an empty answer', async () => null, true],
    ['an empty answer on a phone', async () => ({ response: '' }), true],
    ['the page of a proxy', () => Promise.reject({ status: 403, error: '<html>' }), true],
    ['the page of a proxy on a phone', () => Promise.reject({ status: 403, error: { response: '<html>' } }), true],
    ['maintenance', async () => undefined, true],
    ['a bad line', () => Promise.reject({ status: 0 }), true],
    ['a broken back end', () => Promise.reject({ status: 502 }), true],
  ])('when the renewal meets %s, the session goes on: %s', async (_, answer, goesOn) => {
    vi.spyOn(console, 'log').mockReturnValueOnce();
    await signIn('mara', 1);
    api.get.mockImplementationOnce(answer);
    await expect(auth.getValidToken()).rejects.toBeDefined();
    expect([auth.isUserLoggedIn(), await stored()]).toEqual([goesOn, goesOn ? 'mara' : undefined]);
    expect(navController.navigateRoot).toHaveBeenCalledTimes(goesOn ? 0 : 1);
  });

  it.each([
    ['a renewal', () => auth.refreshToken(), { token: tokenFor('mara') }],
    ['a failed renewal', () => auth.refreshToken(), {}],
  ])('leaves the next person alone when %s of the last one answers late', async (_, ask, value) => {
    await signIn('mara');
    const answer = later();
    const refused = expect(ask()).rejects.toBeInstanceOf(SessionEndedError);
    await auth.logout();
    await signIn('ana');
    answer(value);
    await refused;
    expect([auth.getUser()?.custom.name, await stored()]).toEqual(['ana', 'ana']);
  });
});
