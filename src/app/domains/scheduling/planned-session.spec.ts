import { TestBed } from '@angular/core/testing';
import { now, setClock } from '@core/dates';
import { Phone } from '@core/device/phone';
import { LiveChannels } from '@core/live/live-channels';
import {
  type Attendee,
  hasDeclinedRescheduleRequest,
  isAwaitingReply,
  isWithin48HoursOfStart,
} from './planned-session';
import { SchedulingService } from './scheduling.service';
import { SessionLiveUpdateService } from './session-live-update.service';
import { getSummaryNotScheduledByMe, getSummaryScheduledByMe } from './session-status';
import { attendee, requested, session } from './sessions.fixture';
import { getWeekDays } from './week-days';

afterEach(() => setClock());

describe('what a session line says', () => {
  /** The answers of the creator and of the invited, and the invited one's proposal. */
  it.each<[Attendee['rsvp'], Attendee['rsvp'], Parameters<typeof requested>[0] | undefined, string?, string?]>([
    ['yes', 'not_responded', undefined, 'Waiting for Ana to reply.', 'Waiting for you to reply.'],
    ['yes', 'yes', undefined, undefined, undefined],
    ['yes', 'no', undefined, 'Ana declined.', 'You declined.'],
    ['yes', 'no', 'pending', 'Ana declined.', 'You declined.'],
    ['no', 'yes', undefined, undefined, 'Mara cancelled session.'],
    ['yes', 'not_responded', 'pending', 'Ana proposed a new time.', 'You proposed a new time.'],
    [
      'yes',
      'not_responded',
      'declined',
      'Waiting for Ana to reply.',
      'Reschedule declined. Waiting for you to respond.',
    ],
    ['yes', 'yes', 'accepted', undefined, undefined],
  ])('creator %s, invited %s, proposal %s', (creator, invited, proposal, toCreator, toInvited) => {
    const mara = attendee('Mara', creator);
    const ana = attendee('Ana', invited, ...(proposal ? [requested(proposal)] : []));
    const event = session({ scheduledEventAttendees: [mara, ana] });
    expect(getSummaryScheduledByMe(event, ana)?.description).toBe(toCreator);
    expect(getSummaryNotScheduledByMe(event, mara, ana)?.description).toBe(toInvited);
  });

  it('tells more where there is room, also of an accepted session', () => {
    const [mara, ana] = [attendee('Mara', 'yes'), attendee('Ana', 'yes')];
    const event = session({ scheduledEventAttendees: [mara, ana] });
    expect(getSummaryScheduledByMe(event, ana, { showExtendedInfo: true })?.description).toBe('Ana accepted.');
    expect(getSummaryNotScheduledByMe(event, mara, ana, { showExtendedInfo: true })?.description).toBe('You accepted.');
  });
});

it('counts only the first proposal of the first who made one', () => {
  const first = attendee('Mara', 'yes', requested('pending'), requested('declined'));
  const event = session({ scheduledEventAttendees: [first, attendee('Ana', 'not_responded', requested('declined'))] });
  expect([hasDeclinedRescheduleRequest(event), isAwaitingReply(event)]).toEqual([false, false]);
});

it('counts 48 hours to the minute, and what has begun or has no time as near', () => {
  setClock('2027-01-05T09:00:00+11:00');
  const starts = ['2027-01-07T09:00:00+11:00', '2027-01-07T09:01:00+11:00', '2027-01-04T09:00:00+11:00', null];
  expect(starts.map(isWithin48HoursOfStart)).toEqual([true, false, true, true]);
});

it('shows the week of a Sunday with the days that came before it', () => {
  setClock('2027-01-31T08:00:00+11:00');
  const days = getWeekDays('2027-02-03');
  expect(days.map(({ date }) => date).join()).toBe('01,02,03,04,05,06,07');
  expect(days.find(({ isActive }) => isActive)?.dateString).toBe('2027-02-03');
  expect(getWeekDays('2027-01-31').at(-1)).toMatchObject({
    day: 'S',
    displayText: 'Today, Sunday, 31 January 2027',
    isActive: true,
  });
});

it.each([
  // starts, repeats, until, touches the week from Monday 1 to Sunday 7 February
  ['2027-02-01T00:10:00+11:00', 'one_off', null, true],
  ['2027-02-07T23:30:00+11:00', 'one_off', null, true],
  ['2027-02-08T00:00:00+11:00', 'one_off', null, false],
  ['2027-01-31T23:30:00+11:00', 'one_off', null, false],
  ['2026-06-01T09:00:00+10:00', 'weekly', null, true],
  ['2026-06-01T09:00:00+10:00', 'weekly', '2027-02-01', true],
  ['2026-06-01T09:00:00+10:00', 'weekly', '2027-01-31', false],
  ['2027-02-09T09:00:00+11:00', 'weekly', null, false],
] as const)('a session from %s, %s until %s, is in the week: %s', (startingAt, recurrenceType, untilTime, isIn) => {
  setClock('2027-02-03T09:00:00+11:00');
  TestBed.configureTestingModule({
    providers: [
      { provide: LiveChannels, useValue: {} },
      { provide: Phone, useValue: {} },
      { provide: SchedulingService, useValue: {} },
    ],
  });
  const rules = { recurrenceType, untilTime, days: null, monthlyDay: null, monthlyWeekOptions: null };
  const event = session({ startingAt, recurringRules: rules });
  const service = TestBed.inject(SessionLiveUpdateService);
  expect(service.isScheduledEventWithinRange(event, '01/02/2027', '07/02/2027')).toBe(isIn);
});

it.each([
  [
    'an accepted session of that week',
    'accepted_event',
    async () => session({ startingAt: '2027-02-03T09:00:00+11:00' }),
    true,
  ],
  ['one of another week', 'accepted_event', async () => session({ startingAt: '2027-02-10T09:00:00+11:00' }), false],
  [
    'any edit, since it moves sessions',
    'edited_event',
    async () => session({ startingAt: '2027-02-10T09:00:00+11:00' }),
    true,
  ],
  ['one that is gone', 'cancelled_event', () => Promise.resolve(null), true],
  ['one that can’t be read', 'cancelled_event', () => Promise.reject([]), false],
] as const)('a week is read anew after %s', async (_, action, getScheduleEventDetail, isAbout) => {
  setClock('2027-02-03T09:00:00+11:00');
  TestBed.configureTestingModule({
    providers: [
      { provide: LiveChannels, useValue: {} },
      { provide: Phone, useValue: {} },
      { provide: SchedulingService, useValue: { getScheduleEventDetail } },
    ],
  });
  const update = { action, derived_unique_id: '7_2027-02-03' };
  expect(await TestBed.inject(SessionLiveUpdateService).isAboutWeekOf(now(), update)).toBe(isAbout);
});
