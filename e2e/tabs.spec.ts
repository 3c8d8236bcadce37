import { Unread } from '../sandbox/unread/unread.ts';
import { Users } from '../sandbox/accounts/users.ts';
import { expect, open, test } from './test.ts';

test.use({ contextOptions: { reducedMotion: 'no-preference' } });

test('a worker moves between the tabs, and a badge tells what is new', async ({
  page,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  await signIn('worker@example.com');
  await expect(page.locator('ion-tab-button')).toHaveText(['Home', 'Jobs', 'Inbox', 'Clients', 'Support hours']);

  const unread = sandbox.world.get(Unread);
  const worker = sandbox.world.get(Users).byEmail('worker@example.com')!;
  unread.set(worker, { agreements: 2 });
  const clients = page.getByRole('tab', { name: 'Manage clients' });
  const supportHours = page.getByRole('tab', { name: 'Manage support hours' });
  await expect(clients).toHaveAccessibleName(/new/);
  await expectAccessible();
  unread.set(worker, { agreements: 0, timesheets: 1 });
  await expect(supportHours).toHaveAccessibleName(/new/);
  await expect(clients).not.toHaveAccessibleName(/new/);

  for (const [name, path] of [
    ['Manage jobs', 'jobs'],
    ['Manage clients', 'manage-clients'],
    ['Manage support hours', 'timesheets'],
    ['Inbox', 'inbox'],
    ['Home', 'home'],
  ] as const) {
    await page.getByRole('tab', { name }).click();
    await expect(page).toHaveURL(new RegExp(`/tabs/${path}`));
    await expect(page.getByRole('tab', { name })).toHaveAttribute('aria-selected', 'true');
  }

  // By keyboard alone, too, and back to the page that was open in a tab.
  await open(page, '/tabs/jobs/carer');
  for (const [name, path] of [
    ['Inbox', 'inbox'],
    ['Manage jobs', 'jobs/carer'],
  ] as const) {
    await page.getByRole('tab', { name }).focus();
    await page.keyboard.press('Enter', { delay: 300 });
    await expect(page).toHaveURL(new RegExp(`/tabs/${path}$`));
  }
});

test('clients find their workers, and a restricted one no jobs', async ({ page, signIn }) => {
  const tabs = page.locator('ion-tab-button');
  await signIn('client@example.com');
  await expect(tabs).toHaveText(['Home', 'Jobs', 'Inbox', 'Workers', 'Support hours']);
  await expect(page.getByRole('tab', { name: 'Manage workers, new' })).toBeVisible();
  await signIn('restricted@example.com');
  await expect(tabs).toHaveText(['Home', 'Inbox', 'Workers', 'Support hours']);
});
