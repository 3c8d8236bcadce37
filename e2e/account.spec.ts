import { Users } from '../sandbox/accounts/users.ts';
import { LiveSubscriptions } from '../sandbox/live/cable.ts';
import { expect, test } from './test.ts';

test('a burst of changes to an account loads it again once', async ({ page, sandbox, signIn }) => {
  const loads = () =>
    sandbox.world.calls.filter(({ name, input }) => name === 'user' && !(input as { id?: string }).id);
  await signIn('client@example.com');
  await expect(page).toHaveURL(/\/tabs\/home$/);
  const users = sandbox.world.get(Users);
  const client = users.named('client@example.com');
  const channels = () => [...sandbox.world.get(LiveSubscriptions).all].map(({ channel }) => channel);
  await expect.poll(channels, { timeout: 15_000 }).toContain('AccountChannel');

  const before = loads().length;
  for (const firstName of ['Ria', 'Rita', 'Rosa']) users.update(client, { firstName });
  await expect.poll(() => loads().length, { timeout: 10_000 }).toBe(before + 1);
  await page.waitForTimeout(500);
  expect(loads()).toHaveLength(before + 1);
});
