import { globSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { Users } from '../sandbox/accounts/users.ts';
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
  await page.goBack();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});

test("whoever wants a page whose scripts can't be loaded may try again, and gets it", async ({ page }) => {
  const holds = (name: string, selector: RegExp) => selector.test(readFileSync(join('www', name), 'utf8'));
  const scriptsOf = (selector: RegExp) => {
    const names = globSync('*.js', { cwd: 'www' }).filter(name => holds(name, selector));
    expect(names).toHaveLength(1);
    return (url: URL) => names.includes(url.pathname.slice(1));
  };
  const answer = (name: string) => page.getByRole('alertdialog').getByRole('button', { name });
  const maintenancePage = scriptsOf(/["`]app-maintenance-downtime["`]/);
  await page.route(maintenancePage, route => route.abort());
  await page.goto('/maintenance-downtime');
  await expect(answer('Retry')).toBeVisible();
  await page.unroute(maintenancePage);
  await answer('Retry').click();
  await expect(page.getByText('currently undergoing maintenance')).toBeVisible();

  await page.route(maintenancePage, route => route.abort());
  await page.goto('/login');
  await fillIn(page, 'client@example.com');
  await logInButton(page).click();
  await expect(page).toHaveURL(home);
  await open(page, '/maintenance-downtime');
  await answer('Cancel').click();
  await expect(page).toHaveURL(home);
  await page.unroute(maintenancePage);
  await open(page, '/maintenance-downtime');
  await expect(page.getByText('currently undergoing maintenance')).toBeVisible();
});

test('an address that ends before a page leads home', async ({ page, signIn }) => {
  await signIn('worker@example.com');
  await expect(page).toHaveURL(home);
  for (const address of ['/timesheet', '/flex/jobs']) {
    await page.goto(address);
    await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  }
});

test.describe('when the token has run out', () => {
  const renewal = '/api/ionic_authentication/authentication_token';

  test.beforeEach(async ({ page, sandbox, signIn }) => {
    await page.clock.install();
    await signIn('worker@example.com');
    await expect(page).toHaveURL(home);
    await page.waitForLoadState('networkidle'); // or Home's own requests would reach a back end that lives a day later
    sandbox.world.clockOffsetMs = dayMs;
  });

  test('the next request renews it, and the person goes on', async ({ page, sandbox }) => {
    await page.clock.setSystemTime(Date.now() + dayMs);
    await open(page, '/tabs/jobs');
    await expect(page.locator('app-worker-regular-job-list-item').first()).toBeVisible();
    expect(sandbox.world.calls.map(({ name }) => name)).toContain(renewal);
  });

  test('and it is not renewed, the person signs in again', async ({ page, sandbox }) => {
    sandbox.world.failNext(renewal, { status: 401 });
    await page.clock.setSystemTime(Date.now() + dayMs);
    await open(page, '/tabs/jobs');
    await expect(page).toHaveURL(login);
    await expect(page.getByRole('alertdialog')).toHaveCount(0);
  });

  test('whoever opens the app again stays signed in, however slow the renewal is', async ({ page, sandbox }) => {
    await page.clock.setSystemTime(Date.now() + dayMs);
    sandbox.world.delayNext(renewal, 600);
    await page.reload();
    await expect(page.getByRole('tab', { name: 'Clients' })).toBeVisible();
    await expect(page).toHaveURL(home);
  });
});

test('a bad line during the renewal leaves the person with a half-filled form where they are', async ({
  page,
  sandbox,
  signIn,
}) => {
  const { world } = sandbox;
  const worker = world.get(Users).named('new-worker@example.com');
  world.get(Users).update(worker, { contactPhoneVerified: true });
  await page.clock.install();
  await signIn(worker.email);
  await expect(page).toHaveURL(home);
  await open(page, '/onboarding/your-name');
  await page.getByRole('radio', { name: 'Yes' }).click();
  await page.getByRole('textbox', { name: 'First name', exact: true }).fill('Ada');

  await page.clock.setSystemTime(Date.now() + dayMs);
  world.clockOffsetMs = dayMs;
  // Until the person has read of it: what Home still asks must not use the failure up.
  const renewal = '**/ionic_authentication/authentication_token*';
  await page.route(renewal, route => route.fulfill({ status: 502 }));
  const next = page.getByRole('button', { name: 'Next', exact: true });
  await next.click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByRole('textbox', { name: 'First name', exact: true })).toHaveValue('Ada');
  await page.unroute(renewal);
  await next.click();
  await expect(page).toHaveURL(/profile-photo$/);
  expect(worker.firstName).toBe('Ada');
});

test('nothing is done in the name of somebody who signed in in another tab', async ({ page, context, sandbox }) => {
  const users = sandbox.world.get(Users);
  const worker = users.named('new-worker@example.com');
  users.update(worker, { contactPhoneVerified: true });
  await signIn(page, worker.email);
  await expect(page).toHaveURL(home);
  await open(page, '/onboarding/your-name');
  await page.getByRole('radio', { name: 'Yes' }).click();
  await page.getByRole('textbox', { name: 'First name', exact: true }).fill('Ada');

  const otherTab = await context.newPage();
  await signIn(otherTab, 'client@example.com');
  await expect(otherTab).toHaveURL(home);
  // The first tab may notice by itself before anybody presses.
  const clientHome = page.getByRole('tab', { name: 'Manage workers' });
  const next = page.getByRole('button', { name: 'Next', exact: true });
  await expect(async () => {
    if (await next.isVisible()) await next.click({ timeout: 1000 });
    await expect(clientHome).toBeVisible({ timeout: 5000 });
  }).toPass();
  expect(users.all.map(({ firstName }) => firstName)).not.toContain('Ada');
  await otherTab.reload();
  await expect(otherTab.getByRole('tab', { name: 'Manage workers' })).toBeVisible();
});

test.describe("on a phone, which can't call a request back", () => {
  test.use({ phone: 'android' });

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
});
