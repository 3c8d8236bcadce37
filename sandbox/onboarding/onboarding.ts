/*
 * Serves the onboarding of workers. The resolvers work out from the user's record how far the
 * setup has come, while the routes and the channel deal with the profile photo. An upload is
 * checked, stored and answered with its address; an 'analyse' message on the channel then has the
 * photo store push its advice to the same user.
 */
import type { User, WorkerRecord } from '../accounts/users.ts';
import { Answer, type Domain, signedIn } from '../domain.ts';
import { ProfilePhotos } from './photos.ts';
import { setupPercentage } from './setup-steps.ts';

type Worker = WorkerRecord & { user: User };

export const domain: Domain = {
  resolvers: {
    WorkerProfile: {
      // A stored false counts as an answer; only null or undefined falls back to the approval.
      setupStarted: ({ setupStarted, user }: Worker) => setupStarted ?? user.approved,
      onboardingStatus: ({ user }: Worker) => ({
        percentage: setupPercentage(user),
        status: { name: user.approved || user.usePreferredNamesForLegal !== undefined ? 'account_details' : null },
      }),
    },
  },
  routes: {
    'POST /users/avatar': caller => {
      const user = signedIn(caller);
      const [file, userId] = [caller.form?.get('avatar'), caller.form?.get('user_id')];
      // A form without a file, or with an id other than the signed-in user's, ends here before
      // anything is stored.
      if (!(file instanceof File) || userId !== user.id) return new Answer(422, { error: 'The photo is missing.' });
      const photos = caller.world.get(ProfilePhotos);
      // A reason means refusal and undefined means the file will do, so the photo is stored only
      // after this check.
      const error = photos.refuse(file);
      return error ? new Answer(422, { error }) : { avatar: photos.store(user, file, caller.headers['host']) };
    },
    'GET /avatars/:key/:name': ({ world, params }) => world.get(ProfilePhotos).file(params['key']!) ?? new Answer(404),
    // Hands what the person has given so far to the sales team's system.
    'PATCH /api/v1/user': caller => ({ user: { id: signedIn(caller).id } }),
  },
  channels: {
    ProfilePhotoChannel: {
      received: (caller, { action }) => {
        if (action === 'analyse') caller.world.get(ProfilePhotos).analyse(signedIn(caller));
      },
    },
  },
};
