/*
 * Gives a signed-in user the token that opens the live connection.
 */
import { type Domain, signedIn } from '../domain.ts';
import { CableTokens } from './cable.ts';

export const domain: Domain = {
  routes: {
    'GET /api/v1/user/cable_token': caller => ({ token: caller.world.get(CableTokens).open(signedIn(caller)) }),
  },
};
