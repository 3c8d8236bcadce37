/*
 * Checks the live connection from both ends: which messages reach which subscriber, and how the
 * app reacts to a burst of messages. The first test opens its own ActionCable consumers inside the
 * sandbox page and collects what arrives in `window.heard`. The second signs in to the app itself
 * and counts its requests in `world.calls`. Both wait until a subscription stands before they
 * change anything.
 */
import type * as ActionCable from '@rails/actioncable';
import { Users } from '../sandbox/accounts/users.ts';
import { LiveSubscriptions } from '../sandbox/live/cable.ts';
import { calling } from './ask.ts';
import { expect, listening, login, open, test } from './test.ts';

declare const window: { ActionCable: typeof ActionCable; heard: unknown[] };

test('live messages reach only those whom they are meant for', async ({ page, request, sandbox }) => {
  const listen = async (email: string, channel: string, parameters = {}) => {
    // The token is asked for per email, so one page can hold subscriptions of two people side by
    // side.
    const { body } = await calling(request, email)('GET', '/api/v1/user/cable_token');
    return page.evaluate(
      ([email, token, identifier]) =>
        new Promise<void>(connected => {
          const address = `${location.origin.replace('http', 'ws')}/app/cable?token=${token}`;
          window.ActionCable.createConsumer(address).subscriptions.create(identifier, {
            // The promise resolves only once the subscription is confirmed; a message pushed
            // earlier would reach nobody.
            connected: () => connected(),
            received: (data: unknown) => window.heard.push(`${email}: ${data}`),
          });
        }),
      [email, body['token'], { channel, ...parameters }] as const,
    );
  };
  await page.goto('/_sandbox');
  await page.addScriptTag({ path: 'node_modules/@rails/actioncable/app/assets/javascripts/actioncable.js' });
  await page.evaluate(() => (window.heard = []));
  await listen('worker@example.com', 'AnyChannel', { id: 1 });
  await listen('worker@example.com', 'AnyChannel', { id: 2 });
  await listen('client@example.com', 'AnyChannel', { id: 2 });

  const push = (data: string, more = {}) =>
    request.post('/_sandbox/messages', { data: { channel: 'AnyChannel', data, ...more } });
  await push('to one job', { parameters: { id: '1' } });
  await push('to the client', { email: 'client@example.com' });
  // The whole array is compared, so a message at the wrong subscription, such as the one with id
  // 2, fails the test.
  await expect
    .poll(() => page.evaluate(() => window.heard))
    .toEqual(['worker@example.com: to one job', 'client@example.com: to the client']);
  expect(sandbox.world.calls.map(({ name }) => name)).toContain('/api/v1/user/cable_token');
});

test('a burst of changes to an account loads it again once, until the person signs out', async ({
  page,
  sandbox,
  signIn,
}) => {
  const { world } = sandbox;
  const loads = () => world.calls.filter(({ name, input }) => name === 'user' && !(input as { id?: string }).id).length;
  await signIn('client@example.com');
  await listening(sandbox);

  const before = loads();
  const users = world.get(Users);
  for (const firstName of ['Ria', 'Rita', 'Rosa']) users.update(users.named('client@example.com'), { firstName });
  await expect.poll(loads).toBe(before + 1);
  // The poll ends as soon as the count is right; a second load would show only afterwards.
  await page.waitForTimeout(500);
  expect(loads()).toBe(before + 1);

  await open(page, '/logout');
  await expect.poll(() => [...world.get(LiveSubscriptions).all]).toEqual([]);
  await expect(page).toHaveURL(login);
});
