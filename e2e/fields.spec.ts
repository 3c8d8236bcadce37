import { expect, test } from './test.ts';

test('dates and times are picked, and a picker that closes stays closed', async ({ page }) => {
  await page.clock.install({ time: '2027-01-05T14:52:00+11:00' });
  await page.goto('/developer-handbook');
  await page.getByRole('button', { name: 'Confirmation Popover Modal' }).click();
  await page.getByRole('button', { name: 'Input', exact: true }).click();
  const date = page.locator('zelvo-date input').first();
  const time = page.locator('zelvo-time input');

  await date.click();
  await expect(page.getByRole('button', { name: 'Wednesday 6 January' })).toBeDisabled();
  // A click would first scroll the day into view, and with it the calendar to another month while it still slides in.
  const day = page.getByRole('button', { name: 'Monday 4 January' });
  await day.dispatchEvent('click');
  await expect(page.getByRole('dialog', { name: 'Label' })).toBeVisible();
  await expect(page.getByText('Monday 4 January 2027')).toBeVisible();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(date).toHaveValue('');
  await date.click();
  await day.dispatchEvent('click');
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(date).toHaveValue('04/01/2027');
  await expect(date).toBeFocused();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  // Another dialog, too, only gives the focus back.
  await page.getByRole('button', { name: 'Show Sample Confirmation Popover' }).dispatchEvent('click');
  await page.getByRole('button', { name: 'Withdraw Offer' }).click();
  await expect(date).toBeFocused();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await time.click();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(time).toHaveValue('');
  await page.setViewportSize({ width: 844, height: 390 }); // a phone on its side
  await time.press('Enter');
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(time).toHaveValue('02:45 PM');
});

test('a suburb is found by typing, also after a search that failed', async ({ page, sandbox, expectAccessible }) => {
  await page.goto('/developer-handbook');
  await page.getByRole('button', { name: 'Suburb selector / Auto Complete' }).click();
  const suburb = page.getByRole('searchbox', { name: 'Suburb', exact: true });
  await suburb.click();
  const search = page.getByRole('searchbox', { name: 'Search suburb, postcode' });
  sandbox.world.failNext('/search/suburb_search/hob', { status: 500 });
  await search.fill('hob');
  await expect(page.getByText('Could not fetch locations, please retry later.')).toBeVisible();
  await search.fill('hoba');
  await expectAccessible();
  await page.getByRole('button', { name: 'Hobart TAS 7000' }).click();
  await expect(suburb).toHaveValue('Hobart TAS 7000');
});

test('a document is attached, and deleted after a question; the focus stays at its place', async ({ page, signIn }) => {
  await signIn('client@example.com');
  await page.waitForURL('**/tabs/home');
  await page.goto('/developer-handbook');
  await page.getByRole('button', { name: 'File Upload' }).click();
  const picker = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Upload file' }).click();
  await (await picker).setFiles({ name: 'care plan.pdf', mimeType: 'application/pdf', buffer: Buffer.from('plan') });
  await expect(page.getByText('File uploaded')).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByRole('button', { name: 'care plan.pdf' })).toBeFocused();
  await page.getByRole('button', { name: 'Delete file' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(page.getByText('File deleted')).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByRole('button', { name: 'Upload file' })).toBeFocused();
});

test('a field is known by its label, and says what is wrong with it', async ({ page }) => {
  await page.goto('/developer-handbook');
  await page.getByRole('button', { name: 'Input', exact: true }).click();
  const mobile = page.getByRole('textbox', { name: 'Mobile number' });
  await expect(mobile).toHaveAccessibleDescription('e.g. 0412 345 678 or +61 412 345 678');

  await page.getByRole('radio', { name: 'Error' }).click();
  await expect(mobile).toHaveValue('0912341234');
  await expect(mobile).toHaveAccessibleDescription('e.g. 0412 345 678 or +61 412 345 678 Invalid phone number');
  await expect(page.getByText('Select date.')).toHaveCount(3);

  await page.getByRole('radio', { name: 'Info' }).click();
  await expect(page.getByText('Invalid phone number')).toBeHidden();
  await expect(page.getByText('Message', { exact: true }).first()).toBeVisible();

  await page.getByText('Mobile number', { exact: true }).click();
  await expect(mobile.first()).toBeFocused(); // the kit lays a copy over the field while it scrolls
});
