/*
 * Answers the two dashboard queries. Each resolver first insists on a signed-in caller, then
 * builds the dashboard only if that person has the matching worker or client part.
 */
import { type Domain, signedIn } from '../domain.ts';
import { clientDashboard } from './client-dashboard.ts';
import { workerDashboard } from './worker-dashboard.ts';

export const domain: Domain = {
  resolvers: {
    Query: {
      workerDashboard: (_, __, caller) => {
        const user = signedIn(caller);
        return user.worker && workerDashboard(caller.world, user);
      },
      clientDashboard: (_, __, caller) => {
        const user = signedIn(caller);
        return user.client && clientDashboard(caller.world, user);
      },
    },
  },
};
