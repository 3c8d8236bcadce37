import type { User } from '../accounts/users.ts';
import { type Domain, signedIn } from '../domain.ts';

/** The phones that people are signed in on, by push token. */
export class PushDevices {
  readonly all = new Map<string, { user: User; device: Record<string, unknown> }>();
}

export const domain: Domain = {
  routes: {
    'POST /api/ionic_authentication/register_push_tokens': caller => {
      const { token, device } = caller.body;
      caller.world.get(PushDevices).all.set(token, { user: signedIn(caller), device });
      return {};
    },
  },
};
