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
