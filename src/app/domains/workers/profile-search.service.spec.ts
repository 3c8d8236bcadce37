import { computed } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { BehaviorSubject, of, throwError } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ApiService } from '@core/api';
import { AuthService } from '@core/session';
import { BackendStaticDataService } from '@pages/search/filters/backend-static-data.service';
import { ProfileSearchService } from './profile-search.service';

const api = { gqlQuery: vi.fn(), gqlQuery$: vi.fn(), get: vi.fn() };
const navController = { navigateRoot: vi.fn() };
const isUserLoggedIn$ = new BehaviorSubject(true);
let service: ProfileSearchService;

beforeEach(() => {
  vi.resetAllMocks();
  isUserLoggedIn$.next(true);
  TestBed.configureTestingModule({
    providers: [
      { provide: ApiService, useValue: api },
      { provide: NavController, useValue: navController },
      { provide: AuthService, useValue: { isUserLoggedIn$ } },
    ],
  });
  service = TestBed.inject(ProfileSearchService);
});

describe('what a client looks for', () => {
  it('changes list by list, and is sent whole', async () => {
    const applied = computed(() => service.workerSearchAppliedFilters);
    expect(applied().suburb.txt).toBe('');
    service.workerSearchAppliedFilters = { suburb: { txt: 'Enmore', idx: '7005' }, advanced: { myType: ['Nurse'] } };
    service.workerSearchAppliedFilters = { suburb: null, advanced: { gender: ['male'] } };
    service.workerSearchAppliedFilters = { suburb: { txt: 'Enmore NSW 2042' } };
    expect(applied().suburb.txt).toBe('Enmore NSW 2042');

    api.gqlQuery.mockResolvedValue({ clientSearchWorkers: { totalCount: 3 } });
    expect(await service.getWorkersMatchCount()).toBe(3);
    await service.searchWorkers('cursor');
    const [, { filters, first, after }] = api.gqlQuery.mock.calls[1]!;
    expect([first, after, Object.keys(filters.advanced).length]).toEqual([20, 'cursor', 12]);
    expect(filters.suburb).toEqual({ txt: 'Enmore NSW 2042', idx: '7005' });
    expect(filters.advanced).toMatchObject({ gender: ['male'], myType: ['Nurse'], services: [] });
  });

  it('is not for the next person on this phone', () => {
    service.workerSearchAppliedFilters = { suburb: { txt: 'Enmore', idx: '7005' }, advanced: { myType: ['Nurse'] } };
    isUserLoggedIn$.next(false);
    expect(service.workerSearchAppliedFilters).toMatchObject({
      suburb: { txt: '', idx: null },
      advanced: { myType: [] },
    });
  });

  const home = { addressLine2: 'Newtown', state: 'New South Wales', postcode: '2042', postcodeGeoId: '7006' };
  it.each([
    ['a whole address', of({ user: home }), { txt: 'Newtown NSW 2042', idx: '7006' }],
    ['a short state', of({ user: { ...home, state: 'NSW' } }), { txt: 'Newtown New South Wales 2042', idx: '7006' }],
    ['no postcode', of({ user: { ...home, postcode: null } }), {}],
    ['an unknown state', of({ user: { ...home, state: 'Bavaria' } }), {}],
    ['a failure', throwError(() => ({ graphQLErrors: [] })), {}],
  ])('starts near home with %s', async (_, answer, expected) => {
    api.gqlQuery$.mockReturnValue(answer);
    service.workerSearchAppliedFilters = { suburb: { txt: 'Enmore', idx: '7005' } };
    await service.setDefaultSuburb();
    const { txt, idx } = service.workerSearchAppliedFilters.suburb;
    expect({ txt, idx }).toEqual({ txt: undefined, idx: undefined, ...expected });
  });
});

it('sends a restricted client away, and still tells the screen', async () => {
  const errors = [{ message: 'No', extensions: { code: 'ACTOR_SUSPENDED' } }];
  api.gqlQuery.mockRejectedValue(errors);
  await expect(service.searchWorkers(null)).rejects.toBe(errors);
  await expect(service.searchByName('Ana', null)).rejects.toBe(errors);
  expect(navController.navigateRoot.mock.calls).toEqual([['/'], ['/']]);
});

it('knows services by the value that a search for them carries', async () => {
  const attributes = { id: 4, sort_value: 'hoist', name: 'Hoist', important: true };
  api.get.mockResolvedValue({ data: [{ attributes }] });
  expect(await service.getServicesList('ps_list')).toEqual([{ ...attributes, id: 'hoist', isImportant: true }]);
});

it('reads a constant of the back end until it has it, and then never again', async () => {
  const constants = TestBed.inject(BackendStaticDataService);
  api.gqlQuery.mockRejectedValueOnce([]).mockResolvedValue({ staticData: { consumerFee: 7.95 } });
  await expect(constants.getBackendStaticData('consumerFee')).rejects.toEqual([]);
  expect(await constants.getBackendStaticData('consumerFee')).toBe(7.95);
  expect(await constants.getBackendStaticData('consumerFee')).toBe(7.95);
  expect(api.gqlQuery).toHaveBeenCalledTimes(2);
});
