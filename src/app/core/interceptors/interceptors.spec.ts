import { HttpClient, provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { firstValueFrom, isEmpty, Subject } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { interceptors } from '.';
import { type NativeRequest, Phone } from '../device/phone';
import { LoaderService } from '../overlays/loader.service';
import { playOverlays } from '../overlays/overlays.fixture';
import { AuthService, SessionEndedError } from '../session';

const auth = { getValidToken: vi.fn(), sessionEnded$: new Subject<void>() };
const router = { url: '/tabs/home', lastSuccessfulNavigation: () => ({}), navigateByUrl: vi.fn() };
const overlays = { alert: vi.fn(), uncoverPages: vi.fn() };
const native = { setRequestTimeout: vi.fn(), send: vi.fn() };
const phone = { isNative: false, ready: async () => {}, http: native };

const promise = () => {
  let keep!: () => void;
  return [new Promise<void>(done => (keep = done)), () => keep()] as const;
};

describe('a request', () => {
  let http: HttpClient;
  let backend: HttpTestingController;

  beforeEach(() => {
    vi.resetAllMocks();
    Object.assign(phone, { isNative: false });
    router.url = '/tabs/home';
    vi.spyOn(console, 'error').mockReturnValue();
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(withInterceptors(interceptors)),
        provideHttpClientTesting(),
        { provide: AuthService, useValue: auth },
        { provide: Router, useValue: router },
        playOverlays(overlays),
        { provide: Phone, useValue: phone },
      ],
    });
    http = TestBed.inject(HttpClient);
    backend = TestBed.inject(HttpTestingController);
  });
  afterEach(() => {
    backend.verify();
    vi.restoreAllMocks();
  });

  describe('with a token', () => {
    const ask = () => http.get('/a', { headers: { Authorization: 'Bearer old' } });

    it('leaves once the token is valid; without one it never waits', async () => {
      let renew!: (token: string) => void;
      auth.getValidToken.mockReturnValue(new Promise(done => (renew = done)));
      ask().subscribe();
      http.get('/b').subscribe();
      backend.expectOne('/b');
      renew('new');
      const { request } = await vi.waitFor(() => backend.expectOne('/a'));
      expect(request.headers.get('Authorization')).toBe('Bearer new');
    });

    it('leaves at once when the token is empty, as a visitor’s is', () => {
      http.get('/a', { headers: { Authorization: 'Bearer ' } }).subscribe();
      backend.expectOne('/a');
      expect(auth.getValidToken).not.toHaveBeenCalled();
    });

    it('fails as the renewal did, or ends without a word where the session is over', async () => {
      const badLine = new Error('offline');
      auth.getValidToken.mockRejectedValueOnce(badLine).mockRejectedValueOnce(new SessionEndedError());
      await expect(firstValueFrom(ask())).rejects.toBe(badLine);
      expect(await firstValueFrom(ask().pipe(isEmpty()))).toBe(true);
    });

    it('doesn’t leave for somebody who has signed out meanwhile', async () => {
      auth.getValidToken.mockResolvedValue('');
      expect(await firstValueFrom(ask().pipe(isEmpty()))).toBe(true);
    });

    it('ends with its session, whatever the back end still answers', async () => {
      auth.getValidToken.mockResolvedValue('valid');
      const ended = firstValueFrom(ask().pipe(isEmpty()));
      const request = await vi.waitFor(() => backend.expectOne('/a'));
      auth.sessionEnded$.next();
      expect([await ended, request.cancelled]).toEqual([true, true]);
    });
  });

  it('that meets maintenance ends the same way; the person is told once, and led to the page that waits', async () => {
    const [closed, close] = promise();
    overlays.alert.mockResolvedValue({ closed });
    const meet = async () => {
      const ended = firstValueFrom(http.get('/a').pipe(isEmpty()));
      backend.expectOne('/a').flush('', { status: 503, statusText: 'Service Unavailable' });
      expect(await ended).toBe(true);
    };
    await meet();
    await meet();
    expect(overlays.alert).toHaveBeenCalledTimes(1);
    expect(overlays.alert.mock.lastCall![0]).toMatchObject({ header: 'Maintenance', buttons: ['Ok'] });
    expect(router.navigateByUrl).not.toHaveBeenCalled();
    close();
    await vi.waitFor(() => expect(router.navigateByUrl).toHaveBeenCalledWith('/maintenance-downtime'));
    expect(overlays.uncoverPages).toHaveBeenCalledTimes(1);

    router.url = '/maintenance-downtime';
    await meet();
    expect(overlays.alert).toHaveBeenCalledTimes(1);

    router.url = '/tabs/home';
    overlays.alert.mockRejectedValue(new Error('The alert could not be loaded'));
    await meet();
    await vi.waitFor(() => expect(router.navigateByUrl).toHaveBeenCalledTimes(2));
  });

  it('shows that it is on its way, until the last one has ended in whatever way', () => {
    const loader = TestBed.inject(LoaderService);
    const seen: boolean[] = [];
    loader.isLoading$.subscribe(isLoading => seen.push(isLoading));
    const cancelled = http.get('/a').subscribe();
    http.get('/b').subscribe({ error: () => {} });
    http.get('/c').subscribe();
    backend.expectOne('/c').flush({});
    backend.expectOne('/b').flush('', { status: 500, statusText: 'No' });
    expect([loader.isLoadingInProgress, ...seen]).toEqual([true, true, true, true]);
    cancelled.unsubscribe();
    expect([loader.isLoadingInProgress, ...seen]).toEqual([false, true, true, true, false]);
    backend.expectOne('/a');
  });

  describe('on a phone', () => {
    beforeEach(() => Object.assign(phone, { isNative: true }));
    const common = { status: 200, headers: { 'X-Total': '7' }, url: '/a' };

    it('takes the phone’s own road', async () => {
      native.send.mockResolvedValue({ ...common, data: '{"id":1}' });
      const form = new FormData();
      const answer = await firstValueFrom(http.get('/a', { params: { q: 'a b' }, observe: 'response' }));
      expect([answer.body, answer.status, answer.headers.get('x-total')]).toEqual([{ id: 1 }, 200, '7']);
      await firstValueFrom(http.post('/a', form, { headers: { 'Set-Serializer': 'multipart', isWeb: 'false' } }));
      expect(native.send.mock.calls.map(([request]) => request as NativeRequest)).toEqual([
        { method: 'get', url: '/a?q=a%20b', headers: {}, data: {}, serializer: 'json', raw: false },
        { method: 'post', url: '/a', headers: { isWeb: 'false' }, data: form, serializer: 'multipart', raw: false },
      ]);
      expect(native.setRequestTimeout).toHaveBeenCalledWith(60);
    });

    it.each([
      ['Saved.', { response: 'Saved.' }],
      ['', { response: '' }],
      [{ parsed: 'already' }, { parsed: 'already' }],
    ])('gets the answer %j as %j', async (data, body) => {
      native.send.mockResolvedValue({ ...common, data });
      expect(await firstValueFrom(http.get('/a'))).toEqual(body);
    });

    it('gets bytes where it asked for them', async () => {
      const data = new ArrayBuffer(3);
      native.send.mockResolvedValue({ ...common, data });
      expect(await firstValueFrom(http.get('/a', { responseType: 'arraybuffer' }))).toBe(data);
    });

    it.each([
      ['{"code":"LOCKED"}', { code: 'LOCKED' }],
      ['<h1>Bad Gateway</h1>', { response: '<h1>Bad Gateway</h1>' }],
    ])('fails with its status and the body %j', async (error, body) => {
      native.send.mockRejectedValue({ ...common, status: 502, error, message: 'The phone says no' });
      await expect(firstValueFrom(http.get('/a'))).rejects.toMatchObject({
        status: 502,
        error: body,
        message: 'The phone says no',
      });
    });

    it('passes on a failure without a status, and takes a native 503 for maintenance', async () => {
      const timeout = new Error('The request timed out');
      native.send.mockRejectedValueOnce(timeout);
      await expect(firstValueFrom(http.get('/a'))).rejects.toBe(timeout);
      native.send.mockRejectedValueOnce({ ...common, status: 503, error: 'Down' });
      overlays.alert.mockReturnValue(new Promise(() => {}));
      expect(await firstValueFrom(http.get('/a').pipe(isEmpty()))).toBe(true);
      expect(overlays.alert).toHaveBeenCalledTimes(1);
    });
  });
});
