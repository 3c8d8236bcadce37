import { expect, test } from './test.ts';

test('every section of the catalogue opens signed out, for everybody, and without a complaint', async ({
  page,
  expectAccessible,
}, testInfo) => {
  test.slow();
  const complaints: string[] = [];
  page.on('console', message => void (message.type() === 'error' && complaints.push(message.text())));
  page.on('pageerror', error => complaints.push(error.message));

  await page.goto('/developer-handbook');
  const sections = page.locator('ion-content > button[aria-expanded]');
  await expect(sections.first()).toBeVisible();
  for (const [index, section] of (await sections.all()).entries()) {
    await section.click();
    const body = page.locator('app-section-body').nth(index);
    await expect(body).not.toBeEmpty();
    await body.screenshot({ path: testInfo.outputPath(`${(await section.innerText()).replace(/\W+/g, '-')}.png`) });
  }
  await expectAccessible();
  expect(complaints).toEqual([]);
});

test('a field is known by its label, and says what is wrong with it', async ({ page }) => {
  await page.goto('/developer-handbook');
  await page.getByRole('button', { name: 'Input', exact: true }).click();
  const mobile = page.getByRole('textbox', { name: 'Mobile number' });
  await expect(mobile).toHaveAccessibleDescription('e.g. 0412 345 678 or +61 412 345 678');

  await page.getByRole('radio', { name: 'Error' }).click();
  await expect(mobile).toHaveValue('0912341234');
  await expect(mobile).toHaveAccessibleDescription('e.g. 0412 345 678 or +61 412 345 678 Invalid phone number');
  await expect(page.getByText('Select date.')).toHaveCount(2);

  await page.getByRole('radio', { name: 'Info' }).click();
  await expect(page.getByText('Invalid phone number')).toBeHidden();
  await expect(page.getByText('Message', { exact: true }).first()).toBeVisible();

  await page.getByText('Mobile number', { exact: true }).click();
  await expect(mobile.first()).toBeFocused(); // the kit lays a copy over the field while it scrolls
});
