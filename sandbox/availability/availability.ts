import { type Domain, signedIn } from '../domain.ts';

/** Who takes Last Minute jobs, by the worker's id. */
export class LastMinuteAvailability {
  readonly workers = new Set<string>();
}

export const domain: Domain = {
  routes: {
    'POST /workers/flex_availabilities/enabled': caller => {
      const { id, approved } = signedIn(caller);
      const { workers } = caller.world.get(LastMinuteAvailability);
      if (caller.query.get('value') === 'true' && approved) workers.add(id);
      else workers.delete(id);
      return { response: workers.has(id) };
    },
  },
};
