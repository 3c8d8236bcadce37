import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { AccountService } from '@core/account/account.service';
import { AgreementsService } from '@domains/agreements/agreements.service';
import { setClock } from '@core/dates';
import { Phone } from '@core/device/phone';
import { playOverlays } from '@core/overlays/overlays.fixture';
import type { ScheduledEvent } from '@domains/scheduling/planned-session';
import { SchedulingDialogsService } from '@domains/scheduling/scheduling-dialogs.service';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { SessionLiveUpdateService } from '@domains/scheduling/session-live-update.service';
import { attendee, playScheduling, session } from '@domains/scheduling/sessions.fixture';
import { AuthService } from '@core/session';
import { TimesheetsService } from '@domains/timesheets/timesheets.service';
import { NavController } from '@ionic/angular/nav-controller';
import { of, Subject } from 'rxjs';
import { EventListComponent } from './event-list.component';

afterEach(() => setClock());

interface Settings {
  exists?: boolean | Error;
  agreements?: object[] | Error;
  isCarer?: boolean;
  approved?: boolean;
}

const answer = async <Value>(value: Value | Error): Promise<Value> => {
  if (value instanceof Error) throw value;
  return value;
};

/** Ana's calendar on Wednesday, 6 January 2027. Each question about a week stays open until the test answers it. */
async function show({ exists = true, agreements = [{}], isCarer = true, approved = true }: Settings = {}) {
  setClock('2027-01-06T08:00:00+11:00');
  const weeks: {
    from: string;
    answer: (events: ScheduledEvent[], isMoreToCome?: boolean) => void;
    fail: () => void;
  }[] = [];
  const heard = new Subject<{ action: string }>();
  const tellFailure = vi.fn(async (_failure: unknown, _words?: { header: string }) => {});
  const scheduling = {
    ...playScheduling('Ana'),
    checkScheduledEventsExists: () => answer(exists),
    getScheduledEvents: async () => [],
    getPublicHolidayByDateRange: async () => [],
    getScheduledEventsByDateRange: (from: string) =>
      new Promise((resolve, reject) =>
        weeks.push({
          from: from.slice(0, 10),
          fail: () => reject([]),
          answer: (scheduledEvents, scheduledEventAfterDateRange = false) =>
            resolve({ scheduledEvents, scheduledEventAfterDateRange }),
        }),
      ),
  };
  const list = async (name: string) => ({ [name]: { nodes: await answer(agreements) } });
  TestBed.configureTestingModule({
    providers: [
      { provide: AccountService, useValue: { account: async () => ({ approved }), user: { approved } } },
      { provide: ActivatedRoute, useValue: { data: of({}) } },
      { provide: AgreementsService, useValue: { getActiveAgreementList: list } },
      { provide: AuthService, useValue: { userIs: (type: string) => (type === 'carer') === isCarer } },
      { provide: NavController, useValue: {} },
      playOverlays({ tellFailure }),
      { provide: Phone, useValue: {} },
      { provide: SchedulingService, useValue: scheduling },
      { provide: SessionLiveUpdateService, useValue: { listenToLiveUpdate$: () => heard, isAboutWeekOf: () => true } },
      { provide: SchedulingDialogsService, useValue: {} },
      { provide: TimesheetsService, useValue: {} },
    ],
  });
  const fixture = TestBed.createComponent(EventListComponent);
  const page = fixture.nativeElement as HTMLElement;
  const settle = async () => {
    await fixture.whenStable();
    await new Promise(done => setTimeout(done));
    await fixture.whenStable();
  };
  await settle();
  return {
    weeks,
    changes: scheduling.changes,
    heard,
    settle,
    texts: (selector: string) => [...page.querySelectorAll(selector)].map(({ textContent }) => textContent!.trim()),
    told: () => tellFailure.mock.calls.map(([, words]) => words?.header),
    turn: async (way: 'back' | 'for') => {
      page.querySelector<HTMLElement>(`.bar > ion-buttons ion-icon[name$="${way}ward"]`)!.click();
      await settle();
    },
  };
}

const on = (startingAt: string, name: string) =>
  session({
    derivedUniqueId: startingAt,
    startingAt,
    scheduledEventAttendees: [attendee(name, 'yes'), attendee('Ana', 'yes')],
  });

it('shows each week its own sessions, in whatever order the answers come', async () => {
  const { weeks, turn, settle, texts } = await show();
  await turn('for');
  await turn('for');
  expect(weeks.map(({ from }) => from)).toEqual(['2027-01-03', '2027-01-10', '2027-01-17']);
  weeks[2]!.answer([on('2027-01-19T09:00:00+11:00', 'Mara')]);
  await settle();
  weeks[1]!.answer([on('2027-01-12T09:00:00+11:00', 'Joan')]);
  await settle();
  expect(texts('section h3')).toEqual(['Tuesday, 19 January 2027']);
  expect(texts('app-event-card h4')).toEqual(['Mara K']);
  expect(texts('ion-progress-bar:not([hidden])')).toEqual([]);
  await turn('back');
  await turn('back');
  expect(texts('[aria-pressed=true] .date')).toEqual(['06']);
});

it('asks for no week while nothing is planned, until the person turns to one', async () => {
  const { weeks, turn, settle, texts } = await show({ exists: false });
  expect(weeks).toEqual([]);
  expect(texts('zelvo-clean-slate h2')).toEqual(['No sessions planned.']);
  await turn('for');
  expect(texts('zelvo-clean-slate')).toEqual([]);
  weeks[0]!.answer([]);
  await settle();
  expect(texts('zelvo-clean-slate h2')).toEqual(['No sessions planned.']);
});

it('keeps what is shown while it is read anew', async () => {
  const { weeks, changes, settle, texts } = await show();
  weeks[0]!.answer([on('2027-01-07T09:00:00+11:00', 'Mara')]);
  await settle();
  changes.tell();
  await settle();
  expect(texts('app-event-card h4')).toEqual(['Mara K']);
  weeks[1]!.answer([], true);
  await settle();
  expect(texts('zelvo-clean-slate h2')).toEqual(['No sessions planned this week.']);
});

it('begins with the new day when the app comes back after midnight', async () => {
  const { weeks, heard, settle, texts } = await show();
  weeks[0]!.answer([on('2027-01-06T09:00:00+11:00', 'Mara'), on('2027-01-07T09:00:00+11:00', 'Joan')]);
  await settle();
  setClock('2027-01-07T08:00:00+11:00');
  heard.next({ action: 'edited_event' });
  await settle();
  weeks[1]!.answer([on('2027-01-07T09:00:00+11:00', 'Joan')]);
  await settle();
  expect(texts('section h3')).toEqual(['Today, Thursday, 07 January 2027']);
  expect(texts('[aria-pressed=true] .date')).toEqual(['07']);
});

it('never takes a failure for an empty week, nor away what is shown', async () => {
  const { weeks, changes, turn, settle, texts, told } = await show();
  weeks[0]!.answer([on('2027-01-07T09:00:00+11:00', 'Mara')], true);
  await settle();
  changes.tell();
  await settle();
  weeks[1]!.fail();
  await settle();
  expect(texts('app-event-card h4')).toEqual(['Mara K']);
  await turn('for');
  weeks[2]!.fail();
  await settle();
  expect(texts('app-not-loaded p, zelvo-clean-slate h2')).toEqual(['This week could not be loaded.']);
  expect(told()).toEqual(['Error retrieving sessions']);
  await turn('back');
  weeks[3]!.answer([]);
  await settle();
  changes.tell();
  await settle();
  weeks[4]!.fail();
  await settle();
  expect(texts('zelvo-clean-slate h2')).toEqual(['No upcoming sessions planned.']);
});

it.each<[string, Settings, string, boolean, string[]]>([
  ['a worker who isn’t approved', { approved: false }, 'Account verification pending', true, []],
  ['a client without an agreement', { isCarer: false, agreements: [] }, 'No upcoming sessions planned.', false, []],
  ['a client who isn’t approved', { isCarer: false, approved: false, exists: false }, 'No sessions planned.', true, []],
])('says to %s what there is to do', async (_, settings, heading, canPlan, told) => {
  const page = await show(settings);
  expect(page.texts('zelvo-clean-slate h2')).toEqual([heading]);
  expect(page.texts('ion-footer').length > 0).toBe(canPlan);
  expect(page.told()).toEqual(told);
  expect(page.weeks).toEqual([]);
});
