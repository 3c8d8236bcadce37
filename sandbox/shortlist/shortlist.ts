import { profileOf } from '../accounts/user-fields.ts';
import { type User, Users } from '../accounts/users.ts';
import { type Caller, type Domain, NotFound, signedIn } from '../domain.ts';
import { mayMeetOthers } from '../workers/search.ts';
import { Shortlists } from './records.ts';

function change(caller: Caller, profileId: string, make: (list: Shortlists, client: User, worker: User) => void) {
  const worker = caller.world.get(Users).all.find(user => user.worker?.id === profileId);
  if (!worker) throw new NotFound('worker');
  make(caller.world.get(Shortlists), mayMeetOthers(caller), worker);
  return { shortlist: { profile: profileOf(worker) } };
}

export const domain: Domain = {
  resolvers: {
    Query: {
      myShortlist: (_, __, caller) =>
        caller.world
          .get(Shortlists)
          .of(signedIn(caller))
          .map(({ worker, ...entry }) => ({ ...entry, profile: profileOf(worker) })),
    },
    Mutation: {
      createShortlist: (_, { input }, caller) =>
        change(caller, input.shortlistProfileId, (list, client, worker) =>
          list.add(client, worker, input.mechanism ?? null),
        ),
      deleteShortlist: (_, { input }, caller) =>
        change(caller, input.shortlistProfileId, (list, client, worker) => list.remove(client, worker)),
    },
  },
};
