import { randomUUID } from 'node:crypto';
import { type Domain, signedIn } from '../domain.ts';

/** Who sends a photo has it looked at by an outside service first, with credentials that last an hour. */
export const domain: Domain = {
  routes: {
    'GET /api/v1/aws_credentials': caller => ({
      access_key_id: `sandbox-${signedIn(caller).id}`,
      secret_access_key: randomUUID(),
      session_token: randomUUID(),
      expiration: new Date(caller.world.now().getTime() + 60 * 60 * 1000).toISOString(),
    }),
  },
};
