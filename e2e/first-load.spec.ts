import { expect, home, listening, open, test } from './test.ts';

test('a screen whose first load fails offers to try again', async ({ page, sandbox, signIn }) => {
  const { world } = sandbox;
  await signIn('client@example.com');
  await page.waitForURL(home);
  await listening(sandbox); // the first counts make lists load again
  for (const [path, query, text] of [
    ['/agreement/view/3001', 'agreement', 'Agreed support services'],
    ['/timesheet/view/8003', 'eventDelivery', 'Entry Log'],
    ['/shortlist', 'myShortlist', 'No shortlisted workers yet'],
    ['/tabs/agreements', 'myWorkers', 'Ana Torres'],
  ] as const) {
    await test.step(path, async () => {
      world.failNext(query, new Error('Out of order'));
      await open(page, path);
      await page.getByRole('alertdialog').getByRole('button', { name: 'Ok' }).click();
      await page.getByRole('button', { name: 'Try again' }).click();
      await expect(page.getByText(text).first()).toBeVisible();
      await expect(page.getByRole('button', { name: 'Try again' })).toHaveCount(0);
    });
  }
});
