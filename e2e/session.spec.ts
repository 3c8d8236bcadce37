import { expect, fillIn, home, listening, login, logInButton, open, signIn, test } from './test.ts';

const maintenance = /\/maintenance-downtime$/;
const dayMs = 24 * 60 * 60 * 1000;

test('maintenance at sign-in is told once, and ends with the next return to the app', async ({ page, sandbox }) => {
  sandbox.world.failNext('/api/ionic_authentication/sign_in', { status: 503 });
  await signIn(page, 'client@example.com');
  const alert = page.getByRole('alertdialog');
  await expect(alert).toContainText('currently undergoing maintenance');
  await alert.getByRole('button', { name: 'Ok' }).click();
  await expect(page).toHaveURL(maintenance);
  await expect(page.locator('ion-loading')).toHaveCount(0);

  sandbox.world.isDown = true;
  const probes = page.waitForResponse(/suburb_search/);
  await page.evaluate(() => window.phone.resume());
  await probes;
  await expect(page).toHaveURL(maintenance);
  await expect(alert).toHaveCount(0);
  sandbox.world.isDown = false;
  await page.evaluate(() => window.phone.resume());
  await expect(page).toHaveURL(login);
});

test('maintenance in the middle of use keeps the person signed in', async ({
  page,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  await signIn('client@example.com');
  await listening(sandbox);
  sandbox.world.isDown = true;
  sandbox.world.push({ channel: 'AccountChannel', data: {} });
  const alert = page.getByRole('alertdialog');
  await alert.getByRole('button', { name: 'Ok' }).click();
  await expect(page).toHaveURL(maintenance);
  await expectAccessible();

  sandbox.world.isDown = false;
  await page.evaluate(() => window.phone.resume());
  await expect(page).toHaveURL(home);
});

test.describe('when the token has run out', () => {
  const renewal = '/api/ionic_authentication/authentication_token';

  test.beforeEach(async ({ page, sandbox, signIn }) => {
    await page.clock.install();
    await signIn('worker@example.com');
    await expect(page).toHaveURL(home);
    sandbox.world.clockOffsetMs = dayMs;
  });

  test('the next request renews it, and the person goes on', async ({ page, sandbox }) => {
    await page.clock.setSystemTime(Date.now() + dayMs);
    await expect.poll(() => sandbox.world.calls.map(({ name }) => name), { timeout: 20_000 }).toContain(renewal);
    await open(page, '/search');
    await expect(page).toHaveTitle('Worker Search');
  });

  test('and it is not renewed, the person signs in again', async ({ page, sandbox }) => {
    sandbox.world.failNext(renewal, { status: 401 });
    await page.clock.setSystemTime(Date.now() + dayMs);
    await expect(page).toHaveURL(login, { timeout: 20_000 });
    await expect(page.getByRole('alertdialog')).toHaveCount(0);
  });
});

test('answers for one person never reach the next on the same phone', async ({ page, sandbox }) => {
  await signIn(page, 'new-client@example.com');
  await expect(page).toHaveURL(/\/mandatory-phone-verification/);
  await listening(sandbox);

  sandbox.world.delayNext('user', 4000);
  const late = page.waitForResponse(async response => (await response.text()).includes('new-client@example.com'));
  const before = sandbox.world.calls.length;
  sandbox.world.push({ channel: 'AccountChannel', data: {} });
  await expect.poll(() => sandbox.world.calls.slice(before).map(({ name }) => name)).toContain('user');
  await open(page, '/logout');
  await fillIn(page, 'client@example.com');
  await logInButton(page).click();
  await expect(page).toHaveURL(home);
  await late;

  // A record of the first person would lead the second one to the phone check.
  await open(page, '/search');
  await expect(page).toHaveTitle('Worker Search');
});
