/*
 * Lets clients read their own contacts and change one of them by id; adding and deleting go
 * through updateClient.
 */
import type { User } from '../accounts/users.ts';
import { type Domain, Refusal, signedIn } from '../domain.ts';
import { Contacts } from './records.ts';

export const domain: Domain = {
  resolvers: {
    ClientProfile: {
      contactsAttributes: ({ user }: { user: User }, _, caller) =>
        signedIn(caller).id === user.id ? (caller.world.get(Contacts).of.get(user.id) ?? []) : null,
    },
    Mutation: {
      contactCreateDeleteUpdate: (_, { input: { id, attributes, action } }, caller) => {
        if (action !== 'update') throw new Refusal('Contacts are added and deleted with the whole list');
        // Changes the stored contact in place. The id comes last so that attributes cannot replace
        // it.
        Object.assign(caller.world.get(Contacts).named(signedIn(caller), id), attributes, { id });
        return {};
      },
    },
  },
};
