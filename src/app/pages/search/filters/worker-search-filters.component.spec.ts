import { TestBed } from '@angular/core/testing';
import { ApiService } from '@core/api';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { AuthService } from '@core/session';
import { ProfileSearchService } from '@domains/workers/profile-search.service';
import { NavController } from '@ionic/angular/nav-controller';
import { BehaviorSubject } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { WorkerSearchFiltersComponent } from './worker-search-filters.component';

const api = { gqlQuery: vi.fn() };
const overlays = { tellFailure: vi.fn() };
let service: ProfileSearchService;

const group = (code: string, ...values: string[]) => ({
  code,
  name: code,
  filters: values.map(sortValue => ({ id: sortValue, name: sortValue, sortValue, dialog: [], important: false })),
});
const searchFiltersList = [
  {
    name: 'All',
    subcategories: [
      group('gender', 'male', 'female'),
      group('review_children_check_verified', 'review_children_check_verified'),
      group('services_personal_care', 'hoist', 'exercise'),
      group('services_allied_health', 'exercise', 'physio'),
      group('available_days', 'mon', 'tue', 'wed', 'thu', 'fri'),
      group('qualifications', 'cert.3', 'cpr', 'nurse', 'first aid', 'cert.4'),
      group('personality', 'calm'),
    ],
  },
];

beforeEach(() => {
  vi.resetAllMocks();
  api.gqlQuery.mockResolvedValue({ clientSearchWorkers: { totalCount: 1 } });
  TestBed.configureTestingModule({
    providers: [
      { provide: ApiService, useValue: api },
      { provide: AuthService, useValue: { isUserLoggedIn$: new BehaviorSubject(true) } },
      { provide: NavController, useValue: {} },
      playOverlays(overlays),
    ],
  });
  service = TestBed.inject(ProfileSearchService);
});

async function show() {
  const fixture = TestBed.createComponent(WorkerSearchFiltersComponent);
  fixture.componentRef.setInput('searchFiltersList', searchFiltersList);
  fixture.componentRef.setInput('totalMatches', 7);
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  const section = (code: string) => page.querySelector(`[aria-labelledby="filters-${code}"]`)!;
  const boxes = (code: string) => [...section(code).querySelectorAll('ion-checkbox')];
  const press = async (text: string, inside: Element = page) => {
    const buttons = [...inside.querySelectorAll('ion-button')];
    buttons.find(({ textContent }) => textContent!.trim() === text)!.click();
    await fixture.whenStable();
  };
  return {
    names: (code: string) => boxes(code).map(({ textContent }) => textContent!.trim()),
    ticked: (code: string) => boxes(code).flatMap(box => (box.checked ? box.textContent!.trim() : [])),
    button: () => page.querySelector('.main')!.textContent!.trim(),
    press: (text: string, code?: string) => press(text, code ? section(code) : page),
    async tick(code: string, name: string, checked = true) {
      const box = boxes(code).find(({ textContent }) => textContent!.trim() === name)!;
      box.dispatchEvent(new CustomEvent('ionChange', { detail: { checked } }));
      await fixture.whenStable();
    },
  };
}

it('keeps the ticks of groups that belong together in one list, each once', async () => {
  service.workerSearchAppliedFilters = { advanced: { services: ['wound care', 'hoist'] } };
  const page = await show();
  expect([page.ticked('services_personal_care'), page.button()]).toEqual([['hoist'], 'Show 7 matches']);
  await page.tick('services_allied_health', 'exercise');
  expect(page.ticked('services_personal_care')).toEqual(['hoist', 'exercise']);
  expect(service.workerSearchAppliedFilters.advanced.services).toEqual(['hoist', 'exercise']);
  expect(page.button()).toBe('Show 1 match');
  await page.tick('services_personal_care', 'hoist', false);
  expect(service.workerSearchAppliedFilters.advanced.services).toEqual(['exercise']);
});

it('shows of a long group what is ticked, or four boxes, and moves none of them while somebody ticks', async () => {
  const page = await show();
  expect(page.names('qualifications')).toHaveLength(4);
  expect(page.names('available_days')).toHaveLength(5);
  await page.tick('qualifications', 'cert.3');
  expect(page.names('qualifications')).toHaveLength(4);
  await page.press('Show more', 'qualifications');
  expect(page.names('qualifications')).toHaveLength(5);
  await page.press('Show less', 'qualifications');
  expect(page.names('qualifications')).toEqual(['cert.3']);
  await page.tick('qualifications', 'cert.3', false);
  expect(page.names('qualifications')).toEqual(['cert.3']);
  await page.press('Clear all');
  expect(page.names('qualifications')).toHaveLength(4);
});

it('clears every group, also those with a list of their own name, and leaves the suburb', async () => {
  service.workerSearchAppliedFilters = { suburb: { txt: 'Enmore', idx: '7005' }, advanced: { gender: ['male'] } };
  const page = await show();
  await page.tick('personality', 'calm');
  await page.tick('review_children_check_verified', 'review_children_check_verified');
  await page.tick('review_children_check_verified', 'review_children_check_verified', false);
  const { advanced } = service.workerSearchAppliedFilters;
  expect([advanced['personality'], advanced.reviewChildrenCheckVerified]).toEqual([['calm'], ['false']]);
  await page.press('Clear all');
  expect(page.ticked('personality')).toEqual([]);
  expect(Object.values(service.workerSearchAppliedFilters.advanced).flat()).toEqual([]);
  expect(service.workerSearchAppliedFilters.suburb).toEqual({ txt: 'Enmore', idx: '7005' });
});

it('shows the count of the last change, whichever answer comes last', async () => {
  const page = await show();
  let answer!: (data: unknown) => void;
  api.gqlQuery.mockReturnValueOnce(new Promise(done => (answer = done)));
  await page.tick('available_days', 'mon');
  await page.tick('available_days', 'tue');
  answer({ clientSearchWorkers: { totalCount: 99 } });
  await Promise.resolve();
  expect(page.button()).toBe('Show 1 match');
  api.gqlQuery.mockRejectedValue([{ message: 'Too busy' }]);
  await page.tick('available_days', 'wed');
  expect(overlays.tellFailure).toHaveBeenCalledOnce();
  expect([page.button(), page.ticked('available_days')]).toEqual(['Show 1 match', ['mon', 'tue', 'wed']]);
});
