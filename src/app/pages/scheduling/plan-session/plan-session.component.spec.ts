/*
 * Tests planning a new session by filling the form and calling send directly, without pressing a
 * button. open() builds the component around the real SchedulingService, with stubs for the
 * account, the agreements and the overlays. The tests cover the zone that the form starts with,
 * double sending, a lost answer and a refusal. Each sets the clock before opening, because the
 * form is created while the component settles.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { AccountService } from '@core/account/account.service';
import { AgreementsService } from '@domains/agreements/agreements.service';
import { ApiService } from '@core/api';
import { setClock } from '@core/dates';
import { Phone } from '@core/device/phone';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { SchedulingDialogsService } from '@domains/scheduling/scheduling-dialogs.service';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { attendee, session } from '@domains/scheduling/sessions.fixture';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { NavController } from '@ionic/angular/nav-controller';
import { EMPTY } from 'rxjs';
import { afterEach, describe, expect, it, vi } from 'vitest';
import type { SessionForm } from '../session-form/session-form';
import { PlanSessionComponent } from './plan-session.component';

/**
 * The agreement has the id 3001 and the person in it the id 7. The request needs both, in
 * different fields.
 */
const mara = { id: '3001', otherUser: { id: '7', firstName: 'Mara', displayName: 'Mara K.' } };
const overlays = {
  ask: vi.fn().mockResolvedValue(false),
  tellFailure: vi.fn(),
};

/**
 * The account is a function, so a test can let it fail. The list of agreements can be replaced
 * too, and is wrapped in a mock to count how often it is asked for.
 */
async function open(account: () => Promise<unknown>, list = async () => ({ myClients: { nodes: [mara] } })) {
  const getActiveAgreementList = vi.fn(list);
  TestBed.configureTestingModule({
    providers: [
      { provide: AccountService, useValue: { account } },
      { provide: AgreementsService, useValue: { getActiveAgreementList } },
      { provide: AnalyticsService, useValue: { track: vi.fn() } },
      { provide: ApiService, useValue: {} },
      {
        provide: AuthService,
        useValue: { userIs: () => true, isUserLoggedIn$: EMPTY, getUser: () => ({ custom: { id: 'Ana' } }) },
      },
      { provide: NavController, useValue: {} },
      playOverlays(overlays),
      { provide: SchedulingDialogsService, useValue: {} },
      { provide: Phone, useValue: {} },
    ],
  });
  const scheduling = TestBed.inject(SchedulingService);
  // Only watches at first and would still call through. A test that gets as far as creating gives
  // it an answer or a failure before it sends.
  const create = vi.spyOn(scheduling, 'createScheduleEvent');
  const fixture = TestBed.createComponent(PlanSessionComponent);
  // 7 is the id of the person in the agreement, which makes her the chosen one. The value 'chat'
  // comes back as the source of the request.
  fixture.componentRef.setInput('otherUserId', '7');
  fixture.componentRef.setInput('invitedIn', 'chat');
  await fixture.whenStable();
  const page = fixture.componentInstance as unknown as {
    form: () => SessionForm | undefined;
    send: () => Promise<void>;
  };
  // The form is undefined until the component has settled, so it is read only after whenStable.
  return { form: page.form()!, send: () => page.send(), scheduling, create, getActiveAgreementList };
}

describe('PlanSessionComponent', () => {
  afterEach(() => {
    setClock();
    vi.clearAllMocks();
  });

  // The zone of the account wins over that of the phone. An account in Auckland starts with Sydney
  // and not with the phone's Perth. The phone counts when the account has no zone or cannot be
  // read, and a phone on Lord Howe gives Sydney again.
  it.each([
    ['Australia/Adelaide', 'Australia/Perth', 'Australia/Adelaide'],
    ['Pacific/Auckland', 'Australia/Perth', 'Australia/Sydney'],
    [null, 'Australia/Perth', 'Australia/Perth'],
    [null, 'Australia/Lord_Howe', 'Australia/Sydney'],
    [new Error('Out of order'), 'Australia/Darwin', 'Australia/Darwin'],
  ])('for an account in %s on a phone in %s starts with %s', async (timezone, phone, expected) => {
    setClock('2027-03-20T12:00:00+11:00', phone);
    const account = async () => {
      // An Error in the table stands for an account that cannot be read, and is thrown instead of
      // returned.
      if (timezone instanceof Error) throw timezone;
      return { timezone };
    };
    const { form } = await open(account);
    expect(form.group.controls.timezone.value).toBe(expected);
  });

  it('plans with the agreement of the chosen person, once for two quick presses', async () => {
    setClock('2027-03-20T12:00:00+11:00');
    const { form, send, create } = await open(async () => ({ timezone: 'Australia/Sydney' }));
    // The time fields carry the day of the test's clock, March 20. Only their hours matter, as the
    // day of the session comes from startDate.
    const start = { startDate: '2027-04-05', startTime: '2027-03-20T09:00', endTime: '2027-03-20T11:00' };
    form.group.patchValue(start);
    create.mockResolvedValue({ derivedUniqueId: '7_2027-04-05', scheduledEventAttendees: [] } as never);
    // The second call starts before the first has finished, and must not create a second session.
    await Promise.all([send(), send()]);
    expect(create).toHaveBeenCalledOnce();
    expect(create.mock.calls[0]![0]).toMatchObject({ agreementId: '3001', participantIds: [7], source: 'chat' });
    // The form's single participantId is turned into the list participantIds and must not be sent
    // along with it.
    expect(create.mock.calls[0]![0]).not.toHaveProperty('participantId');
  });

  it('corrects the session that has arrived, though its answer was lost, in place of a second one', async () => {
    setClock('2027-03-20T12:00:00+11:00');
    const { form, send, scheduling, create } = await open(async () => ({ timezone: 'Australia/Sydney' }));
    // Matches what the form sends below: made by Ana, for person 7, from 9:00 to 11:00. The offset
    // is +10:00 because daylight saving in Sydney has ended by April 5.
    const arrived = session({
      creator: { id: 'Ana', firstName: null, displayName: null, fullName: null },
      startingAt: '2027-04-05T09:00:00+10:00',
      endingAt: '2027-04-05T11:00:00+10:00',
      scheduledEventAttendees: [attendee('Ana', 'yes'), attendee('7', 'not_responded')],
    });
    // The first look for the session fails, and later ones find it. A failed look must not lead to
    // a second creation.
    const look = vi.spyOn(scheduling, 'getScheduledEventsByDateRange').mockRejectedValueOnce([]);
    look.mockResolvedValue({ scheduledEvents: [arrived] } as never);
    const update = vi.spyOn(scheduling, 'updateScheduledEvent').mockResolvedValue({ derivedUniqueId: '8' } as never);
    form.group.patchValue({ startDate: '2027-04-05', startTime: '2027-03-20T09:00', endTime: '2027-03-20T11:00' });
    // Status 0 is what Angular reports when no response came, so it stays open whether the session
    // was created.
    create.mockRejectedValue(new HttpErrorResponse({ status: 0 }));
    await send();
    // The start moves to 10:00 before the second try, so finding the session is not enough: it
    // must be changed as well.
    form.group.patchValue({ startTime: '2027-03-20T10:00' });
    await send();
    expect(create).toHaveBeenCalledOnce();
    const attributes = { startTime: '10:00 AM', participantIds: [71], update: 'single_occurrence' };
    // Exactly one update, addressed to the key of the session that was found, which here is the
    // fixture's default.
    expect(update.mock.calls).toMatchObject([[{ derivedUniqueId: '7_2027-01-05', attributes }]]);
  });

  it('says why the back end refuses, and asks again for agreements that it could not read', async () => {
    setClock('2027-03-20T12:00:00+11:00');
    // The first request for the agreements fails and the second one succeeds.
    const failing = vi
      .fn()
      .mockRejectedValueOnce([])
      .mockResolvedValue({ myClients: { nodes: [mara] } });
    const { form, send, create, getActiveAgreementList } = await open(async () => ({}), failing);
    await send();
    // By the end of the first send one failure has been shown and the agreements have been asked
    // for a second time, so the next send can go on to create.
    expect([overlays.tellFailure.mock.calls.length, getActiveAgreementList.mock.calls.length]).toEqual([1, 2]);
    form.group.patchValue({ startDate: '2027-04-05', startTime: '2027-03-20T09:00', endTime: '2027-03-20T11:00' });
    const extensions = { code: 'VALIDATION_ERROR', validation: { startDate: 'Mara is away.' } };
    create.mockRejectedValue({ graphQLErrors: [{ message: 'Refused', extensions }] });
    await send();
    // The text of the validation entry becomes the header, and the general message 'Refused' is
    // not passed on.
    expect(overlays.tellFailure.mock.calls[1]![1]).toEqual({ header: 'Mara is away.' });
  });
});
