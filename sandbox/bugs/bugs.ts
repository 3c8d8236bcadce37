/*
 * Collects reports about the app in memory, together with who sent them, and answers each with its
 * number.
 */
import type { User } from '../accounts/users.ts';
import { asDocument } from '../common/documents.ts';
import { type Domain, signedIn } from '../domain.ts';

/** What people report about the app. */
export class Bugs {
  readonly all: { id: string; user: User; report: object }[] = [];
}

export const domain: Domain = {
  routes: {
    'POST /bugs': caller => {
      const { all } = caller.world.get(Bugs);
      const id = String(all.length + 1);
      // If signedIn throws, the report is not added and its number stays free.
      all.push({ id, user: signedIn(caller), report: caller.body });
      return asDocument({ id, ...caller.body });
    },
  },
};
