import { DisplayError, type Domain, NotFound, signedIn } from '../domain.ts';
import { stateOf } from '../jobs/job-fields.ts';
import { Jobs } from '../jobs/records.ts';

export const domain: Domain = {
  resolvers: {
    Mutation: {
      clientFlexJobs: (_, { input }, caller) => {
        const jobs = caller.world.get(Jobs);
        const job = jobs.byId(input.id);
        if (job?.kind !== 'flex' || job.client !== signedIn(caller)) throw new NotFound('Last Minute job');
        if (stateOf(job, caller) !== 'open') throw new DisplayError('This job is no longer open.');
        if (input.action === 'cancel') job.outcome = 'cancelled';
        else {
          const offer = jobs.repliesTo(job).find(({ worker }) => worker.id === input.workerId);
          if (!offer) throw new DisplayError('This worker has taken the offer back.');
          offer.isAccepted = true;
          job.outcome = 'fulfilled';
        }
        return { clientMutationId: input.clientMutationId ?? null };
      },
    },
  },
};
