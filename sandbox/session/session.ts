import { Users } from '../accounts/users.ts';
import { Answer, type Domain, Refusal, signedIn } from '../domain.ts';
import { sendUnlockMail, Sessions, signIn } from './sessions.ts';

const refused = (message: string, code?: string) =>
  new Answer(401, { code, errors: [{ title: 'base', detail: [message] }] });

export const domain: Domain = {
  resolvers: {
    Mutation: {
      resendUnlockInstructions: (_, { input }, { world }) => {
        const user = world.get(Users).byEmail(input.email);
        if (user) sendUnlockMail(world, user);
        return { response: 'You will receive an email with instructions about how to unlock your account.' };
      },
    },
  },
  routes: {
    'POST /api/ionic_authentication/sign_in': ({ world, body }) => {
      const user = signIn(world, body.email, body.password);
      if (user === 'locked') return refused('Your account is locked.', 'ACCOUNT_LOCKED');
      if (!user) return refused('Invalid email or password.');
      const token = world.get(Sessions).open(user);
      user.lastMobileLoginAt = world.now().toISOString();
      return { token };
    },
    'GET /api/ionic_authentication/authentication_token': ({ world, query }) => {
      const token = world.get(Sessions).renew(query.get('access_token'));
      return token ? { token } : refused('The session has ended.');
    },
    'GET /users/unlock/:uuid': ({ world, params }) => {
      const user = world.get(Users).all.find(({ uuid }) => uuid === params['uuid']);
      if (user) user.failedSignIns = 0;
      return user ? 'Your account has been unlocked.' : new Answer(404, 'This link is not valid.');
    },
    'GET /login_as/:permalink': caller => {
      const { world, params } = caller;
      const staff = signedIn(caller);
      const other = world.get(Users).all.find(({ permalink }) => permalink === params['permalink']);
      if (staff.accountType !== 'Admin' || !other) throw new Refusal('Invalid permalink', { code: 'NOT_FOUND' });
      const sessions = world.get(Sessions);
      return { token: sessions.open(other), primary_user_token: sessions.open(staff) };
    },
  },
};
