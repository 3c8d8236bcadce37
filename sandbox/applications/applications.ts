import { type Caller, type Domain, NotFound, signedIn } from '../domain.ts';
import { type JobRequest, Jobs } from '../jobs/records.ts';

/** Who was asked answers, and only once. */
function answer(caller: Caller, uuid: string, state: JobRequest['state']) {
  const user = signedIn(caller);
  const request = caller.world.get(Jobs).requests.find(request => request.uuid === uuid);
  const responder = request?.by === 'worker' ? request.job.client : request?.worker;
  if (!request || responder !== user) throw new NotFound('application');
  if (request.state !== 'pending') return { response: { status: 422 } };
  request.state = state;
  return { response: { status: 200 } };
}

export const domain: Domain = {
  resolvers: {
    Mutation: {
      acceptRequest: (_, { input }, caller) => answer(caller, input.requestUuid, 'accepted'),
      declineRequest: (_, { input }, caller) => answer(caller, input.requestUuid, 'declined'),
    },
  },
};
