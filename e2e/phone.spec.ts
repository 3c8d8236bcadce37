import { Jobs } from '../sandbox/jobs/records.ts';
import { AppVersions } from '../sandbox/app-versions/app-versions.ts';
import { expect, home, login, open, press, test } from './test.ts';

test.use({ phone: 'android' });

test('a start with a stored session opens the home tab, whatever was open before', async ({ page, signIn }) => {
  await signIn('worker@example.com');
  await expect(page).toHaveURL(home);
  await page.goto('/accounts');
  await expect(page).toHaveURL(home);
  await expect(page).toHaveTitle('Home');
  await expect(page.getByRole('status', { name: 'Please wait while application is loading' })).toBeHidden();
});

test('a start that is to sign the person out does so', async ({ page, signIn }) => {
  await signIn('worker@example.com');
  await expect(page).toHaveURL(home);
  await page.goto('/logout');
  await expect(page.getByLabel('Email')).toBeVisible();
  await page.goto('/');
  await expect(page).toHaveURL(login);
});

test('the app says when the network is gone, until it is back for good', async ({ page, expectAccessible }) => {
  await page.goto('/');
  await expect(page).toHaveURL(login);
  const notice = page.getByRole('alert', { name: 'Connection lost' });
  await page.evaluate(() => window.phone.network(false));
  await expect(notice).toContainText('No internet connection. Check your data or wifi connection.');
  await expectAccessible();
  await page.mouse.click(10, 10);
  await page.evaluate(() => window.phone.network(true));
  await page.waitForTimeout(2000);
  await page.evaluate(() => window.phone.network(false));
  await page.waitForTimeout(2000);
  await expect(notice).toHaveCount(1);
  await page.evaluate(() => window.phone.network(true));
  await expect(notice).toBeHidden();
});

test('who starts without a network goes on as soon as it is back', async ({ page, signIn }) => {
  await signIn('worker@example.com');
  await expect(page).toHaveURL(/\/tabs\/home$/);
  await page.route('/app/**', route => route.abort());
  await page.goto('/');
  await expect(page).toHaveURL(/\/maintenance-downtime$/);
  await page.unroute('/app/**');
  await page.evaluate(() => window.phone.network(true));
  await expect(page).toHaveURL(/\/tabs\/home$/);
});

test('a link to a job opens it for a worker', async ({ page, signIn }) => {
  await signIn('worker@example.com');
  await expect(page).toHaveURL(home);
  await page.evaluate(() => window.phone.link(`https://${location.host}/2/jobs/search/view/7`));
  await expect(page).toHaveURL(/\/jobs\/view\/7/);
});

test('a link to a job is not for a client, who can follow it in the browser', async ({ page, signIn }) => {
  await signIn('client@example.com');
  await expect(page).toHaveURL(home);
  await page.evaluate(() => window.phone.link(`https://${location.host}/jobs/search/view/7`));
  await expect(page.getByText('The link you are trying to open is not available for you.')).toBeVisible();
  await page.getByRole('button', { name: 'Open in browser' }).click();
  await expect
    .poll(() => page.evaluate(() => window.phone.opened))
    .toEqual([expect.stringMatching(/^https:.*\/jobs\/search\/view\/7$/)]);
});

test('a link that starts the app waits for a slow start', async ({ page, sandbox, signIn }) => {
  await signIn('worker@example.com');
  await expect(page).toHaveURL(home);
  sandbox.world.delayNext('user', 3000);
  await page.goto('/');
  await page.waitForFunction(() => window.phone);
  await page.evaluate(() => window.phone.link(`https://${location.host}/jobs/search/view/7`));
  await expect(page).toHaveURL(/\/jobs\/view\/7/);
  await page.waitForTimeout(1000);
  await expect(page).toHaveURL(/\/jobs\/view\/7/);
});

test('a live update shows what is left, survives a failure and starts the app again', async ({ page }) => {
  await page.goto('/');
  await expect(page).toHaveURL(login);
  const offer = () =>
    page.evaluate(() => {
      window.phone.offerUpdate();
      window.phone.resume();
    });
  await offer();
  await expect(page.getByText('Updating Please wait...')).toBeVisible();
  await page.evaluate(() => window.phone.progress(40));
  const notice = page.getByText('Keep app open to download updates. 60% remaining...');
  await expect(notice).toBeVisible();
  await page.evaluate(() => window.phone.failUpdate());
  await expect(notice).toBeHidden();

  await offer();
  await expect(page.getByText('Updating Please wait...')).toBeVisible();
  await page.evaluate(() => window.phone.progress(100));
  await expect(page.getByText('Keep app open to download updates. 0% remaining...')).toBeVisible();
  await page.evaluate(() => window.phone.progress(25));
  await expect(page.getByText('Installing updates. 75% remaining...')).toBeVisible();
  const restart = page.waitForEvent('domcontentloaded');
  await page.evaluate(() => window.phone.progress(100));
  await restart;
  await expect(page).toHaveURL(login);
});

test('a live update waits while a letter stands open, also one that was taken up again', async ({
  page,
  sandbox,
  signIn,
}) => {
  const { id } = sandbox.world.get(Jobs).all.find(({ kind, outcome }) => kind === 'public' && !outcome)!;
  const returnToApp = async () => {
    await page.evaluate(() => window.phone.resume());
    await page.waitForTimeout(500);
  };
  await signIn('worker@example.com');
  await page.waitForURL(home);
  await page.evaluate(() => window.phone.offerUpdate());
  await open(page, `/jobs/view/${id}`);
  await press(page, 'Message to Apply');
  const letter = page.getByRole('textbox', { name: /why you are suited/ });
  await letter.fill('I like to cook.');
  await returnToApp();
  await press(page, 'Cancel');
  await press(page, 'Message to Apply');
  await expect(letter).toHaveValue('I like to cook.');
  await returnToApp();
  await expect(page.getByText('Updating Please wait...')).toBeHidden();
  await press(page, 'Cancel');
  await returnToApp();
  await expect(page.getByText('Updating Please wait...')).toBeVisible();
});

test('a forced update leaves no way around the store', async ({ page, sandbox, expectAccessible }) => {
  Object.assign(sandbox.world.get(AppVersions), { latest: '11.2.0', isForced: true, changes: ['Larger text'] });
  await page.goto('/');
  await expect(page.getByRole('heading', { name: 'Get the latest version of the app' })).toBeVisible();
  await expect(page.getByText('Larger text')).toBeVisible();
  await expect(page.getByRole('button', { name: 'back', exact: true })).toHaveCount(0);
  await expectAccessible();
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Update app' }).click();
  await expect.poll(() => page.evaluate(() => window.phone.opened)).toEqual(['https://apps.example/zelvo-android']);
  await expect(page.getByRole('button', { name: 'Update app' })).toBeVisible();
});

test('the owner of an old phone is told so at the start, and goes on', async ({ page, expectAccessible }) => {
  await page.addInitScript(() => localStorage.setItem('pretend-sdk', '23'));
  await page.goto('/');
  const notice = page.locator('ion-modal');
  await expect(notice).toContainText('older than Android 7');
  await expectAccessible();
  await notice.getByRole('button', { name: 'back', exact: true }).click();
  await expect(notice).toHaveCount(0);
  await expect(page.getByLabel('Email')).toBeVisible();
});
