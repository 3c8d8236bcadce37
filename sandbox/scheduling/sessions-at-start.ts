import type { User } from '../accounts/users.ts';
import { type Agreement, Agreements } from '../agreements/records.ts';
import { inSydney } from '../common/times.ts';
import { Timesheets } from '../timesheets/records.ts';
import type { World } from '../world.ts';
import type { Attendee, Calendar, RescheduleRequest, Session } from './calendar.ts';
import type { Timing } from './occurrences.ts';

const yes = { rsvp: 'yes' } as const;

/** Around today, with everything that can become of a session. */
export function seriesAtStart(calendar: Calendar, world: World): void {
  const [mara, joan] = world.get(Agreements).all as [Agreement, Agreement];
  const colin = world.get(Agreements).all.find(({ worker }) => worker.email === 'tom.becker@example.com')!;
  const { worker: ana, client } = mara;
  const today = inSydney(world.now()).startOf('day');

  /** Days from today, and the time. */
  const at = (days: number, time: string, minutes: number, more: Partial<Timing> = {}): Timing => ({
    start: `${today.plus({ days }).toISODate()}T${time}`,
    minutes,
    timezone: 'Australia/Sydney',
    recurrenceType: 'one_off',
    ...more,
  });
  const plan = (agreement: Agreement, creator: User, timing: Timing, answer: Partial<Attendee>, description = '') => {
    const session = calendar.firstOf(calendar.add({ agreement, creator, timing, description }));
    Object.assign(session.attendees[1]!, answer);
    return session;
  };
  const otherTime = (session: Session, more: Partial<RescheduleRequest>): RescheduleRequest => ({
    id: `${session.series.id}9`,
    derivedUniqueId: session.derivedUniqueId,
    startingAt: session.start.plus({ hours: 3 }).toISO()!,
    endingAt: session.end.plus({ hours: 3 }).toISO()!,
    status: 'pending',
    recurring: false,
    recurringRules: { recurrenceType: 'one_off' },
    timezone: session.series.timing.timezone,
    ...more,
  });

  const weekly = at(-56, '09:00', 120, { recurrenceType: 'weekly', days: [today.weekdayLong!] });
  plan(mara, client, weekly, yes, 'Shower, breakfast and a walk.');
  plan(mara, ana, at(0, '14:00', 90), {}, 'Groceries at the market.');
  plan(joan, ana, at(0, '16:30', 60, { timezone: 'Australia/Brisbane' }), yes, 'Tea and the crossword.');

  const logged = plan(mara, client, at(-1, '09:00', 120), yes);
  world.get(Timesheets).all.find(({ id }) => id === '8003')!.sessionId = logged.derivedUniqueId;
  plan(mara, client, at(-2, '10:00', 90), yes, 'Help in the garden.');

  const moved = plan(mara, client, at(1, '10:00', 120), {}, 'Appointment at the clinic.');
  const notes = 'My car is at the mechanic in the morning.';
  moved.attendees[1]!.requests.push(otherTime(moved, { notes }));
  const refused = plan(mara, client, at(2, '13:00', 60), {});
  const declineReason = 'My daughter visits me in the evening.';
  refused.attendees[1]!.requests.push(otherTime(refused, { status: 'declined', declineReason }));
  plan(mara, ana, at(3, '11:00', 60), { rsvp: 'no', rsvpReason: 'I am away that day.' });
  const cancelled = plan(mara, client, at(4, '09:30', 120), yes);
  Object.assign(cancelled.attendees[0]!, { rsvp: 'no', rsvpReason: 'I feel better and can manage.' });

  plan(
    joan,
    joan.client,
    at(-11, '15:00', 60, { recurrenceType: 'fortnightly', days: [today.minus({ days: 11 }).weekdayLong!] }),
    yes,
  );
  plan(colin, colin.client, at(1, '09:00', 180, { recurrenceType: 'monthly' }), yes);
}
