import { expect, test } from './test.ts';

test('a client and a worker land on the home tab', async ({ page, signIn }) => {
  for (const email of ['client@example.com', 'WORKER@Example.com']) {
    await signIn(email);
    await expect(page).toHaveURL(/\/tabs\/home$/);
  }
});
