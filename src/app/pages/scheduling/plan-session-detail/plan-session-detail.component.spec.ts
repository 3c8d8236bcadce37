import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { setClock } from '@core/dates';
import { Phone } from '@core/device/phone';
import { playOverlays } from '@core/overlays/overlays.fixture';
import type { Attendee, ScheduledEvent } from '@domains/scheduling/planned-session';
import { SchedulingDialogsService } from '@domains/scheduling/scheduling-dialogs.service';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { SessionLiveUpdateService } from '@domains/scheduling/session-live-update.service';
import { attendee, playScheduling, requested, session } from '@domains/scheduling/sessions.fixture';
import { AuthService } from '@core/session';
import { TimesheetsService } from '@domains/timesheets/timesheets.service';
import { NavController } from '@ionic/angular/nav-controller';
import { of, Subject } from 'rxjs';
import { ReplacementJobsService } from '../replacement/replacement-jobs.service';
import { PlanSessionDetailComponent } from './plan-session-detail.component';

afterEach(() => setClock());

interface Settings {
  me?: 'Mara' | 'Ana';
  isCarer?: boolean;
  now?: string;
}

/** Mara has planned a session with Ana on 5 January from 9 to 11 o'clock. */
async function show(event: Partial<ScheduledEvent>, { me = 'Ana', isCarer = true, now = '08:00' }: Settings = {}) {
  setClock(`2027-01-05T${now}:00+11:00`);
  const log: string[] = [];
  const heard = new Subject<void>();
  const backEnd = { event: session(event) as ScheduledEvent | Error | null };
  const dialogs = {
    act: vi.fn(),
    accept: vi.fn(),
    answerProposal: vi.fn(),
    delete: vi.fn(async () => void log.push('asks whether to delete')),
  };
  const deleteScheduledEventRescheduleRequest = vi.fn();
  const played = playScheduling(me);
  const scheduling = {
    ...played,
    deleteScheduledEventRescheduleRequest: (id: string) =>
      played.changes.after(deleteScheduledEventRescheduleRequest(id)),
    getScheduleEventDetail: async (id: string) => {
      log.push(`reads ${id}`);
      if (backEnd.event instanceof Error) throw [{ extensions: { code: backEnd.event.message } }];
      return backEnd.event;
    },
  };
  const ask = vi.fn(async ({ header }: { header: string }) => !!log.push(`asks "${header}"`));
  const overlays = {
    ask,
    alert: async ({ header }: { header: string }) => void log.push(`says "${header}"`),
    tellFailure: async (_: unknown, { header }: { header: string }) => void log.push(`says "${header}"`),
    alertsRead: async () => {},
    isPageCovered: async () => false,
  };
  const offer = async (id: string, type: string) => void log.push(`offers ${type} for ${id}`);
  const navigation = { pop: async () => !!log.push('goes back') };
  TestBed.configureTestingModule({
    providers: [
      { provide: ActivatedRoute, useValue: { snapshot: { params: { derivedUniqueId: '7' } }, data: of({}) } },
      { provide: AuthService, useValue: { userIs: (type: string) => (type === 'carer') === isCarer } },
      { provide: NavController, useValue: navigation },
      playOverlays(overlays),
      { provide: Phone, useValue: {} },
      { provide: ReplacementJobsService, useValue: { offer } },
      { provide: SchedulingService, useValue: scheduling },
      { provide: SessionLiveUpdateService, useValue: { listenToLiveUpdate$: () => heard } },
      { provide: SchedulingDialogsService, useValue: dialogs },
      { provide: TimesheetsService, useValue: {} },
    ],
  });
  const fixture = TestBed.createComponent(PlanSessionDetailComponent);
  const page = fixture.nativeElement as HTMLElement;
  const settle = async () => {
    await new Promise(done => setTimeout(done, 10));
    await fixture.whenStable();
  };
  fixture.componentInstance.ionViewWillEnter();
  await settle();
  return {
    page,
    log,
    heard,
    backEnd,
    dialogs,
    deleteScheduledEventRescheduleRequest,
    settle,
    async press(text: string) {
      const buttons = [...page.querySelectorAll<HTMLElement>('ion-button')];
      buttons.find(({ textContent }) => textContent!.trim() === text)!.click();
      await settle();
    },
  };
}

const answers = (
  creator: Attendee['rsvp'],
  invited: Attendee['rsvp'],
  ...requests: Parameters<typeof requested>[0][]
) => ({
  scheduledEventAttendees: [
    attendee('Mara', creator),
    attendee('Ana', invited, ...requests.map(status => requested(status))),
  ],
});

it.each<[string, boolean, string[]]>([
  ['a client', false, ['goes back', 'offers create_lmj for 7_2027-01-05']],
  ['a worker', true, ['goes back']],
])('leaves a session that %s declined before anything else is offered', async (_, isCarer, steps) => {
  const { log, dialogs, press } = await show(answers('yes', 'not_responded'), { isCarer });
  dialogs.act.mockResolvedValue({ action: 'decline', scheduledEvent: { scheduledEventAttendees: [] } });
  log.length = 0;
  await press('Decline');
  expect(log.filter(step => !step.startsWith('reads'))).toEqual(steps);
});

it('refuses answers to a session that has begun', async () => {
  const { log, dialogs, press } = await show(answers('yes', 'not_responded'), { now: '09:01' });
  await press('Accept');
  expect(dialogs.accept).not.toHaveBeenCalled();
  expect(log).toContain('says "Can\'t accept planned session. Session is in the past."');
});

it('goes on under the key that the session has at its new time', async () => {
  const { log, dialogs, press, backEnd, settle, heard } = await show(answers('yes', 'not_responded', 'pending'), {
    me: 'Mara',
    isCarer: false,
  });
  dialogs.answerProposal.mockResolvedValue({ success: true, derivedUniqueId: '8_2027-01-06' });
  backEnd.event = session({ derivedUniqueId: '8_2027-01-06' });
  await press('Accept');
  heard.next();
  await settle();
  expect(log).toEqual(['reads 7', 'reads 8_2027-01-06', 'reads 8_2027-01-06']);
});

it('follows what the other person does, and asks once whether a cancelled session can go', async () => {
  const { page, log, backEnd, heard, settle } = await show(answers('yes', 'yes'));
  backEnd.event = session(answers('no', 'yes'));
  heard.next();
  await settle();
  heard.next();
  await settle();
  expect(page.textContent).toContain('Mara cancelled this session.');
  expect(log.filter(step => step === 'asks whether to delete')).toHaveLength(1);

  backEnd.event = new Error('INTERNAL_SERVER_ERROR');
  heard.next();
  await settle();
  expect(page.textContent).toContain('Mara cancelled this session.');
  backEnd.event = null;
  heard.next();
  await settle();
  expect(page.textContent).toContain("Can't find session details");
  expect(log.filter(step => step.startsWith('says'))).toEqual([]);
});

it('removes an own proposal, at the second try, and says nothing when it can’t read the session anew', async () => {
  const { log, press, backEnd, deleteScheduledEventRescheduleRequest } = await show(
    answers('yes', 'not_responded', 'pending'),
  );
  backEnd.event = new Error('INTERNAL_SERVER_ERROR');
  deleteScheduledEventRescheduleRequest
    .mockRejectedValueOnce({ graphQLErrors: [] })
    .mockResolvedValue({ status: true });
  await press('Remove proposed time');
  expect(log).toEqual([
    'reads 7',
    'asks "Remove proposed time?"',
    'reads 7',
    'asks "Unable to remove proposed time"',
    'reads 7',
  ]);
});
