import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting, type TestRequest } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { environment } from '@env';
import { firstValueFrom, isEmpty } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Phone } from '../device/phone';
import { StorageService } from '../storage/storage.service';
import { ApiService, type GqlDocument } from './api.service';
import { bodyOf } from './answered';
import { describeFailure, getGraphQlError, hasGraphQlErrorCode, isRequestEnded } from './graphql-errors';

const query = 'query me{me}' as GqlDocument<{ me: string }, { id: number }>;

describe('ApiService', () => {
  let http: HttpTestingController;
  let api: ApiService;
  let session: unknown;

  beforeEach(() => {
    session = { custom: { authentication_token: 'bearer' } };
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: Phone, useValue: { type: 'tablet' } },
        { provide: StorageService, useValue: { ready: async () => {}, get: async () => session } },
      ],
    });
    http = TestBed.inject(HttpTestingController);
    api = TestBed.inject(ApiService);
    vi.spyOn(console, 'error').mockReturnValue();
  });
  afterEach(() => {
    http.verify();
    environment.apiHeaders = {};
    vi.restoreAllMocks();
    vi.useRealTimers();
  });

  /** The request that leaves next. */
  const sent = (path: string) => vi.waitFor(() => http.expectOne(({ url }) => url === environment.apiUrl + path));
  const end = (request: TestRequest) => {
    // As the interceptors end it: without an answer and without a failure.
    (request as unknown as { observer: { complete(): void } }).observer.complete();
  };

  it('names the app and its device in each request, and the person only where it should', async () => {
    environment.apiHeaders = { 'X-Stage': 'test' };
    const headersOf = async (path: string) => {
      const { request } = await sent(path);
      return Object.fromEntries(request.headers.keys().map(name => [name, request.headers.get(name)]));
    };
    const common = { 'X-API-KEY': environment.apiKey, isWeb: 'false', deviceType: 'tablet' };
    void api.get('/a');
    expect(await headersOf('/a')).toEqual({ ...common, 'X-Stage': 'test' });
    void api.post('/b', {}, { auth: true, headers: { 'Set-Serializer': 'multipart' } });
    expect(await headersOf('/b')).toEqual({
      ...common,
      'X-Stage': 'test',
      'Set-Serializer': 'multipart',
      Authorization: 'Bearer bearer',
    });
    void api.gqlQuery(query, { id: 1 });
    expect(await headersOf('/graphql')).toEqual({ ...common, Authorization: 'Bearer bearer' });

    session = null;
    void api.get('/c', { auth: true });
    expect(await headersOf('/c')).not.toHaveProperty('Authorization');
    void api.gqlMutation(query, { id: 1 });
    expect(await headersOf('/graphql')).toEqual(common);
  });

  it('ends what a page still asks for when its person has just signed out', async () => {
    session = null;
    const [rest, graphQl] = [api.get('/a', { auth: true }), api.gqlQuery(query, { id: 1 }).catch(isRequestEnded)];
    (await sent('/a')).flush({}, { status: 401, statusText: '' });
    const errors = [{ message: 'Please sign in', extensions: { code: 'AUTHENTICATION_ERROR' } }];
    (await sent('/graphql')).flush({ errors });
    expect([await rest, await graphQl]).toEqual([undefined, true]);

    const open = api.get('/a').catch(({ status }) => status);
    (await sent('/a')).flush({}, { status: 401, statusText: '' });
    expect(await open).toBe(401);
  });

  describe('answers a POST from memory', () => {
    const post = (body: unknown, path = '/sign-up') => api.postForResponse(path, body);
    const answer = async (name: string, path = '/sign-up') =>
      (await sent(path)).flush(name, { status: 201, statusText: '' });
    const bodyOf = async (request: ReturnType<typeof post>) => (await request)?.body;

    it('for ten seconds, when path and body are the same and it went well', async () => {
      vi.useFakeTimers({ toFake: ['setTimeout'] });
      const first = post({ name: 'Mara' });
      http.expectOne(() => true).flush('one', { status: 201, statusText: '' });
      expect((await first)?.status).toBe(201);
      expect(await bodyOf(post({ name: 'Mara' }))).toBe('one');

      vi.advanceTimersByTime(10_000);
      const later = post({ name: 'Mara' });
      http.expectOne(() => true).flush('two');
      expect(await bodyOf(later)).toBe('two');

      vi.advanceTimersByTime(5000);
      const other = post({ name: 'Ana' });
      http.expectOne(() => true).flush('three');
      await other;
      vi.advanceTimersByTime(5000); // the time of the one before is up
      expect(await bodyOf(post({ name: 'Ana' }))).toBe('three');
    });

    it('never with the answer of another one, however they overlap', async () => {
      const [slow, quick] = [post({ name: 'Mara' }), post({ name: 'Ana' })];
      const [toMara, toAna] = http.match(() => true);
      toAna!.flush('for Ana');
      toMara!.flush('for Mara');
      expect([await bodyOf(slow), await bodyOf(quick), await bodyOf(post({ name: 'Ana' }))]).toEqual([
        'for Mara',
        'for Ana',
        'for Ana',
      ]);
      const again = post({ name: 'Mara' });
      await answer('for Mara, anew');
      expect(await bodyOf(again)).toBe('for Mara, anew');
    });

    it('never after a failure, for files, or where only the body was asked for', async () => {
      const form = new FormData();
      const refused = post({ name: 'Mara' });
      (await sent('/sign-up')).flush({ code: 'NO' }, { status: 422, statusText: 'No' });
      await expect(refused).rejects.toMatchObject({ status: 422, error: { code: 'NO' } });
      for (const send of [
        () => post({ name: 'Mara' }),
        () => post(form),
        () => post(form),
        () => api.post('/sign-up', { name: 'Ana' }),
        () => api.post('/sign-up', { name: 'Ana' }),
      ]) {
        const request = send();
        await answer('sent');
        await request;
      }
    });
  });

  it('settles a request that was ended on its way, and marks it', async () => {
    const rest = api.get('/a');
    end(await sent('/a'));
    expect(await rest).toBeUndefined();
    const stream = firstValueFrom(api.gqlQuery$(query, { id: 1 }).pipe(isEmpty()));
    end(await sent('/graphql'));
    expect(await stream).toBe(true);

    for (const [ask, list] of [
      [() => api.gqlQuery(query, { id: 1 }), (failure: unknown) => failure],
      [() => api.gqlMutation(query, { id: 1 }), (failure: { graphQLErrors: unknown }) => failure.graphQLErrors],
    ] as const) {
      const asked = ask().catch(failure => failure);
      end(await sent('/graphql'));
      const failure = await asked;
      expect(list(failure)).toHaveLength(0);
      expect(isRequestEnded(failure)).toBe(true);
    }
  });

  it('hands out the errors of GraphQL, and the words of the first one that may be shown', async () => {
    const errors = [
      { message: 'PG::Error', extensions: { code: 'WARNING' } },
      { message: 'Choose a later date', extensions: { code: 'VALIDATION_ERROR', display_message: true } },
    ];
    for (const ask of [() => api.gqlQuery(query, { id: 1 }), () => api.gqlMutation(query, { id: 1 })]) {
      const asked = ask().catch(failure => failure);
      (await sent('/graphql')).flush({ data: { me: 'half' }, errors });
      const failure = await asked;
      expect(Array.isArray(failure) ? failure : failure.graphQLErrors).toEqual(errors);
      expect(getGraphQlError(failure)).toBe('Choose a later date');
      expect([hasGraphQlErrorCode(failure, 'WARNING'), hasGraphQlErrorCode(failure, 'BANNED_EMAIL')]).toEqual([
        true,
        false,
      ]);
    }
  });

  it.each<[string, (request: TestRequest) => void, string]>([
    ['a lost network', request => request.error(new ProgressEvent('error')), '0 /'],
    ['a refusal', request => request.flush('no', { status: 500, statusText: 'No' }), '500 /'],
    ['an empty answer', request => request.flush(null), 'The answer is none of GraphQL'],
    ['another answer', request => request.flush({ response: '<html>' }), 'The answer is none of GraphQL'],
  ])('says that an error occurred after %s, and tells the log why', async (_, fail, cause) => {
    const asked = api.gqlQuery(query, { id: 1 }).catch(failure => failure);
    fail(await sent('/graphql'));
    const failure = await asked;
    expect(failure).toHaveLength(0);
    expect([isRequestEnded(failure), getGraphQlError(failure)]).toEqual([false, 'An error occurred.']);
    expect(describeFailure(failure)).toContain(cause);
  });

  it('hands out the body of a refusal, and its cause beside it', async () => {
    const asked = bodyOf(api.get('/a')).catch(failure => failure);
    (await sent('/a')).flush({ error_code: 'LOCKED' }, { status: 422, statusText: 'No' });
    const failure = await asked;
    expect(failure).toMatchObject({ error_code: 'LOCKED' });
    expect(describeFailure(failure)).toContain('422 /');
  });
});
