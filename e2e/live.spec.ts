import type * as ActionCable from '@rails/actioncable';
import { LiveSubscriptions } from '../sandbox/live/cable.ts';
import { expect, open, test } from './test.ts';

declare const window: { ActionCable: typeof ActionCable; heard: unknown[] };

test('live messages reach only those whom they are meant for', async ({ page, request, sandbox }) => {
  const listen = async (email: string, channel: string, parameters = {}) => {
    const answer = await request.get('/app/api/v1/user/cable_token.json', {
      headers: { authorization: `Bearer ${email}` },
    });
    const { token } = (await answer.json()) as { token: string };
    return page.evaluate(
      ([email, token, identifier]) =>
        new Promise<void>(connected => {
          const address = `${location.origin.replace('http', 'ws')}/app/cable?token=${token}`;
          window.ActionCable.createConsumer(address).subscriptions.create(identifier, {
            connected: () => connected(),
            received: (data: unknown) => window.heard.push(`${email}: ${data}`),
          });
        }),
      [email, token, { channel, ...parameters }] as const,
    );
  };
  await page.goto('/_sandbox');
  await page.addScriptTag({ path: 'node_modules/@rails/actioncable/app/assets/javascripts/actioncable.js' });
  await page.evaluate(() => (window.heard = []));
  await listen('worker@example.com', 'JobBidsChannel', { id: 1 });
  await listen('worker@example.com', 'JobBidsChannel', { id: 2 });
  await listen('client@example.com', 'JobBidsChannel', { id: 2 });

  const push = (data: string, more = {}) =>
    request.post('/_sandbox/messages', { data: { channel: 'JobBidsChannel', data, ...more } });
  await push('to one job', { parameters: { id: '1' } });
  await push('to the client', { email: 'client@example.com' });
  await expect
    .poll(() => page.evaluate(() => window.heard))
    .toEqual(['worker@example.com: to one job', 'client@example.com: to the client']);
  expect(sandbox.world.calls.map(({ name }) => name)).toContain('/api/v1/user/cable_token');
});

test('a burst of changes reloads the account once, until the person signs out', async ({ page, sandbox, signIn }) => {
  const listeners = () =>
    [...sandbox.world.get(LiveSubscriptions).all].map(({ user, channel }) => [user.email, channel]);
  const loads = () => sandbox.world.calls.filter(({ name }) => name === 'user').length;
  await signIn('client@example.com');
  await expect.poll(listeners, { timeout: 15_000 }).toContainEqual(['client@example.com', 'AccountChannel']);

  const before = loads();
  for (let change = 0; change < 3; change++) sandbox.world.push({ channel: 'AccountChannel', data: {} });
  await expect.poll(loads).toBe(before + 1);

  await open(page, '/logout');
  await expect.poll(listeners).toEqual([]);
  await expect(page).toHaveURL(/\/login$/);
});
