import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, Router } from '@angular/router';
import { AccountService } from '@core/account/account.service';
import { ApiService } from '@core/api';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { UtilityService } from '@core/overlays/utility.service';
import { PlatformBackButtonService } from '@core/overlays/platform-back-button.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { ProfileSearchService } from '@domains/workers/profile-search.service';
import { NavController } from '@ionic/angular/nav-controller';
import { BehaviorSubject } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { SearchCareTypePage } from './search-care-type.page';
import { SearchGenderPage } from './search-gender.page';
import { SearchServicesPage } from './search-services.page';

const navController = { navigateForward: vi.fn() };
const router = { url: '' };
const tellFailure = vi.fn();
const api = { gqlQuery: vi.fn(), get: vi.fn() };
let search: ProfileSearchService;
let careType = '';

function prepare(hasChild = false) {
  vi.resetAllMocks();
  api.gqlQuery.mockResolvedValue({ clientSearchWorkers: { totalCount: 1 } });
  const offered = (name: string) => ({ attributes: { sort_value: name, name, important: false } });
  api.get.mockImplementation(async () => ({ data: [offered('hoist'), offered('toileting')] }));
  TestBed.configureTestingModule({
    providers: [
      { provide: AccountService, useValue: { isAnyParticipantUnder18: () => hasChild } },
      { provide: AnalyticsService, useValue: { clicked: vi.fn() } },
      { provide: ApiService, useValue: api },
      { provide: AuthService, useValue: { isUserLoggedIn$: new BehaviorSubject(true) } },
      { provide: NavController, useValue: navController },
      playOverlays({ tellFailure }),
      { provide: PlatformBackButtonService, useValue: {} },
      { provide: Router, useValue: router },
      { provide: UtilityService, useValue: { capitalize: UtilityService.prototype.capitalize } },
      { provide: ActivatedRoute, useValue: { snapshot: { paramMap: { get: () => careType } } } },
    ],
  });
  search = TestBed.inject(ProfileSearchService);
}

async function show(
  page: typeof SearchCareTypePage | typeof SearchGenderPage | typeof SearchServicesPage,
  path: string,
) {
  router.url = `/search/${path}`;
  careType = path.split('/')[1] ?? '';
  const fixture = TestBed.createComponent<SearchCareTypePage | SearchGenderPage | SearchServicesPage>(page);
  const { componentInstance } = fixture;
  componentInstance.ionViewDidEnter();
  await fixture.whenStable();
  const element = fixture.nativeElement as HTMLElement;
  return {
    fixture,
    element,
    step: () => element.querySelector('.step span')!.textContent,
    async press(text: string) {
      const button = [...element.querySelectorAll('ion-button')].find(
        ({ textContent }) => textContent!.trim() === text,
      );
      button!.click();
      await fixture.whenStable();
      return (navController.navigateForward.mock.lastCall as [string] | undefined)?.[0];
    },
    enter: () => componentInstance.ionViewDidEnter(),
    leaveFor(address: string) {
      router.url = address;
      componentInstance.ionViewWillLeave();
    },
  };
}

/** Walks from the kinds of support to the last question. */
async function walk(...kinds: string[]) {
  const first = await show(SearchCareTypePage, 'careType');
  const boxes = [...first.element.querySelectorAll<HTMLInputElement>('label input')];
  for (const box of boxes.filter(box => kinds.some(kind => box.closest('label')!.textContent!.includes(kind)))) {
    box.click();
    await first.fixture.whenStable();
  }
  const steps = [first.step()];
  let address = await first.press('Next');
  while (address!.startsWith('/search/services/')) {
    const page = await show(SearchServicesPage, address!.slice('/search/'.length));
    steps.push(`${address!.split('/')[3]}: ${page.step()}`);
    address = await page.press('Next');
  }
  steps.push((await show(SearchGenderPage, 'gender')).step());
  return steps;
}

it.each([
  [false, [], ['Step 1 of 2', 'Step 2 of 2']],
  [false, ['Nursing'], ['Step 1 of 2', 'Step 2 of 2']],
  [true, ['Nursing'], ['Step 2 of 3', 'Step 3 of 3']],
  [
    false,
    ['Daily living', 'Personal care', 'Nursing', 'Allied health'],
    ['Step 1 of 5', 'Allied: Step 2 of 5', 'Personal: Step 3 of 5', 'Social: Step 4 of 5', 'Step 5 of 5'],
  ],
])('asks what the answers before ask for (a child: %s, kinds of support: %j)', async (hasChild, kinds, steps) => {
  prepare(hasChild);
  expect(await walk(...kinds)).toEqual(steps);
});

describe('the services of a kind of support', () => {
  beforeEach(() => {
    prepare();
    search.workerSearchAppliedFilters = { advanced: { myType: ['Allied', 'Personal'], services: ['physio'] } };
  });

  const tick = async ({ element, fixture }: Awaited<ReturnType<typeof show>>, name: string, checked = true) => {
    const box = [...element.querySelectorAll('ion-checkbox')].find(({ textContent }) => textContent!.trim() === name)!;
    box.dispatchEvent(new CustomEvent('ionChange', { detail: { checked } }));
    await fixture.whenStable();
  };
  const applied = () => search.workerSearchAppliedFilters.advanced.services;

  it('narrow the search beside those of other kinds, and all count again when none is picked', async () => {
    const page = await show(SearchServicesPage, 'services/Personal');
    const showAll = () => page.element.querySelector('ion-checkbox')!.checked;
    await tick(page, 'Hoist');
    await tick(page, 'Toileting');
    expect([applied(), showAll()]).toEqual([['physio', 'hoist', 'toileting'], false]);
    await tick(page, 'Show all');
    expect([applied(), showAll()]).toEqual([['physio'], true]);
    await tick(page, 'Toileting');
    expect(applied()).toEqual(['physio', 'toileting']);
    await tick(page, 'Toileting', false);
    expect([applied(), showAll()]).toEqual([['physio'], true]);
  });

  it('count again when a later page has taken back one that both share', async () => {
    const page = await show(SearchServicesPage, 'services/Personal');
    await tick(page, 'Hoist');
    search.workerSearchAppliedFilters = { advanced: { services: ['physio'] } };
    page.enter();
    expect(applied()).toEqual(['physio', 'hoist']);
  });

  it('can be asked for again when they did not come', async () => {
    api.get.mockRejectedValueOnce(new Error('offline'));
    const page = await show(SearchServicesPage, 'services/Personal');
    const names = () => [...page.element.querySelectorAll('ion-checkbox')].map(box => box.textContent!.trim());
    expect([names(), tellFailure.mock.calls.length]).toEqual([['Show all'], 1]);
    await page.press('Try again');
    expect(names()).toEqual(['Show all', 'Hoist', 'Toileting']);
  });

  it('are taken back by whoever goes back, and stay for whoever goes on', async () => {
    const page = await show(SearchServicesPage, 'services/Personal');
    await tick(page, 'Hoist');
    for (const address of ['/search/gender', '/search/worker-search-location', '/conversation/7']) {
      page.leaveFor(address);
      expect(applied()).toEqual(['physio', 'hoist']);
    }
    page.leaveFor('/search/services/Allied');
    expect(applied()).toEqual(['physio']);
  });
});
