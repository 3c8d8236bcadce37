import { expect, test } from './test.ts';

test('a question is announced by its heading, and its answer closes it', async ({ page, expectAccessible }) => {
  await page.goto('/developer-handbook');
  await page.getByRole('button', { name: 'Confirmation Popover Modal' }).click();
  const question = page.getByRole('dialog', { name: 'Withdraw Offer?' });
  for (const answer of ['Cancel', 'Withdraw Offer']) {
    await page.getByRole('button', { name: 'Show Sample Confirmation Popover' }).click();
    await expect(question).toBeVisible();
    await expectAccessible();
    await question.getByRole('button', { name: answer }).click();
    await expect(question).toHaveCount(0);
  }
});

test('a second press on a way out of a dialog does not reach the page below', async ({ page }) => {
  await page.goto('/developer-handbook');
  await page.getByRole('button', { name: 'Suburb selector / Auto Complete' }).click();
  await page.getByRole('searchbox', { name: 'Suburb' }).click();
  const way = page.locator('ion-modal').getByRole('button', { name: 'back', exact: true });
  const wayOut = await way.elementHandle();
  const isCovered = wayOut!.evaluate(
    button =>
      new Promise(resolve => {
        const { x, y, width, height } = button.getBoundingClientRect();
        const isOnTop = () => button.contains(document.elementFromPoint(x + width / 2, y + height / 2));
        addEventListener('ionModalWillDismiss', () => resolve(!isOnTop()));
      }),
  );
  await way.click();
  expect(await isCovered).toBe(true);
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await page.getByRole('button', { name: 'back', exact: true }).click();
  await expect(page).toHaveURL(/\/login$/);
});
