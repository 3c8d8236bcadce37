/*
 * Holds the agreements of one world, starting with a fixed set of examples, and counts for each
 * person the changes they haven't seen. The functions in changes.ts alter the agreement objects
 * directly and then call tell, which adds an unseen entry and passes the new count to Unread.
 * Opening an agreement calls see, which takes the entries of that person away again. The
 * constructor looks up users and job requests, so these have to be there first.
 */
import { type User, Users } from '../accounts/users.ts';
import { inSydney, written } from '../common/times.ts';
import { Jobs } from '../jobs/records.ts';
import { Unread } from '../unread/unread.ts';
import type { World } from '../world.ts';
import { emptyTerms, noDays, type Terms, termsOf } from './terms.ts';

export type { AgreementRate } from './terms.ts';

/**
 * Each status is in activeStatuses or in neverAcceptedStatuses, except terminated, which is in
 * neither. A new one has to be sorted in by hand, as the compiler doesn't check the lists.
 */
export type AgreementStatus =
  | 'requested'
  | 'initiated'
  | 'offer_amended'
  | 'offer_declined'
  | 'accepted'
  | 'agreement_amended'
  | 'amendments_accepted'
  | 'amendments_declined'
  | 'terminated';

/** In these the two work together. */
export const activeStatuses: AgreementStatus[] = [
  'accepted',
  'agreement_amended',
  'amendments_accepted',
  'amendments_declined',
];

export const neverAcceptedStatuses: AgreementStatus[] = ['requested', 'initiated', 'offer_amended', 'offer_declined'];

export interface Agreement extends Terms {
  id: string;
  worker: User;
  client: User;
  jobId?: string;
  status: AgreementStatus;
  /** What the worker proposed. The agreement holds as it stands until the client answers. */
  amendment?: Terms & { id: string };
  /** Agreements from before the fee rose keep the old one. */
  grandfatheredAt?: string;
}

export class Agreements {
  readonly all: Agreement[];
  /** Who hasn't seen the latest changes of which agreement, once for each change. */
  private unseen: { agreement: Agreement; user: User }[] = [];
  private readonly world: World;
  /**
   * Above the ids of the examples, which end at 3008. The first id given out is 3101, and
   * amendments and rates draw from the same counter.
   */
  private lastId = 3100;

  constructor(world: World) {
    this.world = world;
    const users = world.get(Users);
    // What is given as more comes last and wins over the usual terms. An offer starts next week,
    // while the others with usual terms began eight weeks ago. A request has empty terms, because
    // the worker hasn't offered anything yet.
    const between = (id: string, worker: string, client: string, status: AgreementStatus, more = {}): Agreement => ({
      id,
      worker: users.named(`${worker}@example.com`),
      client: users.named(`${client}@example.com`),
      status,
      ...(status === 'requested' ? emptyTerms() : this.usualTerms(id, status === 'initiated' ? 1 : -8)),
      ...more,
    });
    this.all = [
      between('3001', 'worker', 'client', 'accepted'),
      between('3002', 'worker', 'joan.avery', 'accepted', { grandfatheredAt: '2021-05-04T09:00:00+10:00' }),
      between('3003', 'worker', 'peter.lam', 'initiated'),
      between('3004', 'worker', 'rosa.silva', 'requested', { jobId: this.jobFor('worker', 'rosa.silva') }),
      between('3005', 'priya.nair', 'client', 'terminated'),
      between('3006', 'tom.becker', 'colin.frost', 'agreement_amended'),
      between('3007', 'tom.becker', 'client', 'agreement_amended'),
      between('3008', 'wei.zhang', 'client', 'initiated', { jobId: this.jobFor('wei.zhang', 'client') }),
    ];
    for (const agreement of this.all) {
      // An agreement in this status needs an amendment, since respond reads its terms without
      // asking whether there is one.
      if (agreement.status === 'agreement_amended') agreement.amendment = this.dearer(agreement);
    }
  }

  /**
   * An arrow function, so it can be handed to newTerms on its own and still count on this object.
   */
  readonly nextId = () => String(++this.lastId);

  /**
   * Takes in both sides, so one person may show up as worker in some agreements and as client in
   * others.
   */
  of({ id }: User): Agreement[] {
    return this.all.filter(({ worker, client }) => worker.id === id || client.id === id);
  }

  isActive(user: User): boolean {
    return this.of(user).some(({ status }) => activeStatuses.includes(status));
  }

  add(agreement: Omit<Agreement, 'id'>): Agreement {
    // The stored object is the one returned, so what change assigns to it later shows up in the
    // list.
    const added = { ...agreement, id: this.nextId() };
    this.all.push(added);
    return added;
  }

  remove(agreement: Agreement): void {
    // The agreement has to be in the list. For a stranger indexOf gives -1, and splice would then
    // take out the last entry.
    this.all.splice(this.all.indexOf(agreement), 1);
    // Entries of a removed agreement could never be cleared by opening it, so they go along with
    // it, and both counts are worked out anew.
    this.unseen = this.unseen.filter(one => one.agreement !== agreement);
    for (const user of [agreement.worker, agreement.client]) this.count(user);
  }

  /** One side did something that the other has to hear of. */
  tell(agreement: Agreement, user: User): void {
    // Two changes to one agreement make two entries and count as 2 until the person opens it,
    // which clears both at once.
    this.unseen.push({ agreement, user });
    this.count(user);
  }

  see(agreement: Agreement, user: User): void {
    const rest = this.unseen.filter(one => one.agreement !== agreement || one.user !== user);
    // Nothing was unseen, so the count stands and Unread needn't be set.
    if (rest.length === this.unseen.length) return;
    this.unseen = rest;
    this.count(user);
  }

  private count(user: User): void {
    // Counted from the entries each time and not added up, so it can't drift from the list.
    this.world.get(Unread).set(user, { agreements: this.unseen.filter(one => one.user === user).length });
  }

  /** For which this worker applied. */
  private jobFor(...names: [worker: string, client: string]): string | undefined {
    const [worker, client] = names.map(name => this.world.get(Users).named(`${name}@example.com`));
    const { requests } = this.world.get(Jobs);
    // Gives undefined if there is no such request, and the agreement then has no job.
    return requests.find(request => request.worker === worker && request.job.client === client)?.job.id;
  }

  private usualTerms(id: string, weeksToStart: number): Terms {
    // Rates of the examples get ids made of the agreement's id and their place, so the first of
    // 3001 is 30011. Amounts are in cents, which makes 5410 a rate of $54.10.
    const rate = (place: number, rateName: string, rateCents: number, schedule: object, flatRate = false) => ({
      id: `${id}${place}`,
      rateName,
      rateDescription: null,
      flatRate,
      rateCents,
      rateSchedule: { ...noSchedule, ...schedule },
      categoryIds: [],
    });
    // Tuesday and Thursday share this one object, so a day must be replaced as a whole and not
    // edited in place.
    const morning = { expected: true, expectedSessions: [{ startAt: '09:00 am', endAt: '11:00 am' }] };
    // The start date is midnight in Sydney on the day reached by adding the weeks, whatever time
    // it is now.
    return {
      ...emptyTerms(),
      agreedService: 'Personal care at home, then the weekly shop together.',
      agreementRates: [
        rate(1, 'Weekday', 5410, { weekday: true, daytime: true }),
        rate(2, 'Saturday', 6850, { saturday: true, daytime: true }),
        rate(3, 'Overnight stay', 28_500, {}, true),
      ],
      expectedStartDate: written(inSydney(this.world.now()).plus({ weeks: weeksToStart }).startOf('day').toJSDate()),
      daysAndTimes: { ...noDays(), tuesday: morning, thursday: morning },
      travelExpenseFlag: true,
      perKmRateInDollars: 1,
      supportCancel: 'Please tell me a day before. Otherwise the session is charged.',
      supportFeedback: 'Write or call me at any time.',
    };
  }

  private dearer(agreement: Agreement): Agreement['amendment'] {
    const terms = termsOf(agreement);
    // Only the first rate goes up, from $54.10 to $57.00. It keeps its id, so it counts as the
    // same rate with a new price.
    const [first, ...others] = terms.agreementRates;
    // The proposal drops Thursday morning and adds Friday afternoon, so it differs from the
    // agreement in times as well as in price.
    const afternoon = { expected: true, expectedSessions: [{ startAt: '01:00 pm', endAt: '03:00 pm' }] };
    return {
      ...terms,
      id: this.nextId(),
      agreementRates: [{ ...first!, rateCents: 5700 }, ...others],
      daysAndTimes: { ...terms.daysAndTimes, thursday: noDays().thursday, friday: afternoon },
    };
  }
}

/**
 * Spread under each example rate, so that a rate names only the flags that are true and still has
 * all seven.
 */
const noSchedule = {
  weekday: false,
  saturday: false,
  sunday: false,
  publicHoliday: false,
  daytime: false,
  evening: false,
  overnight: false,
};
