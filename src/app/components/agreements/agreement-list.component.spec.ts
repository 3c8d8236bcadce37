import { TestBed } from '@angular/core/testing';
import { AgreementsService } from '@domains/agreements/agreements.service';
import { Phone } from '@core/device/phone';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { Changes } from '@core/util/changes';
import { TabsService } from '@domains/unread/tabs.service';
import { NavController } from '@ionic/angular/nav-controller';
import { BehaviorSubject, NEVER } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { AgreementListComponent } from './agreement-list.component';

let type: string;
let unread: BehaviorSubject<number>;
let changes: Changes;
const getAgreementList = vi.fn();
const tellFailure = vi.fn();

const row = (id: string, typeOfCare: string) => ({
  id,
  status: 'accepted',
  otherUser: { fullName: `Person ${id}`, profile: { typeOfCare } },
});
const listOf = (...nodes: object[]) => ({
  myClients: { nodes },
  myWorkers: { nodes },
  user: { profile: { typeOfCare: 'My own care' } },
});

beforeEach(() => {
  type = 'carer';
  unread = new BehaviorSubject(2);
  changes = new Changes();
  getAgreementList.mockReset().mockResolvedValue(listOf(row('1', 'Aged care'), row('2', 'Mental health')));
  tellFailure.mockReset();
  TestBed.configureTestingModule({
    providers: [
      { provide: AgreementsService, useValue: { getAgreementList, changes } },
      { provide: AnalyticsService, useValue: {} },
      {
        provide: AuthService,
        useValue: { userIs: (one: string) => one === type, isUserLoggedIn: () => true, isUserLoggedIn$: NEVER },
      },
      { provide: NavController, useValue: {} },
      { provide: Phone, useValue: {} },
      playOverlays({ tellFailure }),
      { provide: TabsService, useValue: { unreadAgreementCountData: unread } },
    ],
  });
});

async function show() {
  const fixture = TestBed.createComponent(AgreementListComponent);
  await fixture.whenStable();
  const text = async () => {
    await fixture.whenStable();
    return (fixture.nativeElement as HTMLElement).textContent!.replace(/\s+/g, ' ');
  };
  return { text };
}

it.each([
  ['carer', /Aged care.*Mental health/],
  ['consumer', /My own care.*My own care/],
])('shows a %s the care that is meant', async (who, expected) => {
  type = who;
  expect(await (await show()).text()).toMatch(expected);
});

it('loads again for each message about what is new, also when an offer that was read has gone', async () => {
  await show();
  for (const [count, loads] of [
    [3, 2],
    [3, 3],
    [0, 4],
    [0, 5],
  ] as const) {
    unread.next(count);
    await vi.waitFor(() => expect(getAgreementList).toHaveBeenCalledTimes(loads));
  }
});

it('keeps its rows when it can’t catch up, of which nobody needs to hear, and starts no load beside a running one', async () => {
  const { text } = await show();
  getAgreementList.mockRejectedValueOnce([]);
  changes.tell();
  changes.tell();
  expect(await text()).toContain('Person 1');
  expect([getAgreementList.mock.calls.length, tellFailure.mock.calls.length]).toEqual([2, 0]);
});

it('loads once more when an agreement changed while the list was on its way', async () => {
  const { text } = await show();
  let arrive!: (list: object) => void;
  getAgreementList.mockReturnValueOnce(new Promise(resolve => (arrive = resolve)));
  changes.tell();
  getAgreementList.mockResolvedValue(listOf(row('1', 'As it is now')));
  changes.tell();
  arrive(listOf(row('1', 'As it was')));
  await vi.waitFor(async () => expect(await text()).toContain('As it is now'));
  expect(getAgreementList).toHaveBeenCalledTimes(3);
});

it.each([
  ['carer', /You have no agreements yet.*Agreements can be set up once you reply.*Search for jobs/],
  ['consumer', /You have no agreements yet\s*Search for workers/],
])('leads a %s who has none to others', async (who, expected) => {
  type = who;
  getAgreementList.mockResolvedValue(listOf());
  expect(await (await show()).text()).toMatch(expected);
});
