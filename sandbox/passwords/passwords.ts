/*
 * Rates passwords for the app and answers requests for a reset link, by mail or by SMS. Both kinds
 * of message are put into the world's outbox, and neither request changes the password itself.
 */
import { Users } from '../accounts/users.ts';
import { Answer, type Domain } from '../domain.ts';

const weak = 'Please choose a stronger password. Try a mix of letters, numbers and symbols';

/** Rates a password by its length and the kinds of characters in it. */
export function rate(password: string) {
  // This comes first, so a short password gets a fixed 10 percent however many kinds of characters
  // it mixes.
  if (password.length < 8) {
    return { msg: 'Your password is too short. Use 8 characters or more', category: 'weak', percentage: 10 };
  }
  const kinds = [/[a-z]/, /[A-Z]/, /\d/, /[^a-zA-Z\d]/].filter(kind => kind.test(password)).length;
  // Each kind gives 20 points and each character one, up to 100: 'Passw0rd' has three kinds and 8
  // characters, which makes 68.
  const percentage = Math.min(100, kinds * 20 + password.length);
  if (kinds < 3) return { msg: weak, category: 'weak', percentage };
  // The percentage does not decide the category: 'Passw0rd!' has all four kinds and reaches 89,
  // but with 9 characters it stays 'moderate'.
  return { category: kinds === 4 && password.length >= 10 ? 'strong' : 'moderate', percentage };
}

export const domain: Domain = {
  routes: {
    'POST /api/v1/user/password_strength_check': ({ body }) => ({
      data: { type: 'password_strength', attributes: rate(String(body.password)) },
    }),
    'POST /users/password': ({ world, body }) => {
      const user = world.get(Users).byEmail(body.user.email);
      if (!user) return new Answer(422, { errors: { email: ['not found'] } });
      world.outbox.push({ kind: 'mail', to: user.email, text: 'Follow this link to reset your password.' });
      return {};
    },
    // By SMS nobody learns whether an address has an account.
    'POST /users/password_reset': ({ world, body }) => {
      const user = world.get(Users).byEmail(body.user.email);
      if (user) world.outbox.push({ kind: 'sms', to: user.contactPhone, text: 'Your password reset link.' });
      return {};
    },
  },
};
