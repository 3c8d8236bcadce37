import type { User } from '../accounts/users.ts';
import { Agreements } from '../agreements/records.ts';
import { type Domain, signedIn } from '../domain.ts';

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
    },
  },
};
