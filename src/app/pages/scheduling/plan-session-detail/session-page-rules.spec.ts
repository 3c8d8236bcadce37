import { setClock } from '@core/dates';
import { type Attendee, getAttendeeRoles } from '@domains/scheduling/planned-session';
import type { SessionRecord } from '@domains/scheduling/scheduling.service';
import { attendee, requested, session } from '@domains/scheduling/sessions.fixture';
import { replacementJobContext, setActionButtons } from './session-page-rules';

afterEach(() => setClock());

type Rsvp = Attendee['rsvp'];
const hours = {
  __typename: 'PlannedSupportSession' as const,
  title: null,
  description: null,
  supportHours: [{ id: '8' }],
};

/** Mara has planned it from 9 to 11 o'clock; Ana is asked. */
it.each<
  [string, 'Mara' | 'Ana', boolean, [Rsvp, Rsvp], { proposes?: boolean; logged?: boolean; now?: string }, string?]
>([
  ['the invited one answers', 'Ana', true, ['yes', 'not_responded'], {}, 'accept_decline_reschedule'],
  ['nothing while an own proposal is open', 'Ana', true, ['yes', 'not_responded'], { proposes: true }, undefined],
  ['the creator only waits', 'Mara', false, ['yes', 'not_responded'], {}, undefined],
  [
    'the creator answers another time elsewhere',
    'Mara',
    false,
    ['yes', 'not_responded'],
    { proposes: true },
    undefined,
  ],
  ['what was declined can go', 'Mara', false, ['yes', 'no'], {}, 'delete'],
  ['what was cancelled can go, also afterwards', 'Ana', true, ['no', 'yes'], { now: '11:01' }, 'delete'],
  [
    'a worker logs hours afterwards, whatever the answer',
    'Ana',
    true,
    ['yes', 'not_responded'],
    { now: '11:01' },
    'add_support_hours',
  ],
  ['a client answers even then', 'Ana', false, ['yes', 'not_responded'], { now: '11:01' }, 'accept_decline_reschedule'],
  ['hours are logged once', 'Ana', true, ['yes', 'yes'], { now: '11:01', logged: true }, undefined],
])('at the foot: %s', (_, me, isCarer, [creator, invited], { proposes, logged, now = '08:00' }, buttons) => {
  setClock(`2027-01-05T${now}:00+11:00`);
  const requests = proposes ? [requested('pending')] : [];
  const event = session({
    scheduledEventAttendees: [attendee('Mara', creator), attendee('Ana', invited, ...requests)],
    ...(logged && { scheduleType: hours }),
  });
  expect(setActionButtons(event, getAttendeeRoles(event, me), isCarer)).toBe(buttons);
});

const job = { id: '5', status: null, jobKind: null };

it.each<
  [
    string,
    { isEnabled: boolean; startsIn?: number; job?: typeof job; canCreate?: boolean; isClient?: boolean },
    string?,
  ]
>([
  ['a Last Minute job within 48 hours', { isEnabled: true, startsIn: 47.9 }, 'create_lmj'],
  ['a regular job before', { isEnabled: true, startsIn: 48.1 }, 'create_regular_job'],
  ['a Last Minute job also once it has begun', { isEnabled: true, startsIn: -1 }, 'create_lmj'],
  ['the job that is there', { isEnabled: true, startsIn: 72, job }, 'view'],
  ['nothing to a worker', { isEnabled: true, startsIn: 72, isClient: false }, undefined],
  ['without the flag nothing to who may not', { isEnabled: false, startsIn: 30 }, undefined],
  [
    'without the flag a Last Minute job, however early',
    { isEnabled: false, startsIn: 72, canCreate: true },
    'create_lmj',
  ],
  ['without the flag the job that is there', { isEnabled: false, startsIn: 72, job }, 'view'],
])(
  'offers in place of a declined session %s',
  (_, { isEnabled, startsIn = 0, job, canCreate, isClient = true }, type) => {
    setClock('2027-01-05T08:00:00+11:00');
    const startingAt = new Date(Date.parse('2027-01-05T08:00:00+11:00') + startsIn * 3_600_000).toISOString();
    const own = { ...attendee('Mara', 'yes'), canCreateReplacementLmj: canCreate };
    const event = session({
      startingAt,
      scheduledEventAttendees: [own, attendee('Ana', 'no')],
      postedJob: job ?? null,
    }) as SessionRecord;
    const settings = { isClient, isCancellationDateEnabled: isEnabled };
    expect(replacementJobContext(event, getAttendeeRoles(event, 'Mara'), settings)?.bannerType).toBe(type);
    const accepted = { ...event, scheduledEventAttendees: [own, attendee('Ana', 'yes')] } as SessionRecord;
    expect(replacementJobContext(accepted, getAttendeeRoles(accepted, 'Mara'), settings)).toBeUndefined();
  },
);
