/*
 * Works out what is shown about a posted job: its state, hours, days, distances and what the
 * caller may do with it. The helpers at the top hold the rules, and stateOf and workerStatus feed
 * many of the others as well as the resolver table jobFields. PostedJob hands the same job on to
 * its worker or client fields, depending on who asks, and JobMatch reads the requests that matchOf
 * prepares. Nothing here changes a record; each answer is computed anew from the caller's world.
 */
import type { User } from '../accounts/users.ts';
import { Agreements } from '../agreements/records.ts';
import { Blocks } from '../blocks/records.ts';
import { Conversations } from '../chat/conversations.ts';
import { written } from '../common/times.ts';
import { type Caller, type Domain, signedIn } from '../domain.ts';
import { kilometresBetween } from '../places/distances.ts';
import { suburbs } from '../places/suburbs.ts';
import { answersInWords } from './questions.ts';
import { type HoursBand, type Job, type JobRequest, Jobs } from './records.ts';
import { servicesOf } from './services.ts';

export type JobState = 'open' | 'fulfilled' | 'cancelled' | 'expired' | 'archived';

const descriptions = {
  open: 'Open',
  fulfilled: 'Filled',
  cancelled: 'Cancelled',
  expired: 'Expired',
  archived: 'Archived',
};
const bands: Record<HoursBand, string> = {
  low: 'Less than 5',
  med: '5 to 10',
  high: '10 to 20',
  full_time: 'More than 20',
};
const dayMs = 24 * 60 * 60 * 1000;
const kilometresAnHour = 30;
/** For a Last Minute job. */
export const offersAtMost = 5;

/**
 * Archiving outranks an outcome, and an outcome outranks the closing time, so a fulfilled job
 * stays 'fulfilled' after it closes. Without an outcome, a job that closes exactly now counts as
 * expired.
 */
export function stateOf({ outcome, isArchived, kind, closes }: Job, { world }: Caller): JobState {
  // A booked Last Minute job opens its own page for good.
  if (isArchived && kind !== 'flex') return 'archived';
  return outcome ?? (closes > world.now() ? 'open' : 'expired');
}

/**
 * An exact number of hours wins over a stored band, and the band is used when the number is null
 * or 0. The upper limits are inclusive from 'med' on: 5 and 10 give 'med', 10.5 and 20 give
 * 'high', and 20.5 gives 'full_time'.
 */
export function hoursBand(job: Pick<Job, 'estimatedHoursPerWeek' | 'hours'>): HoursBand {
  const { estimatedHoursPerWeek: hours, hours: band = 'low' } = job;
  if (!hours) return band;
  return hours < 5 ? 'low' : hours <= 10 ? 'med' : hours <= 20 ? 'high' : 'full_time';
}

/**
 * The user must be a worker, or reading myType throws. Every service has to be covered, so a
 * single missing type disqualifies.
 */
export const isQualified = ({ worker }: User, { services }: Job) =>
  servicesOf(services).every(({ needs }) => worker!.myType.includes(needs));

/**
 * The order of the tests decides the answer. Acceptance comes first, so a booked worker does not
 * see 'declined' once the job is fulfilled.
 */
function workerStatus(job: Job, caller: Caller): string | null {
  const { user, world } = caller;
  if (!user?.worker) return null;
  const request = world.get(Jobs).between(job, user);
  if (request?.isAccepted) return 'accepted';
  if (job.kind !== 'flex') return request?.by === 'worker' ? 'replied' : 'open';
  // Comes before the test for an offer, so that a worker who offered but was not chosen sees
  // 'declined' instead of 'offered'.
  if (stateOf(job, caller) === 'fulfilled') return 'declined';
  if (request?.by === 'worker') return 'offered';
  if (world.get(Jobs).refusedBy.has(`${user.id} ${job.id}`)) return 'declined';
  // With four replies a further worker still sees 'pending'; the fifth reply fills the list, and
  // others then see 'declined'.
  return world.get(Jobs).repliesTo(job).length < offersAtMost ? 'pending' : 'declined';
}

/**
 * Qualifying for two of three services gives Math.round(200 / 3), which is 67. The divisor falls
 * back to 1 so that a job without services gives 0 and not NaN.
 */
function matchExplanation({ worker }: User, { services, scheduling }: Job) {
  const kinds = servicesOf(services);
  const fitting = kinds.filter(({ needs }) => worker!.myType.includes(needs));
  return [
    { name: 'specific_services', percentage: Math.round((100 * fitting.length) / (kinds.length || 1)) },
    { name: 'flexible_days_and_times', percentage: scheduling === 'flexible' ? 100 : 0 },
  ];
}

const capital = (word: string) => word.charAt(0).toUpperCase() + word.slice(1);

/** Such as "monday morning", of exact times as well. */
export function partsOfDays({ partsOfDays, sessions }: Pick<Job, 'partsOfDays' | 'sessions'>): string[] {
  // Stored rough parts win over sessions, even as an empty list. roughTimes sets them to undefined
  // to bring the sessions back into play.
  if (partsOfDays) return partsOfDays;
  const parts = sessions.map(({ weekDay, startTime }) => {
    // parseInt stops at the colon, so '09:30' gives 9. A session without a start time counts as
    // hour 0 and thus as morning; 12:00 is afternoon and 17:00 is evening.
    const hour = parseInt(startTime ?? '0', 10);
    return `${weekDay.toLowerCase()} ${hour < 12 ? 'morning' : hour < 17 ? 'afternoon' : 'evening'}`;
  });
  // Two sessions on one morning would otherwise name the same part twice.
  return [...new Set(parts)];
}

/**
 * Groups the parts by day in order of first appearance. From "monday morning", "monday evening"
 * and "friday morning" come Monday with "Mornings, Evenings", Friday with "Mornings", and the
 * summary "Mondays and Fridays".
 */
function daysOf(job: Job) {
  const parts = partsOfDays(job).map(part => part.split(' ') as [day: string, part: string]);
  const days = [...new Set(parts.map(([day]) => capital(day)))];
  return {
    details: days.map(day => ({
      day,
      session: parts.flatMap(([name, part]) => (capital(name) === day ? [`${capital(part)}s`] : [])).join(', '),
    })),
    summary: new Intl.ListFormat('en-GB').format(days.map(day => `${day}s`)),
    times: parts.map(([day, part]) => `required_${day}_${part}`),
  };
}

export function distanceOf({ worker, job }: JobRequest): string | null {
  const distance = kilometresBetween(worker.postCodeGeoId, job.postCodeGeoId);
  return distance === undefined ? null : `${Math.round(distance)}km away`;
}

/**
 * Tells whether the reply button makes sense: the job is open, the worker has neither applied nor
 * refused, and is qualified. An invitation from the client does not count as an answer.
 */
export function allowsReply(job: Job, caller: Caller): boolean {
  const worker = signedIn(caller);
  const hasAnswered =
    caller.world.get(Jobs).between(job, worker)?.by === 'worker' ||
    caller.world.get(Jobs).refusedBy.has(`${worker.id} ${job.id}`);
  return stateOf(job, caller) === 'open' && !hasAnswered && isQualified(worker, job);
}

/**
 * Adds the job and the worker under the field names a match is read by, and passes a missing
 * request through as undefined.
 */
const matchOf = (request?: JobRequest) => request && { ...request, postedJob: request.job, user: request.worker };

/** What the back end works out of a posted job, for whoever asks. */
export const jobFields: Domain['resolvers'] = {
  PostedJob: {
    hours: hoursBand,
    // An ongoing job shows its band, so 4 hours read "Less than 5 hours per week". Another job
    // shows its exact number, such as "6 hours", and the band only when there is none.
    hoursDescription: (job: Job) =>
      job.frequency === 'ongoing'
        ? `${bands[hoursBand(job)]} hours per week`
        : `${job.estimatedHoursPerWeek ?? bands[hoursBand(job)]} hours`,
    badges: (job: Job, _, caller) => {
      const labels = [descriptions[stateOf(job, caller)]];
      // workerStatus gives 'replied' only for jobs that are not Last Minute ones, so those never
      // carry this badge.
      if (workerStatus(job, caller) === 'replied') labels.push('Replied');
      return {
        details: labels,
        summary: labels,
        hours: job.frequency === 'once_off' ? 'Once-off' : null,
        days: job.scheduling === 'flexible' ? 'Flexible' : null,
      };
    },
    jobKind: ({ kind }: Job) => ({ kind, isFlex: kind === 'flex', isPrivate: kind === 'private' }),
    supportDetails: (job: Job) =>
      servicesOf(job.services).map(({ code, title, details }) => {
        // When the client chose nothing for a service, its general details fill the list, so it is
        // not left empty.
        const chosen = answersInWords(code, job);
        return { name: title, details: chosen.length ? chosen : [details] };
      }),
    // An open job is called 'pending' in clientState but 'open' in clientStatus; the other states
    // have one name in both.
    status: (job: Job, _, caller) => {
      const state = stateOf(job, caller);
      return {
        clientState: state === 'open' ? 'pending' : state,
        clientStatus: state,
        clientStatusDescription: descriptions[state],
        // The chosen workers have a day for themselves.
        canConvertToPublic:
          job.kind === 'private' && state === 'open' && caller.world.now().getTime() - job.createdAt.getTime() > dayMs,
        workerStatus: workerStatus(job, caller),
      };
    },
    timestamps: ({ createdAt, startTime, endTime, closes }: Job) => ({
      createdAt: written(createdAt),
      startTime: startTime && written(startTime),
      endTime: endTime && written(endTime),
      closingTime: written(closes),
      expiryDate: written(closes),
    }),
    preferredWorker: ({ gender }: Job) => ({ gender }),
    location: ({ postCodeGeoId }: Job) => {
      const place = suburbs.find(({ post_code_geo_id }) => post_code_geo_id === postCodeGeoId);
      return { id: postCodeGeoId, postCodeGeoId, name: place?.suburb, address: place?.address };
    },
    serviceCategories: ({ services }: Job) => servicesOf(services).map(({ code, title }) => ({ code, name: title })),
    days: daysOf,
    requestersCount: (job: Job, _, { world }) => world.get(Jobs).repliesTo(job).length,
    jobSessions: ({ sessions }: Job) => sessions.map(({ id, weekDay, ...period }) => ({ id, weekDay, period })),
    // Returns the job itself as the parent for the PostedJobWorkerFields resolvers. The null for
    // others matters, because several of those resolvers need a signed-in worker.
    workerFields: (job: Job, _, { user }) => (user?.worker ? job : null),
    clientFields: (job: Job, _, { user }) => (job.client === user ? job : null),
  },
  PostedJobWorkerFields: {
    repliedCount: (job: Job, _, { world }) => world.get(Jobs).repliesTo(job).length,
    // An agreement that is only requested does not stand in the way of a new one, but one in
    // another status does.
    canCreateAgreement: (job: Job, _, caller) => {
      const agreement = agreementOn(job, caller);
      return !!conversationAbout(job, caller) && (!agreement || agreement.isRequested);
    },
    isQualified: (job: Job, _, caller) => isQualified(signedIn(caller), job),
    userHasBlocked: ({ client }: Job, _, caller) => caller.world.get(Blocks).has(signedIn(caller), client),
    userIsBlocked: ({ client }: Job, _, caller) => caller.world.get(Blocks).has(client, signedIn(caller)),
    // A Last Minute job can be declined without an invitation, while another job can be declined
    // only after the client has asked this worker. Reporting is possible once for each worker and
    // job.
    allowActions: (job: Job, _, caller) => {
      const request = caller.world.get(Jobs).between(job, signedIn(caller));
      const canAnswer = stateOf(job, caller) === 'open' && request?.by !== 'worker';
      return {
        archive: !!request,
        decline: canAnswer && (job.kind === 'flex' || request?.by === 'client'),
        reply: allowsReply(job, caller),
        report: !caller.world.get(Jobs).incidents.some(one => one.job === job && one.worker === caller.user),
      };
    },
    conversation: (job: Job, _, caller) => conversationAbout(job, caller),
    agreement: (job: Job, _, caller) => agreementOn(job, caller),
    // Only the worker's own application is a match here; an invitation from the client gives
    // undefined.
    match: (job: Job, _, caller) => {
      const request = caller.world.get(Jobs).between(job, signedIn(caller));
      return matchOf(request?.by === 'worker' ? request : undefined);
    },
    matchExplanation: (job: Job, _, caller) => matchExplanation(signedIn(caller), job),
    userHasSentMessage: (job: Job, _, caller) => caller.world.get(Jobs).between(job, signedIn(caller))?.by === 'worker',
    isSaved: ({ id }: Job, _, caller) => caller.world.get(Jobs).saved.has(`${signedIn(caller).id} ${id}`),
    // In seconds, at 30 kilometres an hour: 15 km give 15 / 30 * 3600 = 1800.
    travelTime: ({ postCodeGeoId }: Job, _, caller) => {
      const distance = kilometresBetween(signedIn(caller).postCodeGeoId, postCodeGeoId);
      return distance === undefined ? null : Math.round((distance / kilometresAnHour) * 3600);
    },
    jobShared: (job: Job, _, caller) => {
      const request = caller.world.get(Jobs).between(job, signedIn(caller));
      return request && { sentAt: written(request.createdAt), type: request.by === 'worker' ? 'replied' : 'shared' };
    },
    jobRepliedModalFields: () => ({
      title: 'Three applications find work sooner than one',
      iconName: 'bulb-line',
      listItems: ['Apply for <b>more than one</b> job.', 'Answer messages <b>within a day</b>.'],
      ctaActions: [
        { ctaText: 'Apply for more jobs', ctaLink: '/tabs/jobs/carer', ctaType: 'primary' },
        { ctaText: 'Find Last Minute jobs', ctaLink: '/tabs/jobs/carer', ctaType: 'secondary' },
      ],
    }),
  },
  PostedJobClientFields: {
    repliedCount: (job: Job, _, { world }) => world.get(Jobs).repliesTo(job).length,
    // Relies on Jobs listing a client's jobs in the order they were posted, and compares the
    // records by identity.
    firstPostedJob: (job: Job, _, { world }) => world.get(Jobs).all.find(({ client }) => client === job.client) === job,
    // Who has posted before has been here for longer.
    postedWithin14DaysOfUserSignUp: (job: Job, _, { world }) =>
      world.get(Jobs).all.find(({ client }) => client === job.client) === job,
    acceptedMatch: (job: Job, _, { world }) =>
      matchOf(
        world
          .get(Jobs)
          .repliesTo(job)
          .find(one => one.isAccepted),
      ),
    jobShares: (job: Job, _, { world }) =>
      world
        .get(Jobs)
        .sharesOf(job)
        .map(({ worker }) => worker),
  },
  JobMatch: {
    comment: ({ message }: JobRequest) => message,
    repliedAt: ({ createdAt }: JobRequest) => written(createdAt),
    distance: distanceOf,
    amount: ({ amount }: JobRequest) => amount?.toFixed(2),
  },
};

/**
 * Looked up by the two people and not by the job, so two jobs of one client lead to the same
 * conversation.
 */
function conversationAbout({ client }: Job, caller: Caller) {
  return caller.world.get(Conversations).between(signedIn(caller), client);
}

/**
 * Returns a copy with isRequested added, so a change to the result does not reach the stored
 * agreement.
 */
function agreementOn({ id }: Job, caller: Caller) {
  const agreement = caller.world
    .get(Agreements)
    .of(signedIn(caller))
    .find(({ jobId }) => jobId === id);
  return agreement && { ...agreement, isRequested: agreement.status === 'requested' };
}
