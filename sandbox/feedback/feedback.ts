import { type User, Users } from '../accounts/users.ts';
import { Agreements } from '../agreements/records.ts';
import { type Domain, NotFound, signedIn } from '../domain.ts';

/** What people think of the app. */
export class AppRatings {
  readonly all: { id: string; user: User; response: string; feedback?: string }[] = [];
}

export const domain: Domain = {
  resolvers: {
    Query: {
      // Once a person has something to judge by, and has not judged yet.
      qualifiesForMobileRatingPrompt: (_, __, caller) => {
        const user = signedIn(caller);
        const hasAnswered = caller.world.get(AppRatings).all.some(rating => rating.user === user);
        return { allowRating: !hasAnswered && caller.world.get(Agreements).isActive(user) };
      },
    },
    Mutation: {
      createMobileRatingPrompt: (_, { input }, caller) => {
        const { all } = caller.world.get(AppRatings);
        const rating = { id: String(all.length + 1), user: signedIn(caller), ...input.attributes };
        all.push(rating);
        return { mobileRatingPrompt: rating };
      },
      requestFeedback: (_, { input }, caller) => {
        const [worker, client] = [signedIn(caller), caller.world.get(Users).byId(input.clientId)];
        if (!client?.client || !worker.worker) throw new NotFound('client');
        caller.world.outbox.push({ kind: 'mail', to: client.email, text: `${worker.firstName} asks for a review.` });
        return { status: 'sent' };
      },
    },
  },
};
