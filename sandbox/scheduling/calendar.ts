/*
 * Keeps the planned series in memory and works out their sessions on demand. A session isn't
 * stored: it is computed from the timing of its series, the days taken out and the answers that
 * hold on that day. Callers address it by a key made of series id and day, which leads back to the
 * series. Moving a session takes it out of its old series and adds a new one, with the old key
 * pointing to the new. Answers, proposals and reminders live in the attendee lists of the series,
 * and the other person hears of changes through a push.
 */
import { DateTime } from 'luxon';
import type { User } from '../accounts/users.ts';
import type { Agreement } from '../agreements/records.ts';
import { Channels } from '../chat-service/channels.ts';
import { Conversations } from '../chat/conversations.ts';
import { NotFound, Refusal } from '../domain.ts';
import type { World } from '../world.ts';
import { daysBetween, endOn, type Recurrence, startOn, type Timing } from './occurrences.ts';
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
  /** The session that it would move. */
  derivedUniqueId: string;
  startingAt: string;
  endingAt: string;
  status: 'pending' | 'accepted' | 'declined';
  recurring: boolean;
  /**
   * `propose` puts a whole timing here, so `accept` can spread it and then overwrite start, length
   * and zone.
   */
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
  /** The answers of both where they differ: on one day, and from a day on. */
  changes: Map<string, Attendee[]>;
  /**
   * The latest key that isn't after a session's day counts, unless `changes` has that very day.
   * With keys 2027-01-05 and 2027-02-02, a session on 2027-01-19 takes the first list and one on
   * 2027-02-09 the second.
   */
  changesFrom: Map<string, Attendee[]>;
  /** Days on which it doesn't take place. */
  without: Set<string>;
}

/** One occurrence of a series. */
export interface Session {
  /**
   * Series id and day by the clock of the series, such as "6001_2027-01-05".
   */
  derivedUniqueId: string;
  series: Series;
  start: DateTime;
  end: DateTime;
  attendees: Attendee[];
}

export type CalendarAction = 'created_event' | 'accepted_event' | 'declined_event' | 'cancelled_event' | 'edited_event';

/** One session, or with it all that follow. */
export type Scope = 'single_occurrence' | 'multiple_occurrence';

type Plan = Pick<Series, 'agreement' | 'creator' | 'timing'> & { description?: string };

type Answer = Pick<Attendee, 'rsvp' | 'rsvpReason'>;

/**
 * How far `nextDay` searches. A monthly rule for the 31st has nothing between 31 January and 31
 * March, 59 days in a common year, so a shorter window could take a running series for a finished
 * one.
 */
const lookAheadDays = 70;

/** Who meets whom, and when. */
export class Calendar {
  /**
   * `takeOut` replaces this array instead of splicing it, so read it from the calendar each time.
   */
  all: Series[] = [];
  private readonly world: World;
  /** The new keys of sessions that took another time, by the old ones. */
  private readonly moved = new Map<string, string>();
  private lastId = 6000;

  constructor(world: World) {
    this.world = world;
    // Must come after `world` is set, since `add` reads the clock from it. The other fields have
    // their values before the constructor's body runs.
    seriesAtStart(this, world);
  }

  /**
   * Other lookups by user go through here, so a key or proposal id from somebody else's agreement
   * is simply not found.
   */
  of({ id }: User): Series[] {
    return this.all.filter(({ agreement: { worker, client } }) => worker.id === id || client.id === id);
  }

  /** Earliest first. */
  between(user: User, from: DateTime, to: DateTime): Session[] {
    // What counts is the start, with both ends included: a session from 9 to 11 is absent when
    // `from` is 10.
    return this.of(user)
      .flatMap(series => daysOf(series, from, to).map(day => sessionOn(series, day)))
      .sort((one, other) => one.start.toMillis() - other.start.toMillis());
  }

  /** In the weeks that follow, or whenever something is planned for the first time. */
  hasAfter(user: User, time: DateTime): boolean {
    // One millisecond later, because `between` includes a session that starts exactly at the end
    // of its range.
    return this.of(user).some(series => !!nextDay(series, time.plus(1)));
  }

  named(user: User, derivedUniqueId: string): Session {
    // Moved keys come first, as their old day is no longer in the series. A session moved twice is
    // followed step by step, and each step leads to a series added later, so this ends.
    const newKey = this.moved.get(derivedUniqueId);
    if (newKey) return this.named(user, newKey);
    const [id, day] = derivedUniqueId.split('_');
    const series = this.of(user).find(series => series.id === id);
    const start = series && day ? startOn(series.timing, day) : undefined;
    // A range from `start` to `start` asks whether the rule gives exactly this session and it
    // hasn't been taken out. A well-formed key for a day without a session is refused too.
    if (!series || !start?.isValid || !daysOf(series, start, start).length) {
      throw new Refusal('There is no such session', { code: 'RECORD_NOT_FOUND' });
    }
    return sessionOn(series, day!);
  }

  /** One of the two plans it, and the other hears of it. */
  plan(plan: Plan): Session {
    const session = this.firstOf(this.add(plan));
    const { worker, client } = plan.agreement;
    const conversations = this.world.get(Conversations);
    // The invitation is a chat message, so two people who never wrote to each other get a
    // conversation first.
    const conversation = conversations.between(worker, client) ?? conversations.open(client, worker);
    const data = JSON.stringify({ derived_unique_id: session.derivedUniqueId });
    conversations.write(conversation, plan.creator, { customType: 'scheduled_event_invited', message: '', data });
    this.tell('created_event', session, plan.creator);
    return session;
  }

  /**
   * Enters a series without telling anybody; that is up to the callers. The creator stands first
   * and counts as coming, the other hasn't answered. Series 6001 gets the attendee ids 60011 and
   * 60012.
   */
  add({ agreement, creator, timing, description = '' }: Plan): Series {
    const { worker, client } = agreement;
    const id = String(++this.lastId);
    const invited = creator.id === worker.id ? client : worker;
    const attendees = [creator, invited].map((user, index): Attendee => ({
      id: `${id}${index + 1}`,
      user,
      rsvp: index ? 'not_responded' : 'yes',
      notifyBeforeSeconds: 0,
      isRsvpSingleOccurrence: false,
      requests: [],
    }));
    const series: Series = {
      id,
      agreement,
      creator,
      description,
      timing,
      createdAt: this.world.now(),
      attendees,
      changes: new Map(),
      changesFrom: new Map(),
      without: new Set(),
    };
    this.all.push(series);
    return series;
  }

  /**
   * The first session can be later than the start: a weekly rule for Thursdays that starts on
   * Tuesday 2027-01-05 gives 2027-01-07. If the search finds no day, the start's own day is used.
   */
  firstOf(series: Series): Session {
    return sessionOn(series, nextDay(series) ?? series.timing.start.slice(0, 10));
  }

  /**
   * A session that starts exactly at `after` counts. Undefined means that none follows within the
   * look-ahead.
   */
  nextOf(series: Series, after: DateTime): Session | undefined {
    const day = nextDay(series, after);
    return day ? sessionOn(series, day) : undefined;
  }

  /** Another time, to which the invited one hasn't said yes yet. */
  move(session: Session, scope: Scope, { timing, description }: Omit<Plan, 'agreement' | 'creator'>): Session {
    const { series, derivedUniqueId, attendees } = session;
    this.takeOut(session, scope);
    // `add` takes just the plan from the spread series, so the new one begins with its own id and
    // without old answers, proposals or days taken out.
    const moved = this.firstOf(this.add({ ...series, timing, description: description ?? series.description }));
    // Matching by index works because the creator stays first: `add` builds the list so and
    // `change` keeps its order.
    moved.attendees.forEach((attendee, index) => {
      attendee.notifyBeforeSeconds = attendees[index]!.notifyBeforeSeconds;
    });
    this.moved.set(derivedUniqueId, moved.derivedUniqueId);
    return moved;
  }

  remove(session: Session, scope: Scope, by: User): void {
    // `session` was computed before, so its key and attendees still serve the push when the series
    // is gone.
    this.takeOut(session, scope);
    this.tell('edited_event', session, by); // there is nothing left to ask about
  }

  /** All that the two still had ahead. */
  removeUpcoming(agreement: Agreement, by: User): void {
    const now = DateTime.fromJSDate(this.world.now());
    // Compares by identity, so it needs the very agreement object that the series hold. The
    // filtered copy stays intact while `remove` replaces `all`.
    for (const series of this.all.filter(series => series.agreement === agreement)) {
      const next = this.nextOf(series, now);
      if (next) this.remove(next, 'multiple_occurrence', by);
    }
  }

  /** The creator's no cancels, the other's declines. An answer settles the proposals of another time. */
  answer(session: Session, user: User, answer: Answer, scope: Scope = 'single_occurrence'): Session {
    const isRsvpSingleOccurrence = scope === 'single_occurrence';
    // Emptying `requests` drops the user's own proposal, even one that was declined.
    const changed = this.change(session, user, { ...answer, isRsvpSingleOccurrence, requests: [] }, scope);
    const no = user.id === session.series.creator.id ? 'cancelled_event' : 'declined_event';
    this.tell(answer.rsvp === 'no' ? no : 'accepted_event', changed, user);
    if (answer.rsvp === 'no' && user.client) this.suggestOtherWork(changed);
    return changed;
  }

  /** Only the worker reads it in their chat. */
  private suggestOtherWork({ series: { agreement } }: Session): void {
    const { client, worker } = agreement;
    const conversations = this.world.get(Conversations);
    const conversation = conversations.between(worker, client);
    if (!conversation) return;
    this.world.get(Channels).post(conversations.channelOf(conversation), {
      customType: 'SENDBIRD:REPLACEMENT_JOB',
      message: `${client.firstName} can’t make it to a planned session. Other jobs could take its place.`,
      data: JSON.stringify({ viewer_ids: [worker.uid] }),
    });
  }

  /** What stands in the record of one of the two. */
  change({ series, start, attendees }: Session, user: User, change: Partial<Attendee>, scope: Scope): Session {
    const day = start.toISODate()!;
    // Copies the changed attendee instead of editing it, because the same object may also stand in
    // the lists for other days.
    const changed = attendees.map(own => (own.user.id === user.id ? { ...own, ...change } : own));
    if (scope === 'single_occurrence') {
      series.changes.set(day, changed);
    } else {
      // Entries from this day on must go, or they would win over the new one in `sessionOn`. A no
      // for 2027-01-12 alone doesn't survive a yes from 2027-01-05 on.
      for (const changes of [series.changes, series.changesFrom]) {
        for (const later of [...changes.keys()].filter(key => key >= day)) changes.delete(later);
      }
      series.changesFrom.set(day, changed);
    }
    return sessionOn(series, day);
  }

  request(user: User, id: string): { request: RescheduleRequest; session: Session; proposer: User } {
    for (const { attendees, changes, changesFrom } of this.of(user)) {
      for (const attendee of [attendees, ...changes.values(), ...changesFrom.values()].flat()) {
        const request = attendee.requests.find(request => request.id === id);
        // Going through `named` makes a proposal follow its session when that was moved.
        if (request) return { request, session: this.named(user, request.derivedUniqueId), proposer: attendee.user };
      }
    }
    throw new NotFound('proposal');
  }

  /** The other one's calendar hears of it. */
  tell(action: CalendarAction, { derivedUniqueId, attendees }: Session, by: User): void {
    for (const { user } of attendees.filter(({ user }) => user.id !== by.id)) {
      const data = { action, derived_unique_id: derivedUniqueId };
      this.world.push({ channel: 'UpdateEventChannel', userId: user.id, data });
    }
  }

  private takeOut({ series, start }: Session, scope: Scope): void {
    // A single day is noted as an exception. Otherwise the rule ends the day before: from
    // 2027-01-19 on, `untilTime` becomes 2027-01-18, and earlier sessions stay.
    if (scope === 'single_occurrence') series.without.add(start.toISODate()!);
    else series.timing = { ...series.timing, untilTime: start.minus({ days: 1 }).toISODate()! };
    if (!nextDay(series)) this.all = this.all.filter(one => one !== series);
  }
}

const daysOf = ({ timing, without }: Series, from: DateTime, to: DateTime) =>
  daysBetween(timing, from, to).filter(day => !without.has(day));

/** The first day on which it takes place, at or after a moment. */
function nextDay(series: Series, after?: DateTime): string | undefined {
  const first = DateTime.fromISO(series.timing.start, { zone: series.timing.timezone });
  // Searching from `after` alone would miss a series that begins in half a year.
  const from = after ? DateTime.max(after, first) : first;
  return daysOf(series, from, from.plus({ days: lookAheadDays }))[0];
}

/**
 * Takes the day as given, without asking whether the series takes place on it. ISO days sort as
 * text in calendar order, which the choice of the latest change relies on.
 */
function sessionOn(series: Series, day: string): Session {
  const start = startOn(series.timing, day);
  const since = [...series.changesFrom.keys()].filter(from => from <= day).sort();
  return {
    derivedUniqueId: `${series.id}_${day}`,
    series,
    start,
    end: endOn(series.timing, start),
    attendees: series.changes.get(day) ?? series.changesFrom.get(since.at(-1) ?? '') ?? series.attendees,
  };
}
