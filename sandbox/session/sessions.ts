import { createHmac } from 'node:crypto';
import { type User, Users } from '../accounts/users.ts';
import type { World } from '../world.ts';

const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url');

const sign = (content: string) => `${content}.${createHmac('sha256', 'sandbox').update(content).digest('base64url')}`;
const toToken = (claims: object) => sign(`${encode({ alg: 'HS256', typ: 'JWT' })}.${encode(claims)}`);

/** Tokens say themselves whose they are, so that people stay signed in while the sandbox starts anew. */
export class Sessions {
  private readonly world: World;

  constructor(world: World) {
    this.world = world;
  }

  /** A signed token as the app stores it. */
  open(user: User): string {
    const exp = Math.floor(this.world.now().getTime() / 1000) + this.world.tokenLifeSeconds;
    return toToken({
      exp,
      custom: {
        authentication_token: toToken({ exp, custom: { id: user.id } }),
        access_token: user.uuid,
        account_type: user.accountType,
        user_uid: user.uid,
        user_uuid: user.uuid,
        id: user.id,
        email: user.email,
        name: `${user.firstName} ${user.lastName}`,
        avatar: user.avatar,
        suburb: user.suburb,
        post_code_geo_id: user.postCodeGeoId,
        approved: user.approved,
        first_mobile_login: !user.lastMobileLoginAt,
      },
    });
  }

  renew(access: string | null): string | undefined {
    const user = this.world.get(Users).all.find(({ uuid }) => uuid === access);
    return user && this.open(user);
  }

  /**
   * Who asks: with the claim of a sign-in, or with a renewal's whole token. An e-mail address in the token's place acts as
   * that person, without a sign-in.
   */
  userOf(authorization = ''): User | undefined {
    const users = this.world.get(Users);
    const token = authorization.replace(/^Bearer /, '');
    if (token.includes('@')) return users.byEmail(token);
    const content = token.slice(0, token.lastIndexOf('.'));
    if (token !== sign(content)) return undefined;
    const { exp, custom } = JSON.parse(Buffer.from(content.split('.')[1]!, 'base64url').toString());
    return exp * 1000 > this.world.now().getTime() ? users.byId(custom.id) : undefined;
  }
}

const attemptsAllowed = 5;

/** Five wrong passwords lock an account. */
export function signIn(world: World, email: string, password: string): User | 'locked' | undefined {
  const user = world.get(Users).byEmail(email);
  if (!user) return undefined;
  if (user.failedSignIns >= attemptsAllowed) return 'locked';
  if (user.password !== password) {
    if (++user.failedSignIns < attemptsAllowed) return undefined;
    sendUnlockMail(world, user);
    return 'locked';
  }
  user.failedSignIns = 0;
  return user;
}

export function sendUnlockMail(world: World, { email, uuid }: User): void {
  world.outbox.push({ kind: 'mail', to: email, text: `Unlock your account: /app/users/unlock/${uuid}` });
}
