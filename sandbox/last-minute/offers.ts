/*
 * Carries a Last Minute job from the first offer to the agreement. An offer is a JobRequest made
 * by the worker, kept in the Jobs store with an hourly amount in dollars. answerJob adds or
 * removes offers and then sends the fresh list to the job's followers through tellOffers. When the
 * client chooses, book marks the offer and the job and creates the chat and the agreement, after
 * which tellOutcome can mail those who offered.
 */
import type { User } from '../accounts/users.ts';
import { averageOf, shortName } from '../accounts/user-fields.ts';
import { Agreements } from '../agreements/records.ts';
import { emptyTerms } from '../agreements/terms.ts';
import { Conversations } from '../chat/conversations.ts';
import { written } from '../common/times.ts';
import { type Caller, DisplayError, Refusal, signedIn } from '../domain.ts';
import { allowsReply, distanceOf, offersAtMost, stateOf } from '../jobs/job-fields.ts';
import { type Job, Jobs } from '../jobs/records.ts';
import type { World } from '../world.ts';

/** Whoever follows a job's offers gets the whole list, at once and after each change. */
export function tellOffers(world: World, job: Job): void {
  const data = world
    .get(Jobs)
    .repliesTo(job)
    .map(offer => ({
      user_id: Number(offer.worker.id),
      avatar: offer.worker.avatar,
      name: shortName(offer.worker),
      combined_feedback: averageOf(offer.worker.worker!.ratings),
      distance: distanceOf(offer),
      amount: offer.amount!.toFixed(2),
      comment: offer.message,
      posted_job_id: Number(job.id),
    }));
  world.push({ channel: 'JobBidsChannel', parameters: { id: job.id }, data });
}

/** Everybody who made an offer learns what came of it. */
export function tellOutcome(world: World, job: Job): void {
  // Whoever still has an offer in the store gets a mail; a withdrawn offer is gone and its worker
  // hears nothing. After a booking the chosen worker reads 'is yours' and the others 'is filled',
  // while a cancelled job gives 'was cancelled'.
  for (const { worker, isAccepted } of world.get(Jobs).repliesTo(job)) {
    const outcome = isAccepted ? 'is yours' : job.outcome === 'cancelled' ? 'was cancelled' : 'is filled';
    world.outbox.push({ kind: 'mail', to: worker.email, text: `The job "${job.title}" ${outcome}.` });
  }
}

interface Answer {
  action: 'offer' | 'decline' | 'withdraw';
  flexMatchAttributes?: { comment: string; rateOffer: number };
}

/**
 * Compared with rateOffer, which is in cents too: 3600 is 36.00 dollars an hour, and exactly 3600
 * is accepted.
 */
const lowestRateCents = 3600;
const unavailable = () => new Refusal('This job is closed', { code: 'TARGET_SUSPENDED' });

export function answerJob(caller: Caller, job: Job, { action, flexMatchAttributes }: Answer): void {
  const worker = signedIn(caller);
  const jobs = caller.world.get(Jobs);
  if (worker.hasActiveSoftBan) throw new Refusal('Your account is restricted', { code: 'ACTOR_SUSPENDED' });
  // Applies to all three actions, so once the job is no longer open an offer can't be withdrawn
  // either.
  if (stateOf(job, caller) !== 'open') throw unavailable();
  const own = jobs.repliesTo(job).find(offer => offer.worker === worker);
  if (action === 'withdraw') {
    if (!own) throw new DisplayError('There is no offer to withdraw.');
    // Removes the offer itself instead of marking it, which frees a place under offersAtMost and
    // lets own be empty the next time this worker answers.
    jobs.requests.splice(jobs.requests.indexOf(own), 1);
  } else if (action === 'decline') {
    if (own) throw new DisplayError('Please withdraw your offer first.');
    // The key is the worker's id, a space and the job's id, the same form that the saved jobs use.
    jobs.refusedBy.add(`${worker.id} ${job.id}`);
  } else {
    // A worker has at most one offer per job, so changing the rate means withdrawing first.
    if (own || !allowsReply(job, caller) || jobs.repliesTo(job).length >= offersAtMost) throw unavailable();
    const { comment, rateOffer } = flexMatchAttributes!;
    if (rateOffer < lowestRateCents) {
      const validation = { Rate: ['The rate is below the current minimum.'] };
      throw new Refusal('The rate is too low', { code: 'VALIDATION_ERROR', validation });
    }
    // Cents become dollars here: a rateOffer of 4250 is stored as 42.5 and shown by tellOffers as
    // '42.50'.
    jobs.request({ job, worker, by: 'worker', message: comment, amount: rateOffer / 100 });
    const text = `${shortName(worker)} has made an offer for "${job.title}".`;
    caller.world.outbox.push({ kind: 'mail', to: job.client.email, text });
  }
  tellOffers(caller.world, job);
}

/** The two have an agreement from now on, and a chat. */
export function book(caller: Caller, job: Job, workerId?: string): void {
  const { world } = caller;
  // The offer is looked up again at booking time, since the worker may have withdrawn it after the
  // client saw the list. A missing workerId matches no offer and ends in the same error. Nothing
  // has been changed at that point.
  const offer = world
    .get(Jobs)
    .repliesTo(job)
    .find(({ worker }) => worker.id === workerId);
  if (!offer) throw new DisplayError('This worker has taken the offer back.');
  offer.isAccepted = true;
  job.outcome = 'fulfilled';
  const { worker, amount } = offer;
  const client: User = job.client;
  const conversations = world.get(Conversations);
  // Two people who already have a conversation keep it, so booking doesn't open a second one.
  if (!conversations.between(worker, client)) conversations.open(worker, client);
  const agreements = world.get(Agreements);
  // The agreement starts as accepted, with no further step by the worker. The rate goes back from
  // dollars to cents, 42.5 to 4250, and is rounded because a decimal fraction times 100 may miss
  // the whole number slightly.
  const agreement = agreements.add({
    ...emptyTerms(),
    worker,
    client,
    jobId: job.id,
    status: 'accepted',
    agreedService: job.jobDescription,
    jobFrequency: 'once_off',
    expectedStartDate: job.startTime && written(job.startTime),
    expectedEndDate: job.endTime && written(job.endTime),
    agreementRates: [
      {
        id: `${job.id}1`,
        rateName: 'Last Minute job',
        rateDescription: null,
        flatRate: false,
        rateCents: Math.round(amount! * 100),
        rateSchedule: {},
        categoryIds: [],
      },
    ],
  });
  agreements.tell(agreement, worker);
}
