import { type Domain, signedIn } from '../domain.ts';
import { Timesheets } from './records.ts';

export const domain: Domain = {
  routes: {
    'GET /api/v1/event_deliveries/count': caller => {
      const user = signedIn(caller);
      const timesheets = caller.world.get(Timesheets);
      return { approved: timesheets.count(user, 'approved'), pending: timesheets.count(user, 'pending') };
    },
  },
};
