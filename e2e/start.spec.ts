import { expect, home, login, open, test } from './test.ts';

test('a signed-out visitor lands on the login screen from any guarded address', async ({ page }) => {
  for (const path of ['/', '/search', '/jobs/view/7', '/no/such/page']) {
    await page.goto(path);
    await expect(page).toHaveURL(login);
  }
});

test('who waits for a slow start reads that the app is loading', async ({ page }) => {
  let go = () => {};
  const isTime = new Promise<void>(resolve => (go = resolve));
  await page.route('**/main-*.js', async route => {
    await isTime;
    await route.continue();
  });
  await page.goto('/login', { waitUntil: 'commit' });
  const words = page.getByText('Loading...');
  await expect(words).toHaveCSS('opacity', '1');
  go();
  await expect(page.getByLabel('Email')).toBeVisible();
  await expect(words).toHaveCount(0);
});

test('short addresses lead to their tabs, and a job keeps its own page', async ({ page, signIn }) => {
  await signIn('worker@example.com');
  await expect(page).toHaveURL(home);
  for (const [path, end, title] of [
    ['/conversations', '/tabs/inbox', 'Inbox'],
    ['/agreements', '/tabs/agreements', 'Agreements'],
    ['/timesheets', '/tabs/timesheets', 'Support hours'],
    ['/jobs', '/tabs/jobs/carer', 'Carer Jobs'],
    ['/jobs/carer', '/tabs/jobs/carer', 'Carer Jobs'],
    ['/jobs/view/7', '/jobs/view/7/carer', 'Carer Job Details'],
    ['/jobs/saved-jobs', '/jobs/saved-jobs', 'Zelvo'],
    ['/no/such/page', '/tabs/home', 'Home'],
  ]) {
    await page.goto(path!);
    await expect(page).toHaveTitle(title!);
    expect(new URL(page.url()).pathname).toBe(end);
  }
});

test('a back end that is down at the start shows the maintenance page, and the way back', async ({
  page,
  sandbox,
  signIn,
}) => {
  await signIn('client@example.com');
  await expect(page).toHaveURL(home);
  sandbox.world.isDown = true;
  await page.goto('/');
  await expect(page).toHaveURL(/\/maintenance-downtime$/);
  await page.waitForLoadState('networkidle');
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  sandbox.world.isDown = false;
  await page.goto('/');
  await expect(page).toHaveURL(home);
});

test('a device whose store never answers shows the maintenance page in the end', async ({ page }) => {
  await page.clock.install();
  await page.addInitScript(() => {
    IDBFactory.prototype.open = () => new EventTarget() as IDBOpenDBRequest;
  });
  await page.goto('/');
  await page.waitForLoadState('networkidle');
  await page.clock.runFor(31_000);
  await expect(page).toHaveURL(/\/maintenance-downtime$/);
});

test('the app remembers from which page a person came', async ({ page }) => {
  await page.goto('/');
  await expect(page).toHaveURL(login);
  const previousUrl = () => page.evaluate(() => localStorage.getItem('previousUrl'));
  expect(await previousUrl()).toBeNull();
  await open(page, '/register');
  await expect.poll(previousUrl).toBe('"/login"');
});

test('nothing of a session lives on after it', async ({ page, signIn }) => {
  await signIn('client@example.com');
  await expect(page).toHaveURL(home);
  await expect(page.locator('app-tabs')).toHaveCount(1);
  await open(page, '/logout');
  await expect(page).toHaveURL(login);
  await expect(page.locator('app-tabs')).toHaveCount(0);
});
