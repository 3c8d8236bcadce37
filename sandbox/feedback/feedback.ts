/*
 * Handles two kinds of judgement: ratings of the app, kept in a list of their own, and clients'
 * reviews of workers, put straight on the worker's record. A worker can ask for a review by mail,
 * but the review itself does not depend on such a request. What it does need is an agreement
 * between the two, looked up when the review comes in.
 */
import { type Review, type User, Users } from '../accounts/users.ts';
import { Agreements } from '../agreements/records.ts';
import { written } from '../common/times.ts';
import { type Caller, DisplayError, type Domain, NotFound, signedIn } from '../domain.ts';

/** What people think of the app. */
export class AppRatings {
  readonly all: { id: string; user: User; response: string; feedback?: string }[] = [];
}

/** The safety team of the sandbox reads a review at once: it stands on the worker's profile straight away. */
function review(caller: Caller, input: Omit<Review, 'id'> & { receiverId: string }): Review {
  const { world } = caller;
  const { receiverId, value, description = '', anonymous } = input;
  // The sender is the signed-in caller and is never taken from the input.
  const sender = signedIn(caller);
  const receiver = world.get(Users).byId(receiverId);
  // An unknown id, a receiver who is no worker and a sender who is no client all get the same
  // answer.
  if (!receiver?.worker || !sender.client) throw new NotFound('worker');
  if (value < 1 || value > 5) throw new DisplayError('A rating has 1 to 5 stars');
  // Both limits are allowed lengths. A missing description has become an empty one above, so it is
  // refused here as well.
  if (description.length < 100 || description.length > 5000)
    throw new DisplayError('A review has 100 to 5000 characters');
  const theirs = world.get(Agreements).of(sender);
  // Compares the user objects themselves, not their ids, so agreements have to hold the same
  // objects that `Users` gives out.
  if (!theirs.some(({ worker }) => worker === receiver)) throw new DisplayError('Only their clients review a worker');
  const { ratings } = receiver.worker;
  // Numbers the reviews per worker: with two there already, the next id ends in `-3`. This relies
  // on reviews not being removed.
  const id = `${receiver.id}-${ratings.length + 1}`;
  const rating = { id, receiver, sender, value, description, anonymous, createdAt: written(world.now()) };
  // Puts the newest review first.
  ratings.unshift(rating);
  return rating;
}

export const domain: Domain = {
  resolvers: {
    Query: {
      // Once a person has something to judge by, and has not judged yet.
      qualifiesForMobileRatingPrompt: (_, __, caller) => {
        const user = signedIn(caller);
        const hasAnswered = caller.world.get(AppRatings).all.some(rating => rating.user === user);
        // One answer is enough to end the prompt for good, whatever the rating was.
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
        // Both roles are checked before the mail goes to the outbox, so a refused request sends
        // nothing.
        if (!client?.client || !worker.worker) throw new NotFound('client');
        caller.world.outbox.push({ kind: 'mail', to: client.email, text: `${worker.firstName} asks for a review.` });
        return { status: 'sent' };
      },
      provideFeedback: (_, { input }, caller) => ({ rating: review(caller, input) }),
    },
  },
};
