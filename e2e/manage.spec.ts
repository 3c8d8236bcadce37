import { Users } from '../sandbox/accounts/users.ts';
import { Unread } from '../sandbox/unread/unread.ts';
import { Shortlists } from '../sandbox/workers/shortlists.ts';
import { expect, fillIn, home, logInButton, open, test } from './test.ts';

test('a client hears once of the seven days, and each side finds its agreements', async ({
  page,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  const mara = sandbox.world.get(Users).named('client@example.com');
  const agreements = page.locator('ion-segment-button', { hasText: 'Agreements' });
  const rows = page.locator('app-agreement-list ion-item');
  await signIn('client@example.com');
  await page.getByRole('navigation', { name: 'Manage workers, new' }).click();
  await expect(page.getByRole('heading', { name: 'New: Respond to job applications within 7 days' })).toBeVisible();
  await expectAccessible();
  await page.getByRole('button', { name: 'OK, got it' }).click();
  await expect(page.getByRole('navigation', { name: 'Manage workers', exact: true })).toBeVisible();
  await expectAccessible();

  await agreements.click();
  await expect(page).toHaveURL(/manage-workers\?tab=agreements$/);
  await expect(rows.first()).toContainText('Disability Support');
  await expectAccessible();
  sandbox.world.get(Unread).set(mara, { agreements: 2 });
  await expect(agreements).toContainText('2 new');
  await rows.filter({ hasText: 'Ana Torres' }).click();
  await expect(page).toHaveURL(/\/agreement\/view\/3001$/);
  await page.goBack();
  await expect(rows.first()).toBeVisible();

  await open(page, '/logout');
  await fillIn(page, 'worker@example.com');
  await logInButton(page).click();
  await page.getByRole('navigation', { name: 'Manage clients' }).click();
  await expect(page.getByRole('button', { name: /^Received - Jobs shared with you/ })).toBeVisible();
  sandbox.world.failNext('myClients', new Error('down'));
  await agreements.click();
  await expect(page.getByRole('alertdialog')).toContainText('Unable to retrieve agreement information');
  await page.getByRole('button', { name: 'Ok' }).click();
  await page.locator('ion-segment-button', { hasText: 'Enquiries' }).click();
  await agreements.click();
  await expect(rows.filter({ hasText: 'Mara Kemp' })).toBeVisible();
  await expect(rows.filter({ hasText: 'Tom Becker' })).toHaveCount(0);
});

test('the shortlist follows what the client does on a profile', async ({ page, sandbox, signIn, expectAccessible }) => {
  const [mara, hannah] = ['client', 'hannah.doyle'].map(name => sandbox.world.get(Users).named(`${name}@example.com`));
  sandbox.world.get(Shortlists).add(mara!, hannah!, null);
  await signIn('client@example.com');
  await expect(page).toHaveURL(home);
  sandbox.world.failNext('myShortlist', new Error('down'));
  await open(page, '/shortlist');
  await expect(page.getByRole('alertdialog')).toContainText('Unable to perform action. Please try again later');
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByText('No shortlisted workers yet')).toHaveCount(0);

  await page.reload();
  const card = page.getByRole('button', { name: /Hannah D\./ });
  await expect(card).toBeVisible();
  await expectAccessible();
  await card.click();
  await page.getByRole('button', { name: 'Shortlisted' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByRole('button', { name: 'Add to shortlist' })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('heading', { name: 'No shortlisted workers yet' })).toBeVisible();
  await expectAccessible();
});
