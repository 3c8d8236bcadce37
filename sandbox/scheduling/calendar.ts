import { DateTime } from 'luxon';
import type { User } from '../accounts/users.ts';
import type { Agreement } from '../agreements/records.ts';
import { Refusal } from '../domain.ts';
import type { World } from '../world.ts';
import { daysBetween, type Recurrence, startOn, type Timing } from './occurrences.ts';
import { seriesAtStart } from './sessions-at-start.ts';

export interface Attendee {
  id: string;
  user: User;
  rsvp: 'not_responded' | 'yes' | 'no';
  rsvpReason?: string;
  notifyBeforeSeconds: number;
  isRsvpSingleOccurrence: boolean;
  requests: RescheduleRequest[];
}

export interface RescheduleRequest {
  id: string;
  startingAt: string;
  endingAt: string;
  status: 'pending' | 'accepted' | 'declined';
  recurring: boolean;
  recurringRules: Recurrence;
  notes?: string;
  declineReason?: string;
  timezone: string;
}

/** What two people planned, once or again and again. */
export interface Series {
  id: string;
  agreement: Agreement;
  creator: User;
  description: string;
  timing: Timing;
  createdAt: Date;
  /** The creator first. */
  attendees: Attendee[];
  /** What differs on one day, by that day: the answers of both. */
  changes: Map<string, Attendee[]>;
}

/** One occurrence of a series. */
export interface Session {
  derivedUniqueId: string;
  series: Series;
  start: DateTime;
  end: DateTime;
  attendees: Attendee[];
}

export type CalendarAction = 'created_event' | 'accepted_event' | 'declined_event' | 'cancelled_event' | 'edited_event';

type Plan = Pick<Series, 'agreement' | 'creator' | 'timing'> & { description?: string };

const lookAheadDays = 70;

/** Who meets whom, and when. */
export class Calendar {
  readonly all: Series[] = [];
  private readonly world: World;

  constructor(world: World) {
    this.world = world;
    seriesAtStart(this, world);
  }

  of({ id }: User): Series[] {
    return this.all.filter(({ agreement: { worker, client } }) => worker.id === id || client.id === id);
  }

  /** Earliest first. */
  between(user: User, from: DateTime, to: DateTime): Session[] {
    return this.of(user)
      .flatMap(series => daysBetween(series.timing, from, to).map(day => sessionOn(series, day)))
      .sort((one, other) => one.start.toMillis() - other.start.toMillis());
  }

  /** In the weeks that follow, or whenever something is planned for the first time. */
  hasAfter(user: User, time: DateTime): boolean {
    return this.of(user).some(({ timing }) => {
      const from = DateTime.max(time.plus(1), DateTime.fromISO(timing.start, { zone: timing.timezone }));
      return daysBetween(timing, from, from.plus({ days: lookAheadDays })).length > 0;
    });
  }

  named(user: User, derivedUniqueId: string): Session {
    const [id, day] = derivedUniqueId.split('_');
    const series = this.of(user).find(series => series.id === id);
    const start = series && day ? startOn(series.timing, day) : undefined;
    if (!series || !start?.isValid || !daysBetween(series.timing, start, start).length) {
      throw new Refusal('There is no such session', { code: 'RECORD_NOT_FOUND' });
    }
    return sessionOn(series, day!);
  }

  /** One of the two plans it, and the other hears of it. */
  plan(plan: Plan): Series {
    const series = this.add(plan);
    this.tell('created_event', this.firstOf(series), series.creator);
    return series;
  }

  add({ agreement, creator, timing, description = '' }: Plan): Series {
    const { worker, client } = agreement;
    const id = String(6001 + this.all.length);
    const invited = creator === worker ? client : worker;
    const attendees = [creator, invited].map((user, index): Attendee => ({
      id: `${id}${index + 1}`,
      user,
      rsvp: index ? 'not_responded' : 'yes',
      notifyBeforeSeconds: 0,
      isRsvpSingleOccurrence: false,
      requests: [],
    }));
    const createdAt = this.world.now();
    const series = { id, agreement, creator, description, timing, createdAt, attendees, changes: new Map() };
    this.all.push(series);
    return series;
  }

  firstOf(series: Series): Session {
    return sessionOn(series, series.timing.start.slice(0, 10));
  }

  /** What one of the two says about one occurrence. */
  answer(session: Session, user: User, answer: Partial<Attendee>): void {
    const { series, start, attendees } = session;
    const changed = attendees.map(own => (own.user === user ? { ...own, ...answer } : own));
    series.changes.set(start.toISODate()!, changed);
    session.attendees = changed;
    const no = user === series.creator ? 'cancelled_event' : 'declined_event';
    const action = answer.rsvp === 'no' ? no : answer.rsvp === 'yes' ? 'accepted_event' : 'edited_event';
    this.tell(action, session, user);
  }

  /** The other one's calendar hears of it. */
  private tell(action: CalendarAction, { derivedUniqueId, attendees }: Session, by: User): void {
    for (const { user } of attendees.filter(({ user }) => user !== by)) {
      const data = { action, derived_unique_id: derivedUniqueId };
      this.world.push({ channel: 'UpdateEventChannel', userId: user.id, data });
    }
  }
}

function sessionOn(series: Series, day: string): Session {
  const start = startOn(series.timing, day);
  return {
    derivedUniqueId: `${series.id}_${day}`,
    series,
    start,
    end: start.plus({ minutes: series.timing.minutes }),
    attendees: series.changes.get(day) ?? series.attendees,
  };
}
