import { expect, home, test } from './test.ts';

test('a restricted client reads why, keeps the home tab and finds the worker search closed', async ({
  page,
  signIn,
  expectAccessible,
}) => {
  await signIn('restricted@example.com');
  const notice = page.locator('ion-modal');
  await expect(notice.getByText('Account restriction notice')).toBeVisible();
  await expectAccessible();
  await notice.getByRole('button', { name: "Zelvo's terms of use" }).click();
  await notice.getByRole('button', { name: 'trustandsafety@' }).click();
  expect(await page.evaluate(() => window.phone.opened)).toEqual([
    expect.stringMatching(/\/terms-of-use\/#anti-avoidance$/),
    expect.stringMatching(/^mailto:trustandsafety@/),
  ]);
  await notice.getByRole('button', { name: 'Close' }).click();
  await expect(notice).toHaveCount(0);

  await page.goto('/search/triage');
  await expect(page).toHaveURL(home);
});
