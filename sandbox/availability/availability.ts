import { Users } from '../accounts/users.ts';
import { type Domain, signedIn } from '../domain.ts';

export const domain: Domain = {
  routes: {
    'POST /workers/flex_availabilities/enabled': caller => {
      const user = signedIn(caller);
      const isAvailable = caller.query.get('value') === 'true' && user.approved && !!user.worker;
      caller.world.get(Users).update(user, { flexEnabledAt: isAvailable ? caller.world.now().toISOString() : null });
      return { response: isAvailable };
    },
  },
};
