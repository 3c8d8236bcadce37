import { asDocument } from '../common/documents.ts';
import { pageOf } from '../common/paging.ts';
import { inSydney } from '../common/times.ts';
import { type Domain, signedIn } from '../domain.ts';
import { type Timesheet, Timesheets } from './records.ts';

export const domain: Domain = {
  resolvers: {
    Query: {
      eventDeliveries: (_, page, caller) => pageOf(caller.world.get(Timesheets).of(signedIn(caller)), page),
    },
    EventDelivery: {
      state: ({ status }: Timesheet) => (status === 'pending' ? 'delivered' : 'invoice_pending'),
      deliveredHoursAndMinutes: ({ minutes }: Timesheet) => `${Math.floor(minutes / 60)} hours ${minutes % 60} minutes`,
      deliveryDate: ({ delivered }: Timesheet) => inSydney(delivered).toFormat('dd MMM yyyy'),
    },
  },
  routes: {
    'GET /api/v1/event_deliveries/status': caller => {
      const can_create = caller.world.get(Timesheets).hasBankAccount(signedIn(caller));
      return asDocument({ status: { can_create } });
    },
    'GET /api/v1/event_deliveries/count': caller => {
      const user = signedIn(caller);
      const timesheets = caller.world.get(Timesheets);
      return { approved: timesheets.count(user, 'approved'), pending: timesheets.count(user, 'pending') };
    },
  },
};
