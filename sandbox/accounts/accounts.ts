import { type Domain, signedIn } from '../domain.ts';
import { Users } from './users.ts';

export const domain: Domain = {
  resolvers: {
    Query: {
      user: (_, { id }, caller) => (id ? caller.world.get(Users).byId(id) : signedIn(caller)),
    },
  },
};
