import { createHmac, randomUUID } from 'node:crypto';
import { type User, Users } from '../accounts/users.ts';
import type { World } from '../world.ts';

const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url');

/** Who holds which token. Requests may carry the claim of a sign-in, or a renewal's whole token. */
export class Sessions {
  private readonly bearers = new Map<string, { user: User; expires: number }>();
  private readonly renewals = new Map<string, User>();
  private readonly world: World;

  constructor(world: World) {
    this.world = world;
  }

  /** A signed token as the app stores it. */
  open(user: User): string {
    const bearer = randomUUID();
    const access = randomUUID();
    this.renewals.set(access, user);
    return this.sign(user, bearer, access);
  }

  renew(access: string | null): string | undefined {
    const user = access ? this.renewals.get(access) : undefined;
    return user && this.sign(user, randomUUID(), access!);
  }

  /** Who asks. An e-mail address in the token's place acts as that person, without a sign-in. */
  userOf(authorization = ''): User | undefined {
    const token = authorization.replace(/^Bearer /, '');
    if (token.includes('@')) return this.world.get(Users).byEmail(token);
    const bearer = this.bearers.get(token);
    return bearer && bearer.expires > this.world.now().getTime() ? bearer.user : undefined;
  }

  private sign(user: User, bearer: string, access: string): string {
    const expires = this.world.now().getTime() + this.world.tokenLifeSeconds * 1000;
    const payload = encode({
      exp: Math.floor(expires / 1000),
      custom: {
        authentication_token: bearer,
        access_token: access,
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
    const content = `${encode({ alg: 'HS256', typ: 'JWT' })}.${payload}`;
    const token = `${content}.${createHmac('sha256', 'sandbox').update(content).digest('base64url')}`;
    this.bearers.set(bearer, { user, expires }).set(token, { user, expires });
    return token;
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
