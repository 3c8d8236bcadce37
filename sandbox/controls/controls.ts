/*
 * Offers routes to steer the sandbox from a page or from tests: the clock, outages, faults, flags,
 * staff approval and pushed messages. Handlers change the shared world directly, so an effect
 * lasts for later requests. Reading or patching the world answers with the snapshot that describe
 * builds; most other changes answer with an empty 200.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { Users } from '../accounts/users.ts';
import { onboardingStatusOf } from '../client-account/onboarding-status.ts';
import { Answer, type Domain, Refusal } from '../domain.ts';
import { LiveSubscriptions } from '../live/cable.ts';
import type { World } from '../world.ts';

/**
 * One shared object for several routes, so no handler may change it.
 */
const done = new Answer(200, {});

/** What people press at /_sandbox, tests can send as JSON. */
export const domain: Domain = {
  routes: {
    'GET /_sandbox': () => readFileSync(join(import.meta.dirname, 'controls.html'), 'utf8'),
    'GET /_sandbox/world': ({ world }) => describe(world),
    'PATCH /_sandbox/world': ({ world, body }) => {
      const { isDown, tokenLifeSeconds, now } = body as { isDown?: boolean; tokenLifeSeconds?: number; now?: string };
      // Tests for undefined rather than truth, so that false and 0 can be set and fields that were
      // not sent stay.
      if (isDown !== undefined) world.isDown = isDown;
      if (tokenLifeSeconds !== undefined) world.tokenLifeSeconds = tokenLifeSeconds;
      // Kept as a distance from real time: asking for 12:00 when it is 10:00 stores 7,200,000 ms.
      if (now !== undefined) world.clockOffsetMs = Date.parse(now) - Date.now();
      return describe(world);
    },
    'POST /_sandbox/reset': ({ reset }) => {
      reset();
      return done;
    },
    'POST /_sandbox/faults': ({ world, body: { name, delayMs, status, body, message, ...extensions } }) => {
      // A delay can go together with a failure of the same name. Of the failures, a status wins
      // over a message, and the remaining fields go along only with a message.
      if (delayMs) world.delayNext(name, delayMs);
      if (status) world.failNext(name, { status, body });
      else if (message) world.failNext(name, new Refusal(message, extensions));
      return done;
    },
    'PUT /_sandbox/flags/:key': ({ world, params, body }) => {
      world.flags.set(params['key']!, body.on);
      return done;
    },
    // As staff do it, once a client's account is complete.
    'POST /_sandbox/verifications': ({ world, body: { email } }) => {
      const client = world.get(Users).byEmail(email);
      // An unknown email and a user who is not a client get the same answer.
      if (!client?.client) return new Answer(404, { message: `No client here is called ${email}` });
      const { percentage } = onboardingStatusOf(client, world);
      // Two of three sections make 67, which is refused with 422.
      if (percentage < 100) return new Answer(422, { message: `This account is ${percentage} % complete` });
      world.get(Users).update(client, { approved: true });
      return done;
    },
    'POST /_sandbox/messages': ({ world, body: { channel, data, email, parameters } }) => {
      // The email is optional, and without it the message has no user. One that matches nobody is
      // an error, so that a typing mistake does not pass as a message without a user.
      const user = email ? world.get(Users).byEmail(email) : undefined;
      if (email && !user) return new Answer(404, { message: `Nobody here is called ${email}` });
      world.push({ channel, data, parameters, userId: user?.id });
      return done;
    },
  },
};

/**
 * Maps and sets become plain objects and arrays here, as JSON would show them empty. Users appear
 * by email in place of the whole record.
 */
const describe = (world: World) => ({
  now: world.now(),
  isDown: world.isDown,
  tokenLifeSeconds: world.tokenLifeSeconds,
  users: Object.fromEntries(
    world.get(Users).all.map(({ email, accountType, id, permalink }) => [email, { accountType, id, permalink }]),
  ),
  flags: Object.fromEntries(world.flags),
  faults: world.faults,
  subscriptions: [...world.get(LiveSubscriptions).all].map(({ user, channel }) => ({ user: user.email, channel })),
  outbox: world.outbox,
  analytics: world.analytics,
  calls: world.calls.map(({ name, input, user }) => ({ name, input, user: user?.email })),
});
