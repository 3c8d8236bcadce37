/*
 * Marks one of two training tasks as done for the signed-in worker and returns the completion
 * times of both. Non-workers and other task names are refused before anything is stored.
 */
import { Trainings } from '../dashboard/trainings.ts';
import { type Domain, Refusal, signedIn } from '../domain.ts';

export const domain: Domain = {
  resolvers: {
    Mutation: {
      updateEducateTrainingTaskCompleted: (_, { input: { taskName } }, caller) => {
        const user = signedIn(caller);
        if (!user.worker || !['sirs', 'wcc'].includes(taskName)) throw new Refusal('There is no such training');
        const { sirs, wcc } = caller.world.get(Trainings).complete(user, taskName);
        return { sirsCompletedAt: sirs, wccCompletedAt: wcc };
      },
    },
  },
};
