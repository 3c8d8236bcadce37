/*
 * Drives the edit modal through its rendered form, with the real SchedulingService and spies on
 * the calls that would reach the back end. A test opens the modal for one of two people, may
 * change what the next read of the session returns, presses a footer button, and then checks what
 * was sent and how the modal closed. The overlays and closeModal are shared by the tests, so their
 * calls are cleared after each one.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '@core/api';
import { setClock } from '@core/dates';
import { Phone } from '@core/device/phone';
import { putModalAround } from '@core/overlays/modal.fixture';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { getAttendeeRoles, type ScheduledEvent } from '@domains/scheduling/planned-session';
import { SchedulingDialogsService } from '@domains/scheduling/scheduling-dialogs.service';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import type { SessionAction } from '@domains/scheduling/session-actions';
import { attendee, requested, rule, session } from '@domains/scheduling/sessions.fixture';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { NavController } from '@ionic/angular/nav-controller';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { PlanSessionEditComponent } from './plan-session-edit.component';

/**
 * Its closed promise has settled already, so the component goes straight on from the success
 * message to closing the modal.
 */
const overlays = {
  alert: vi.fn(() => Promise.resolve({ closed: Promise.resolve({}) })),
  tellFailure: vi.fn(),
};
const closeModal = vi.fn();
/**
 * The answer to an update carries another key than the 7_2027-04-05 that was opened, so a test can
 * tell which of the two the modal closes with.
 */
const changed = { derivedUniqueId: '8_2027-04-05', scheduledEventAttendees: [] };

/** What a phone in Sydney shows of a series in Perth, for the person with this name. */
async function open(who: 'Mara' | 'Ana', inputs: { sessionAction: SessionAction; occurrenceType?: string }, more = {}) {
  // Nine o'clock in Perth is eleven in Sydney on this day, so a form that converted to the phone's
  // zone would show the wrong hours.
  const event: ScheduledEvent = session({
    derivedUniqueId: '7_2027-04-05',
    startingAt: '2027-04-05T09:00:00+08:00',
    endingAt: '2027-04-05T11:00:00+08:00',
    timezone: 'Australia/Perth',
    isRecurring: true,
    recurringRules: rule('weekly', { days: ['Monday'], untilTime: '2027-06-28T00:00:00+10:00' }),
    ...more,
  });
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { userIs: () => who === 'Ana', getUser: () => ({ custom: { id: who } }) } },
      { provide: NavController, useValue: {} },
      playOverlays(overlays),
      { provide: SchedulingDialogsService, useValue: {} },
      { provide: Phone, useValue: {} },
      { provide: ApiService, useValue: {} },
      { provide: AnalyticsService, useValue: {} },
    ],
  });
  // The spies are in place before the component exists, so its very first load gets this event and
  // not the empty ApiService.
  const scheduling = TestBed.inject(SchedulingService);
  const read = vi.spyOn(scheduling, 'getScheduleEventDetail').mockResolvedValue(event as never);
  // Roles are worked out anew from whatever event is passed in, so they follow a change made by
  // the test.
  vi.spyOn(scheduling, 'getAttendeesAndScheduleByMe').mockImplementation(one => getAttendeeRoles(one, who));
  vi.spyOn(scheduling, 'sendSegmentEvent').mockReturnValue();
  const fixture = TestBed.createComponent(PlanSessionEditComponent);
  putModalAround(fixture, closeModal);
  // The key is a required input that loading reads, so it is set before the wait for the form. The
  // test's own inputs come last and win over these defaults.
  for (const [name, value] of Object.entries({ derivedUniqueId: '7_2027-04-05', isRecurrence: true, ...inputs })) {
    fixture.componentRef.setInput(name, value);
  }
  const element = fixture.nativeElement as HTMLElement;
  await vi.waitUntil(() => element.querySelector('form'));
  await fixture.whenStable();
  // In page order: start date, start time, end date, end time, and for a whole series its last
  // day.
  const values = [...element.querySelectorAll<HTMLIonInputElement>('zelvo-date ion-input, zelvo-time ion-input')];
  return {
    scheduling,
    /** Meanwhile something has happened to the session. */
    change: (changes: Partial<ScheduledEvent>) => read.mockResolvedValue({ ...event, ...changes } as never),
    shown: values.map(({ value }) => value),
    // Finds the footer button by part of its text and clicks the ion-button inside it. Waiting for
    // stability lets the submit run to its end before the test looks at the calls.
    async press(name: string) {
      const button = [...element.querySelectorAll('ion-footer zelvo-button')].find(one =>
        one.textContent?.includes(name),
      );
      button!.querySelector('ion-button')!.click();
      await fixture.whenStable();
    },
  };
}

describe('PlanSessionEditComponent', () => {
  // It is 9:00 in Perth at this moment, four days before the session starts.
  beforeEach(() => setClock('2027-04-01T12:00:00+11:00'));
  afterEach(() => {
    setClock();
    vi.clearAllMocks();
  });

  it('keeps the clock, the last day and the rules of a series in another zone', async () => {
    const { scheduling, shown, press } = await open('Mara', {
      sessionAction: 'edit',
      occurrenceType: 'multiple_occurrence',
    });
    // The series ends at midnight of June 28 at +10:00, which is still June 27 in Perth. The form
    // must show the day as written, so June 28.
    expect(shown).toEqual(['Apr 05, 2027', '9:00 am', 'Apr 05, 2027', '11:00 am', 'Jun 28, 2027']);
    const update = vi.spyOn(scheduling, 'updateScheduledEvent').mockResolvedValue(changed as never);
    await press('Submit');
    // The form was not touched, yet the update must go out, with the dates as day/month/year and
    // the zone of the session.
    expect(update.mock.calls[0]![0]).toMatchObject({
      derivedUniqueId: '7_2027-04-05',
      attributes: {
        startDate: '05/04/2027',
        startTime: '9:00 AM',
        timezone: 'Australia/Perth',
        recurrence: { recurrenceType: 'weekly', days: ['Monday'], endDate: '28/06/2027' },
        participantIds: [71],
        update: 'multiple_occurrence',
      },
    });
    expect(closeModal).toHaveBeenCalledWith('8_2027-04-05');
  });

  it('takes one session out of its series', async () => {
    const { scheduling, shown, press } = await open('Mara', { sessionAction: 'edit' });
    // Without an occurrenceType the default of a single occurrence applies, and the field for the
    // last day is absent.
    expect(shown).toHaveLength(4);
    const update = vi.spyOn(scheduling, 'updateScheduledEvent').mockResolvedValue(changed as never);
    await press('Submit');
    const { recurrence, update: scope } = update.mock.calls[0]![0].attributes;
    // The event still carries its weekly rule, but what is sent makes it a session on its own.
    expect([recurrence, scope]).toEqual([{ recurrenceType: 'one_off', endDate: null }, 'single_occurrence']);
  });

  it('proposes again after a declined proposal, which it deletes once', async () => {
    const scheduledEventAttendees = [attendee('Mara', 'yes'), attendee('Ana', 'not_responded', requested('declined'))];
    const page = await open('Ana', { sessionAction: 'reschedule' }, { scheduledEventAttendees });
    const { scheduling, press, change } = page;
    // Deleting also changes the next read. The second press then finds no earlier proposal, which
    // is why one deletion is enough for two attempts.
    const clear = vi.spyOn(scheduling, 'deleteScheduledEventRescheduleRequest').mockImplementation(async () => {
      change({ scheduledEventAttendees: [attendee('Mara', 'yes'), attendee('Ana', 'not_responded')] });
    });
    // Creating fails after the deletion has gone through, which leaves the session with no
    // proposal at all.
    const create = vi.spyOn(scheduling, 'createRescheduleRequest').mockRejectedValueOnce({ graphQLErrors: [] });
    await press('Send');
    expect(overlays.tellFailure.mock.calls[0]![1]).toMatchObject({ header: 'Unable to propose a new time' });
    create.mockResolvedValueOnce();
    // By performance.now the second press comes a second after the first, as if she had waited.
    vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 1000);
    await press('Send');
    // Request 9 is deleted once, while creating is tried twice.
    expect([clear.mock.calls, create.mock.calls.length]).toEqual([[['9']], 2]);
    expect(closeModal).toHaveBeenCalledWith(true);
  });

  it('corrects a change whose answer was lost, also when the session is known by other keys since', async () => {
    const { scheduling, press, change } = await open('Mara', { sessionAction: 'edit' });
    // The change reaches the back end and only the answer is lost: the next read gives a new key,
    // an end at 12:00 and an attendee with the id 82, while the caller sees an error.
    const update = vi.spyOn(scheduling, 'updateScheduledEvent').mockImplementationOnce(async () => {
      const other = { ...attendee('Ana', 'not_responded'), id: '82' };
      change({ ...changed, endingAt: '2027-04-05T12:00:00+08:00', scheduledEventAttendees: [other] });
      throw new Error('no line');
    });
    await press('Submit');
    // The form still ends at 11:00 and the standing session at 12:00, so the change does not count
    // as done and is sent again.
    update.mockResolvedValue(changed as never);
    vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 1000);
    await press('Submit');
    // Both the key and the participant must come from the session as it stands now. The opened key
    // 7_2027-04-05 and the earlier attendee id would miss it.
    expect(update.mock.lastCall![0]).toMatchObject({
      derivedUniqueId: '8_2027-04-05',
      attributes: { participantIds: [82] },
    });
  });

  // Each row names the person, the action, the button, what happened meanwhile and the expected
  // calls of closeModal. [[undefined]] is one close without a result, and [] means that the modal
  // stays open.
  it.each<['Mara' | 'Ana', SessionAction, string, Partial<ScheduledEvent>, unknown[]]>([
    [
      'Mara',
      'edit',
      'Submit',
      { scheduledEventAttendees: [attendee('Mara', 'yes'), attendee('Ana', 'no')] },
      [[undefined]],
    ],
    [
      'Mara',
      'edit',
      'Submit',
      { scheduledEventAttendees: [attendee('Ana', 'yes', requested('pending'))] },
      [[undefined]],
    ],
    // What she typed about the old time stays.
    ['Ana', 'reschedule', 'Send', { startingAt: '2027-04-05T14:00:00+08:00' }, []],
  ])(
    'sends nothing when the other one was quicker, and %s learns of it',
    async (who, sessionAction, button, news, ends) => {
      const { scheduling, press, change } = await open(who, { sessionAction });
      const edit = vi.spyOn(scheduling, 'updateScheduledEvent');
      const propose = vi.spyOn(scheduling, 'createRescheduleRequest');
      // The news arrives after the form was filled, so only a fresh read on pressing the button
      // can notice it.
      change(news);
      await press(button);
      expect(overlays.alert).toHaveBeenCalledWith(expect.objectContaining({ header: 'This session has changed' }));
      expect([edit.mock.calls, propose.mock.calls]).toEqual([[], []]);
      expect(closeModal.mock.calls).toEqual(ends);
    },
  );

  it.each<[SessionAction, string, string]>([
    ['edit', 'Submit', "Can't update planned session. Session is in the past."],
    ['reschedule', 'Send', "Can't reschedule planned session. Session is in the past."],
  ])('refuses to %s what has begun', async (sessionAction, button, header) => {
    // 8:59 in Perth is 11:59 in Sydney, one minute before the test's clock. The end is still days
    // away, so the start alone decides.
    const { scheduling, press } = await open('Ana', { sessionAction }, { startingAt: '2027-04-01T08:59:00+08:00' });
    const send = vi.spyOn(scheduling, 'updateScheduledEvent');
    await press(button);
    expect(overlays.alert).toHaveBeenCalledWith(expect.objectContaining({ header }));
    expect(send).not.toHaveBeenCalled();
  });
});
