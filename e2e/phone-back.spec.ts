import { expect, home, pressPhoneBack, test } from './test.ts';

test.use({ contextOptions: { reducedMotion: 'no-preference' } });

test('the phone’s back button does what the visible one does', async ({ page, signIn }) => {
  await signIn('worker@example.com');
  await expect(page).toHaveURL(home);

  // A page without another below it.
  await page.goto('/accounts/billingpayment');
  await expect(page.getByRole('heading', { name: 'Billing and Payment' }).first()).toBeVisible();
  await pressPhoneBack(page);
  await expect(page).toHaveURL(/\/accounts$/);

  // The wheel for a time, then the dialog under it.
  await page.goto('/availability');
  await page.getByRole('button', { name: /^update availability/ }).click();
  const dialog = page.getByRole('heading', { name: 'Days and times', exact: true });
  await expect(dialog).toBeVisible();
  await page.locator('zelvo-time').first().getByRole('textbox').click();
  await expect(page.locator('ion-datetime')).toBeVisible();
  await pressPhoneBack(page);
  await expect(page.locator('ion-datetime')).toHaveCount(0);
  await expect(dialog).toBeVisible();
  await pressPhoneBack(page);
  await expect(dialog).toHaveCount(0);
});

test('by keyboard a date field lets people pass, opens on Enter and closes on Escape', async ({ page, signIn }) => {
  await signIn('worker@example.com');
  await expect(page).toHaveURL(home);
  await page.goto('/availability');
  await page.getByRole('button', { name: /^update availability/ }).click();
  const wheels = page.locator('ion-datetime');
  const times = page.locator('zelvo-time').getByRole('textbox');
  await times.first().focus();
  await page.keyboard.press('Tab');
  await expect(times.nth(1)).toBeFocused();
  await expect(wheels).toHaveCount(0);
  await page.keyboard.press('Enter');
  await expect(wheels).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(wheels).toHaveCount(0);
  await expect(times.nth(1)).toBeFocused();
  await expect(page.getByRole('heading', { name: 'Days and times', exact: true })).toBeVisible();
});
