import { expect, test } from './test.ts';

test('a client and a worker land on the home tab', async ({ page, signIn }) => {
  for (const email of ['client@example.com', 'WORKER@Example.com']) {
    await signIn(email);
    await expect(page).toHaveURL(/\/tabs\/home$/);
  }
});

test('the analytics service learns who signed in, and forgets them at sign-out', async ({ page, sandbox, signIn }) => {
  await signIn('worker@example.com');
  const sent = (event: string) => sandbox.world.analytics.find(({ type, event: name }) => event === (name ?? type));
  await expect
    .poll(() => sent('login'))
    .toMatchObject({ properties: { account_type: 'worker', email: 'worker@example.com' } });
  expect(sent('identify')).toMatchObject({ traits: { first_name: 'Ana', user_type: 'support provider' } });

  const known = () => page.evaluate(() => localStorage.getItem('ajs_user_id'));
  expect(await known()).not.toBeNull();
  await page.goto('/logout');
  await expect.poll(known).toBeNull();
});
