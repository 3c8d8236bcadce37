import { Users } from '../sandbox/accounts/users.ts';
import { expect, fillIn, home, login, logInButton, open, openLogin, signIn, test } from './test.ts';

test('each account lands where it belongs', async ({ page }) => {
  const alert = page.getByRole('alertdialog');
  for (const [email, path] of [
    ['client@example.com', home],
    ['WORKER@Example.com', home],
    ['restricted@example.com', home],
    ['new-client@example.com', /\/mandatory-phone-verification$/],
  ] as const) {
    await signIn(page, email);
    await expect(page).toHaveURL(path);
  }

  await signIn(page, 'coordinator@example.com');
  await expect(alert).toContainText('This app is currently restricted to care workers and clients');
  await alert.getByRole('button', { name: 'Ok' }).click();
  await expect(page).toHaveURL(login);
  await page.goto('/tabs/home');
  await expect(page).toHaveURL(login);
});

test('missing and wrong input is told, and five wrong passwords lock the account until its owner unlocks it', async ({
  page,
  sandbox,
  expectAccessible,
}) => {
  await page.goto('/login');
  // Screen readers tell only what appears in a region that was there before.
  expect(
    await page
      .locator('form [aria-live]')
      .first()
      .evaluate(region => region.checkVisibility()),
  ).toBe(true);
  await logInButton(page).click();
  await expect(page.getByText("Email can't be blank")).toBeVisible();
  await expect(page.getByLabel('Email')).toBeFocused();
  await expect(page.getByText("Password can't be blank")).toBeVisible();
  await expect(page.getByRole('textbox', { name: 'Email' })).toHaveAttribute('aria-invalid', 'true');
  await page.getByLabel('Email').fill('client@example');
  await expect(page.getByText('Please provide a valid email address')).toBeVisible();
  await page.getByLabel('Email').fill('client@example.com');
  await page.getByLabel('Password', { exact: true }).pressSequentially('  ');
  await logInButton(page).click();
  await expect(page.getByText("Password can't be blank")).toBeVisible();
  await expect(page.getByLabel('Password', { exact: true })).toBeFocused();
  await expectAccessible();
  expect(sandbox.world.calls.filter(({ name }) => name.includes('sign_in'))).toEqual([]);

  const alert = page.getByRole('alertdialog');
  for (let attempt = 1; attempt < 5; attempt++) {
    await signIn(page, 'Client@example.com', 'wrong');
    await expect(alert).toContainText('Please check your email and password and try again');
  }
  await signIn(page, 'Client@example.com', 'wrong');
  await expect(alert).toContainText('Your account is locked due to failed login attempts.');
  sandbox.world.outbox.length = 0;
  await alert.getByRole('button', { name: 'Resend Email' }).click();
  await expect(page.getByText('You will receive an email with instructions')).toBeVisible();

  const [mail] = sandbox.world.outbox;
  expect(mail).toMatchObject({ kind: 'mail', to: 'client@example.com' });
  await page.request.get(mail!.text.match(/\/app\S+/)![0]);
  await signIn(page, 'client@example.com');
  await expect(page).toHaveURL(home);
});

test('a look at the password changes nothing, and what the system fills in counts', async ({ page }) => {
  await page.goto('/login');
  const password = page.getByLabel('Password', { exact: true });
  await password.pressSequentially('sand');
  for (let press = 0; press < 2; press++) await page.getByRole('button', { name: 'Show/hide' }).click();
  await password.press('End');
  await password.pressSequentially('box');
  await expect(password).toHaveValue('sandbox');

  await page.getByLabel('Email').evaluate((field: HTMLInputElement) => {
    field.value = 'client@example.com';
    field.dispatchEvent(new Event('change', { bubbles: true }));
  });
  await logInButton(page).click();
  await expect(page).toHaveURL(home);
});

test('who signs in after staff, on the same screen, is served as themselves', async ({ page }) => {
  await signIn(page, 'staff@example.com');
  const dialog = page.getByRole('dialog', { name: 'Login as' });
  await expect(dialog).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(dialog).toBeHidden();
  await fillIn(page, 'new-client@example.com');
  await logInButton(page).click();
  await expect(page).toHaveURL(/mandatory-phone-verification$/);
});

test('staff go on as another person', async ({ page, sandbox, expectAccessible }) => {
  await signIn(page, 'staff@example.com');
  await expect(page.getByRole('dialog', { name: 'Login as' })).toBeVisible();
  await expectAccessible();
  await page.getByLabel('Permalink').fill('nobody');
  await page.getByRole('button', { name: 'Login as' }).click();
  const alert = page.getByRole('alertdialog');
  await expect(alert).toContainText('Invalid permalink');
  await alert.getByRole('button', { name: 'Ok' }).click();

  await page.getByLabel('Permalink').fill('mara-kemp');
  await page.getByRole('button', { name: 'Login as' }).click();
  await expect(page).toHaveURL(home);
  await expect(page.getByRole('tab', { name: 'Workers' })).toBeVisible();
  expect(sandbox.world.calls.findLast(({ name }) => name === 'user')?.user?.email).toBe('client@example.com');
});

test('a forgotten password leads to a reset link by mail or SMS', async ({ page, sandbox, expectAccessible }) => {
  await page.goto('/login');
  await page.getByRole('button', { name: 'Forgot password' }).click();
  await page.getByRole('button', { name: 'Next' }).click();
  await expect(page.locator('ion-modal').getByText("Email can't be blank")).toBeVisible();
  await page.getByLabel('Enter your email address').fill('nobody@example.com');
  await page.getByRole('button', { name: 'Next' }).click();

  await page.getByRole('button', { name: 'Submit' }).click();
  await expect(page.getByText('Select method')).toBeVisible();
  await expectAccessible();
  // The address is still known after a change of mind.
  await page.getByRole('button', { name: 'back', exact: true }).click();
  await page.getByRole('button', { name: 'Forgot password' }).click();
  await page.getByRole('radio', { name: 'Email' }).click();
  await page.getByRole('button', { name: 'Submit' }).click();
  const alert = page.getByRole('alertdialog');
  await expect(alert).toContainText('Email not found');
  await alert.getByRole('button', { name: 'Ok' }).click();

  // Whoever mistyped it can correct it.
  await page.getByRole('button', { name: 'Forgot password' }).click();
  await page.getByLabel('Enter your email address').fill('nobody@example.com');
  await page.getByRole('button', { name: 'Next' }).click();
  await page.getByRole('radio', { name: 'SMS' }).click();
  await page.getByRole('button', { name: 'Submit' }).click();
  await expect(alert).toContainText('if there is a Zelvo account for nobody@example.com');
  await alert.getByRole('button', { name: 'Ok' }).click();
  await expect(logInButton(page)).toBeVisible();
  expect(sandbox.world.outbox).toEqual([]);
});

test('what could not be sent is told, and no wrong password is blamed for it', async ({ page, sandbox }) => {
  const alert = page.getByRole('alertdialog');
  const read = async (text: string) => {
    await expect(alert).toContainText(text);
    await alert.getByRole('button', { name: 'Ok' }).click();
    await expect(alert).toHaveCount(0);
  };
  await page.route('**/sign_in.json', route => route.abort());
  await signIn(page, 'client@example.com');
  await read('No internet connection. Check your data or wifi connection.');
  await page.unroute('**/sign_in.json');
  sandbox.world.failNext('/api/ionic_authentication/sign_in', { status: 500 });
  await logInButton(page).click();
  await read('Unable to perform action. Please try again later');

  sandbox.world.get(Users).named('client@example.com').failedSignIns = 5;
  await logInButton(page).click();
  sandbox.world.failNext('resendUnlockInstructions', new Error('Out of order'));
  await alert.getByRole('button', { name: 'Resend Email' }).click();
  await read('An error occurred.');

  await page.getByRole('button', { name: 'Forgot password' }).click();
  await page.getByLabel('Enter your email address').fill('client@example.com');
  await page.getByRole('button', { name: 'Next' }).click();
  await page.getByRole('radio', { name: 'Email' }).click();
  sandbox.world.failNext('/users/password', { status: 500 });
  await page.getByRole('button', { name: 'Submit' }).click();
  await read('Unable to perform action. Please try again later');
  await page.getByRole('button', { name: 'Submit' }).click();
  await read('An email has been sent to client@example.com');
});

test('the analytics service learns who signed in, and forgets them at sign-out', async ({ page, sandbox }) => {
  await signIn(page, 'worker@example.com');
  const sent = (event: string) => sandbox.world.analytics.find(({ type, event: name }) => event === (name ?? type));
  await expect
    .poll(() => sent('login'))
    .toMatchObject({ properties: { account_type: 'worker', email: 'worker@example.com' } });
  expect(sent('identify')).toMatchObject({ traits: { first_name: 'Ana', user_type: 'support provider' } });

  expect(sent('login')).toHaveProperty('userId');
  const kept = await page.evaluate(() => JSON.stringify([localStorage, sessionStorage, document.cookie]));
  expect(kept).not.toMatch(/ajs|segment|worker@example.com|Ana/i);

  await open(page, '/logout');
  await page.getByRole('button', { name: 'I am looking for support' }).click();
  await expect.poll(() => sent('application_progress')).toBeDefined();
  expect(sent('application_progress')!['userId'] ?? null).toBeNull();
});

test('a worker takes Last Minute jobs after the first sign-in, if the back end agrees', async ({ page, sandbox }) => {
  const stored = () =>
    page.evaluate(async () => {
      const read = <Value>(name: string, store: string, key: string) =>
        new Promise<Value>(done => {
          indexedDB.open(name).onsuccess = ({ target }) => {
            const question = (target as IDBOpenDBRequest).result.transaction(store).objectStore(store).get(key);
            question.onsuccess = () => done(question.result);
          };
        });
      const kept = await read<{ sealed: string; iv: string } | undefined>('zelvo', 'values', 'flex_enabled');
      if (!kept) return undefined;
      const [iv, sealed] = [kept.iv, kept.sealed].map(text => Uint8Array.from(atob(text), sign => sign.charCodeAt(0)));
      const key = await read<CryptoKey>('zelvo-keys', 'keys', 'session');
      const value = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: iv! }, key, sealed!);
      return JSON.parse(new TextDecoder().decode(value));
    });
  const worker = sandbox.world.get(Users).named('worker@example.com');
  for (const isAvailable of [true, false]) {
    worker.lastMobileLoginAt = undefined;
    if (!isAvailable) {
      sandbox.world.failNext('/workers/flex_availabilities/enabled', { status: 200, body: { response: false } });
    }
    await signIn(page, 'worker@example.com');
    await expect.poll(stored).toBe(isAvailable);
  }
});

test('a visitor starts the sign-up from here, on the page that the flag chooses', async ({ page, sandbox }) => {
  sandbox.world.flags.set('activation_sp_expectation_management', true);
  for (const [name, path, events] of [
    ['I am looking for support', /register\/consumer\/who/, ['application_progress unsure 0']],
    [
      'Become a support worker',
      /register\/worker\/worker-expectation-management/,
      ['application_progress worker 1', 'application_start_worker'],
    ],
  ] as const) {
    await openLogin(page);
    sandbox.world.analytics.length = 0;
    await page.getByRole('button', { name }).dblclick();
    await expect(page).toHaveURL(path);
    await expect
      .poll(() =>
        sandbox.world.analytics
          .filter(({ event }) => String(event).startsWith('application'))
          .map(({ event, properties }) => {
            const { application_type = '', application_step = '' } = properties as Record<string, string>;
            return `${event} ${application_type} ${application_step}`.trim();
          }),
      )
      .toEqual(events);
  }
});

test('who starts the sign-up before a slow phone is ready is not called back', async ({ page }) => {
  await page.addInitScript(() => {
    const { open } = IDBFactory.prototype;
    IDBFactory.prototype.open = function (name, version) {
      const request = open.call(this, name, version);
      const delay = (event: Event) => {
        event.stopImmediatePropagation();
        setTimeout(() => request.dispatchEvent(new Event('success')), 2500);
      };
      request.addEventListener('success', delay, { once: true });
      return request;
    };
  });
  await page.goto('/login');
  await page.getByRole('button', { name: 'I am looking for support' }).click();
  await expect(page).toHaveURL(/register\/consumer\/who/);
  await page.waitForTimeout(2500);
  await expect(page).toHaveURL(/register\/consumer\/who/);
});
