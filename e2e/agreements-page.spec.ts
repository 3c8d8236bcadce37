import { Users } from '../sandbox/accounts/users.ts';
import { Agreements } from '../sandbox/agreements/records.ts';
import { expect, home, login, test } from './test.ts';

test('a worker offers an agreement to the one client who has none yet', async ({
  page,
  sandbox: { world },
  signIn,
  expectAccessible,
}) => {
  await page.goto('/agreement');
  await expect(page).toHaveURL(login);
  await signIn('worker@example.com');
  await page.waitForURL(home);
  await page.goto('/tabs/agreements');
  await expect(page.getByText('Joan Avery')).toBeVisible();
  await expectAccessible();

  const add = page.getByRole('button', { name: 'add new agreement' });
  world.failNext('conversations', new Error('Out of order'));
  await add.click();
  await expect(page.getByText('Error retrieving users')).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).click();
  await add.click();
  const recipients = page.getByRole('alertdialog');
  await expect(recipients.getByRole('radio')).toHaveCount(1);
  await expect(recipients.getByRole('radio', { name: 'Colin F.' })).toBeChecked();
  await recipients.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByRole('heading', { name: 'Offer a new agreement' })).toBeVisible();
  // A new price is lost with the first step only, and nobody is asked about what they have not changed.
  const back = () => page.getByRole('button', { name: 'back', exact: true }).last().click();
  await back();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await add.click();
  await recipients.getByRole('button', { name: 'OK' }).click();
  await page.getByRole('button', { name: 'Proceed to next step 2' }).click();
  await page.getByRole('button', { name: 'Proceed to next step 3' }).click();
  const rate = page.getByLabel('Agreed hourly rate').first();
  await rate.fill('71');
  for (const step of ['app-agreement-form-step3', 'app-agreement-form-step2']) {
    await back();
    await expect(page.locator(step)).toHaveCount(0);
  }
  await back();
  await expect(page.getByRole('alertdialog')).toContainText('Discard unsaved changes?');
  await page.getByRole('button', { name: 'Discard' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);

  const users = world.get(Users);
  const [worker, client] = [users.named('worker@example.com'), users.named('colin.frost@example.com')];
  const [standing] = world.get(Agreements).of(worker);
  world.get(Agreements).add({ ...standing!, client, status: 'terminated' });
  await page.reload();
  await expect(page.getByText('Colin Frost')).toBeVisible();
  await add.click();
  await expect(page.getByText('Before sending an agreement to a new customer')).toBeVisible();
});

test('a client has nobody to offer an agreement to', async ({ page, signIn }) => {
  await signIn('client@example.com');
  await page.waitForURL(home);
  await page.goto('/tabs/agreements');
  await expect(page.getByText('Accepted').first()).toBeVisible();
  await expect(page.getByRole('button', { name: 'add new agreement' })).toBeHidden();
});
