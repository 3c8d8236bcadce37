import { HttpErrorResponse, provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { environment } from '@env';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { BrowserPhone } from '../device/browser-phone';
import { Phone } from '../device/phone';
import { AuthService, SessionEndedError } from '../session';
import { StorageService } from '../storage/storage.service';
import { DataProvider } from './data-provider';
import { LocalStore } from './local-store';
import { RemoteStore } from './remote-store';
import { ResourceState } from './resource-state';

interface Row {
  id: number;
}

const rows = (from: number, to: number): Row[] =>
  Array.from({ length: to - from + 1 }, (_, place) => ({ id: from + place }));
const asList = (records: Row[], more: object = {}) => ({ data: records.map(attributes => ({ attributes })), ...more });
const turn = () => new Promise(done => setTimeout(done));

describe('REST resources', () => {
  /** The real service's rules about ended sessions, without its start. */
  const session = Object.assign(Object.create(AuthService.prototype) as AuthService, {
    accountType: 'Carer',
    getUser() {
      return this.accountType ? { custom: { account_type: this.accountType, authentication_token: 'abc' } } : null;
    },
  });
  const endSession = () => Object.assign(session, { number: session.sessionNumber + 1 });
  let http: HttpTestingController;
  let provider: DataProvider;
  const state = (more = {}) => TestBed.runInInjectionContext(() => new ResourceState({ resource: 'alerts', ...more }));
  const paged = () => state({ paginated: true });
  const answer = async (body: object) => {
    await turn();
    http.expectOne(() => true).flush(body);
  };

  beforeEach(async () => {
    Object.assign(session, { number: 1, accountType: 'Carer' });
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: Phone, useClass: BrowserPhone },
        { provide: AuthService, useValue: session },
      ],
    });
    http = TestBed.inject(HttpTestingController);
    provider = TestBed.inject(DataProvider);
    const storage = TestBed.inject(StorageService);
    await storage.ready();
    await storage.clear();
  });

  afterEach(() => {
    http.verify();
    environment.isLocalHost = true;
  });

  it('addresses a resource by account, version and place, with ".json" before the query', async () => {
    const client = TestBed.inject(RemoteStore);
    const scoped = state({ acctScoped: true });
    expect(client.endpointFor(scoped)).toBe('workers/alerts');
    session.accountType = 'Consumer';
    expect(client.endpointFor(scoped)).toBe('clients/alerts');
    session.accountType = 'Admin';
    expect(client.endpointFor(scoped)).toBe('admins/alerts');
    session.accountType = '';
    expect(client.endpointFor(scoped)).toBe('workers/alerts');
    expect(client.headers()['Authorization']).toBe('Bearer ');
    expect(client.endpointFor(state({ apiVersion: 'api/v1', namespace: 'workers', resource: 'invitations' }))).toBe(
      'api/v1/workers/invitations',
    );
    expect(['/a?page=1', '/a', '/a?b?c'].map(url => client.adjust_json_ext(url))).toEqual([
      '/a.json?page=1',
      '/a.json',
      '/a.json?b?c',
    ]);
    environment.isLocalHost = false;
    expect(client.adjust_json_ext('/a?page=1')).toBe('/a?page=1');
  });

  it('sends of the parameters only what says something', async () => {
    const alerts = state();
    alerts.setParams({ none: '', nothing: null, off: false, zero: 0, nested: { a: 1 }, text: 'b c' });
    void provider.list(alerts);
    await turn();
    const { request } = http.expectOne(({ params }) => params.get('nested') === '{"a":1}');
    expect(request.params.keys()).toEqual(['off', 'zero', 'nested', 'text']);
  });

  it('keeps what it fetched: the first page replaces the copy, later pages append, whoever comes first', async () => {
    const local = TestBed.inject(LocalStore);
    const list = paged();
    for (const [page, records] of [rows(1, 7), rows(8, 9)].entries()) {
      if (page) list.incrementPage();
      const listed = provider.list(list);
      await answer(asList(records, { meta: { total_count: 9, per_page: 7 } }));
      expect(await listed).toEqual(records);
    }
    expect([list.pageSize, list.nextPageAvailable(), list.meta?.total]).toEqual([7, false, 9]);
    expect(await local.listAll(list)).toEqual(rows(1, 9));

    await Promise.all([local.append(list, rows(10, 11)), local.destroy(list, { id: 2 })]);
    expect(await local.listAll(list)).toEqual([...rows(1, 1), ...rows(3, 11)]);

    list.resetPage();
    const again = provider.list(list);
    await answer(asList(rows(20, 21)));
    await again;
    expect(await local.listAll(list)).toEqual(rows(20, 21));
  });

  it('answers a list from the device when the back end fails, page by page', async () => {
    const list = paged();
    await TestBed.inject(LocalStore).save(list, rows(1, 41));
    list.incrementPage();
    const listed = provider.list(list);
    await turn();
    list.setParams({ q: 'another search' });
    list.resetPage();
    http.expectOne(() => true).flush(null, { status: 500, statusText: 'Broken' });
    expect(await listed).toEqual(rows(21, 40));
    expect(list.nextPageAvailable()).toBe(true);
  });

  it('changes the copy only after the back end has agreed', async () => {
    const local = TestBed.inject(LocalStore);
    const alerts = state();
    const created = provider.create(alerts, { place: 'Newtown' });
    await answer({ data: { attributes: { id: 5, place: 'Newtown' } } });
    expect(await created).toEqual({ id: 5, place: 'Newtown' });

    const refused = provider.destroy(alerts, { id: 5 });
    await turn();
    http
      .expectOne(({ method, url }) => method === 'DELETE' && url.endsWith('/alerts/5.json'))
      .flush(null, { status: 422, statusText: 'No' });
    await expect(refused).rejects.toBeInstanceOf(HttpErrorResponse);
    expect(await local.listAll(alerts)).toHaveLength(1);

    const destroyed = provider.destroy(alerts, { id: 5 });
    await answer({});
    await destroyed;
    expect(await local.listAll(alerts)).toEqual([]);
  });

  it('waits eight seconds for an answer, but a minute for the fate of a change', async () => {
    vi.useFakeTimers();
    const client = TestBed.inject(RemoteStore);
    const gone: string[] = [];
    const requests = {
      list: client.list(state()),
      search: client.listPost(state()),
      change: client.create(state(), { id: 1 }),
    };
    for (const [name, request] of Object.entries(requests)) request.catch(() => gone.push(name));
    await vi.advanceTimersByTimeAsync(8000);
    expect(gone).toEqual(['list', 'search']);
    await vi.advanceTimersByTimeAsync(52_000);
    expect(gone).toEqual(['list', 'search', 'change']);
    http.match(() => true);
    vi.useRealTimers();
  });

  it('keeps nothing on the device of a person who has signed out meanwhile', async () => {
    const local = TestBed.inject(LocalStore);
    const kept = expect(local.save(state(), rows(1, 2))).rejects.toBeInstanceOf(SessionEndedError);
    endSession();
    await kept;
    expect(await local.listAll(state())).toEqual([]);
  });
});
