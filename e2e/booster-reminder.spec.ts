/*
 * Follows the booster reminder from sign-in to its dismissal: reading more opens the article,
 * hides the reminder and stores that it was dismissed, so that a fresh load of the home page stays
 * free of it.
 */
import { Users } from '../sandbox/accounts/users.ts';
import { expect, home, test } from './test.ts';

test('a worker is reminded until the reminder is closed', async ({ page, sandbox, signIn, expectAccessible }) => {
  const heading = page.getByRole('heading', { name: 'Is your booster up to date?' });
  await signIn('reminded-worker@example.com');
  await expect(heading).toBeVisible();
  await expect(page.getByText('older people')).toBeVisible();
  await expectAccessible();
  await page.getByRole('button', { name: 'Read more' }).click();
  await expect.poll(() => page.evaluate(() => window.phone.opened)).toEqual(['https://www.zelvo.example/booster']);
  await expect(heading).toBeHidden();
  const { world } = sandbox;
  const reminded = () => world.get(Users).named('reminded-worker@example.com').worker;
  await expect.poll(reminded).toMatchObject({ boosterReminderDismissed: true });

  await page.goto('/');
  await expect(page).toHaveURL(home);
  // A count of zero would pass at once on a page still loading, so the reminder gets time to turn
  // up.
  await page.waitForTimeout(1500);
  await expect(heading).toHaveCount(0);
});
