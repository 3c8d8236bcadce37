/*
 * Serves jobs of kind 'flex' to both sides: the client posts one, follows its offers and books or
 * cancels, and the worker makes, declines or withdraws an offer. Requests that name a job pass
 * through lastMinuteJob first, and the client's actions then check ownership. The rules for offers
 * and posting are in the imported functions.
 */
import { type Caller, DisplayError, type Domain, NotFound, signedIn } from '../domain.ts';
import { stateOf } from '../jobs/job-fields.ts';
import { type Job, Jobs } from '../jobs/records.ts';
import { suburbs } from '../places/suburbs.ts';
import { Calendar } from '../scheduling/calendar.ts';
import { answerJob, book, tellOffers, tellOutcome } from './offers.ts';
import { postJob } from './posting.ts';

/**
 * The id may come as a number or a string, and stored ids are strings, hence the conversion. A job
 * of another kind is treated just like a missing one.
 */
function lastMinuteJob({ world }: Caller, id: unknown): Job {
  const job = world.get(Jobs).byId(String(id));
  if (job?.kind !== 'flex') throw new NotFound('Last Minute job');
  return job;
}

export const domain: Domain = {
  resolvers: {
    Query: {
      // Suggests a job from a planned session. The duration is in whole hours and at least 1: 20
      // minutes rounds to 0 and is raised to 1, and 2.5 hours becomes 3.
      prefillLastMinuteJobFromSession: (_, { derivedUniqueId }, caller) => {
        const client = signedIn(caller);
        const { series, start, end } = caller.world.get(Calendar).named(client, derivedUniqueId);
        const home = suburbs.find(({ post_code_geo_id }) => post_code_geo_id === client.postCodeGeoId);
        return {
          suburbSelector: home && { idx: home.post_code_geo_id, txt: home.suburb },
          title: `Support session in ${home?.suburb ?? 'your suburb'}`,
          startTime: start.toISO({ suppressMilliseconds: true }),
          duration: Math.max(1, Math.round(end.diff(start, 'hours').hours)),
          jobDescription: series.description,
          gender: 'female',
          services: ['basic_transport', 'basic_meal'],
        };
      },
    },
    Mutation: {
      flexJobCreateUpdate: (_, { input }, caller) => ({ postedJob: postJob(caller, input.attributes) }),
      clientFlexJobs: (_, { input }, caller) => {
        const job = lastMinuteJob(caller, input.id);
        if (job.client !== signedIn(caller)) throw new NotFound('Last Minute job');
        // Stops a second booking or a cancellation after the job has left the open state.
        if (stateOf(job, caller) !== 'open') throw new DisplayError('This job is no longer open.');
        if (input.action === 'cancel') job.outcome = 'cancelled';
        else book(caller, job, input.workerId);
        // Must come after the outcome is set, because the mails are worded from job.outcome and
        // each offer's isAccepted.
        tellOutcome(caller.world, job);
        return {};
      },
      workerFlexJobs: (_, { input }, caller) => {
        answerJob(caller, lastMinuteJob(caller, input.id), input);
        return {};
      },
    },
  },
  channels: {
    JobBidsChannel: {
      subscribed: (caller, { id }) => {
        const job = lastMinuteJob(caller, id);
        if (job.client !== signedIn(caller)) throw new NotFound('Last Minute job');
        tellOffers(caller.world, job);
      },
    },
  },
};
