import { activeStatuses, Agreements } from '../agreements/records.ts';
import { updateClient } from '../client-account/save.ts';
import { asDocument } from '../common/documents.ts';
import { type Domain, NotFound, signedIn } from '../domain.ts';
import { mayMeetOthers } from '../workers/search.ts';
import { deleteAccount, deletionStatus, updateAccount, updateWorker } from './account-changes.ts';
import { fullName, profileOf, shortName, userFields } from './user-fields.ts';
import { Users } from './users.ts';

export const domain: Domain = {
  resolvers: {
    ...userFields,
    Query: {
      user: (_, { id }, caller) => (id ? caller.world.get(Users).byId(id) : signedIn(caller)),
      workerProfile: (_, { userId }, caller) => {
        const worker = userId ? caller.world.get(Users).byIdOrPermalink(userId) : signedIn(caller);
        if (worker === signedIn(caller)) return profileOf(worker);
        mayMeetOthers(caller);
        if (!worker?.worker || !worker.approved) throw new NotFound('worker');
        return profileOf(worker);
      },
      userDeletionStatus: (_, __, caller) => deletionStatus(caller),
    },
    Mutation: {
      userAccountUpdate: (_, { input }, caller) => ({ user: updateAccount(caller, input.userAttributes) }),
      clientUpdate: (_, { input }, caller) => ({ user: updateClient(caller, input.userAttributes) }),
      workerUpdate: (_, { input }, caller) => ({ user: updateWorker(caller, input.userAttributes) }),
      userDelete: (_, __, caller) => ({ user: deleteAccount(caller) }),
    },
  },
  routes: {
    'GET /profiles/search_digital/:id': ({ world, params }) => {
      const worker = world.get(Users).byId(params['id']!);
      if (!worker?.worker || !worker.approved) throw new NotFound('worker');
      const agreements = world.get(Agreements).of(worker);
      return asDocument({
        name: fullName(worker),
        avatar: worker.avatar,
        address: `${worker.suburb} ${worker.postcode}`,
        first_approval: '12/03/2024',
        accepted_agreements: agreements
          .filter(({ status }) => activeStatuses.includes(status))
          .map(({ client }) => ({
            consumer: { name: shortName(client), type_of_care: client.client?.typeOfCare, avatar: client.avatar },
            participant_location: client.suburb,
          })),
        verification_badges: [
          { icon: 'police-check', name: 'Police check', date_description: 'Valid until', date: '2028-03-01' },
          {
            icon: 'working-with-children',
            name: 'Working With Children Check',
            date_description: 'Valid until',
            date: '2029-11-05',
          },
          { icon: 'first-aid', name: 'First aid' },
        ],
      });
    },
  },
};
