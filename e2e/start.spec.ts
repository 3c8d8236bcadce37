import { expect, test } from './test.ts';

test('a signed-out visitor lands on the login screen from any guarded address', async ({ page }) => {
  for (const path of ['/', '/search', '/jobs/view/7', '/no/such/page']) {
    await page.goto(path);
    await expect(page).toHaveURL(/\/login$/);
  }
});
