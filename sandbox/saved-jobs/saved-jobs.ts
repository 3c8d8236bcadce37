/*
 * Lets a signed-in worker put a job on their shortlist or take it off, with both mutations sharing
 * one function.
 */
import { type Caller, type Domain, NotFound, signedIn } from '../domain.ts';
import { Jobs } from '../jobs/records.ts';

function change(caller: Caller, jobId: string, isSaved: boolean) {
  const worker = signedIn(caller);
  const jobs = caller.world.get(Jobs);
  const job = jobs.byId(jobId);
  // A private job for which `between` finds nothing fails exactly like an unknown id, so the error
  // doesn't reveal that it exists.
  if (!worker.worker || !job || (job.kind === 'private' && !jobs.between(job, worker))) throw new NotFound('job');
  const key = `${worker.id} ${jobId}`;
  if (isSaved) jobs.saved.add(key);
  else jobs.saved.delete(key);
  return { shortlist: { id: `saved-${jobId}`, shortlistResource: job } };
}

export const domain: Domain = {
  resolvers: {
    Mutation: {
      addSavedJob: (_, { input }, caller) => change(caller, input.postedJobId, true),
      removeSavedJob: (_, { input }, caller) => change(caller, input.postedJobId, false),
    },
  },
};
