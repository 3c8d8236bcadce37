import type { Page } from '@playwright/test';
import { Agreements } from '../sandbox/agreements/records.ts';
import { Users } from '../sandbox/accounts/users.ts';
import { Bugs } from '../sandbox/bugs/bugs.ts';
import { JobAlerts } from '../sandbox/job-alerts/job-alerts.ts';
import { Timesheets } from '../sandbox/timesheets/records.ts';
import { expect, fillIn, home, login, logInButton, open, press, takeBreath, test } from './test.ts';

const email = 'worker@example.com';
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
const confirm = (page: Page, text: string) =>
  page.getByRole('alertdialog').filter({ hasText: text }).getByRole('button', { name: 'Ok' }).click();

/** The menu has to be free again: the last page leaves slowly. */
async function choose(page: Page, name: string): Promise<void> {
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await page.locator('app-accounts').getByText(name, { exact: true }).click();
}

test.describe('a worker', () => {
  test.beforeEach(async ({ page, signIn }) => {
    await signIn(email);
    await expect(page).toHaveURL(home);
    await open(page, '/accounts');
  });

  test('moves house, and finds what was saved', async ({ page, sandbox: { world }, expectAccessible }) => {
    const worker = world.get(Users).named(email);
    const chooseSuburb = async (place: number, text: string, result: string) => {
      await page.getByRole('searchbox', { name: 'Suburb/Postcode/State' }).nth(place).click();
      await page.locator('app-auto-complete-modal').getByRole('searchbox').fill(text);
      await page.getByText(result).click();
      await expect(page.locator('app-auto-complete-modal')).toHaveCount(0);
    };
    await choose(page, 'Address');
    await expect(field(page, 'Street address').nth(1)).toHaveValue('PO Box 614');
    await expectAccessible();
    await chooseSuburb(0, 'fitzroy', 'Fitzroy VIC 3065');
    await confirm(page, 'To change your state, please contact Zelvo.');
    await chooseSuburb(0, 'enmore', 'Enmore NSW 2042');
    await field(page, 'Street address').first().fill('8/41 Wilson Street');
    await page.getByRole('checkbox', { name: 'Same as residential address' }).click();
    world.failNext('userAccountUpdate', new Error('Out of order'));
    await press(page, 'Save');
    await confirm(page, 'An error occurred.');
    await press(page, 'Save');
    await page.getByRole('alertdialog', { name: 'Home address updated' }).getByText('close').click();
    expect(worker).toMatchObject({ addressLine1: '8/41 Wilson Street', suburb: 'Enmore', state: 'New South Wales' });
    expect(worker.worker).toMatchObject({
      postalAddressLine1: '8/41 Wilson Street',
      postalAddressLine2: 'Enmore NSW 2042',
    });

    await choose(page, 'Address');
    await expect(field(page, 'Street address')).toHaveValue('8/41 Wilson Street');
    await expect(page.getByRole('checkbox', { name: 'Same as residential address' })).toBeChecked();
    await press(page, 'Save');
    await confirm(page, 'Address updated.');
  });

  test('changes contacts, number and password', async ({ page, sandbox: { world } }) => {
    const worker = world.get(Users).named(email);
    await choose(page, 'Emergency contacts');
    await field(page, 'Full name').fill('Lou');
    await field(page, 'Phone number').fill(worker.contactPhone);
    await press(page, 'Save');
    await confirm(page, 'Please fill in highlighted fields');
    await expect(page.getByText('Name is too short (minimum is 5 characters)')).toBeVisible();
    await expect(page.getByText('Can’t be the person managing this account’s contact number.')).toBeVisible();
    await field(page, 'Full name').fill('Lou Torres');
    await field(page, 'Phone number').fill('0712345678');
    await press(page, 'Save');
    await confirm(page, 'Contacts updated.');
    expect(worker.worker).toMatchObject({ emergencyContactsName: 'Lou Torres', emergencyContactsPhone: '0712345678' });

    world.get(Users).update(worker, { contactPhone: '0298765401' }); // on the web
    await takeBreath(page);
    await choose(page, 'Phone and SMS notifications');
    await expect(field(page, 'Contact Phone')).toHaveValue('0298765401');
    await field(page, 'Contact Phone').fill('0491570006');
    await press(page, 'Save');
    await confirm(page, 'Please fill in highlighted fields');
    await expect(page.getByText('This phone number is banned from using Zelvo')).toBeVisible();
    await field(page, 'Contact Phone').fill('0491570156');
    await press(page, 'Save');
    await confirm(page, 'Notifications updated.');
    expect(worker.contactPhone).toBe('0491570156');

    await choose(page, 'Email and password');
    await field(page, 'Email').fill('Somebody@banned.example');
    await press(page, 'Save');
    await expect(page.getByText('This email is banned from using Zelvo')).toBeVisible();
    await field(page, 'Email').fill('Ana@Example.com');
    world.delayNext('/api/v1/user/password_strength_check', 3000);
    await field(page, 'Password').fill('Sunny-Day-42!');
    await field(page, 'Confirm password').fill('Sunny-Day-42!');
    await press(page, 'Save'); // the password is still being checked
    await confirm(page, 'Please fill in highlighted fields');
    await expect(page.getByText(/Strength: \w/)).toBeVisible();
    await press(page, 'Save');
    await confirm(page, 'Credentials updated.');
    expect(worker).toMatchObject({ email: 'ana@example.com', password: 'Sunny-Day-42!' });
  });

  test('chooses e-mails, drops a job alert and reports a bug', async ({
    page,
    sandbox: { world },
    expectAccessible,
  }) => {
    const worker = world.get(Users).named(email);
    await choose(page, 'Email alerts');
    await page.getByRole('checkbox', { name: 'I would like to receive emails about messages.' }).click();
    await press(page, '3 Filters');
    await expect(page.getByText('Provide transport')).toBeVisible();
    await expectAccessible();
    const remove = page.getByRole('button', { name: 'delete filter' });
    await remove.first().click();
    world.failNext('/workers/job_notification_filters/1', { status: 500 });
    await press(page, 'Yes');
    await confirm(page, 'Unable to perform action. Please try again later');
    await expect(remove).toHaveCount(2);
    await remove.first().click();
    await press(page, 'Yes');
    await expect(remove).toHaveCount(1);
    expect(world.get(JobAlerts).all).toHaveLength(1);
    await press(page, 'Save');
    await confirm(page, 'Alerts updated.');
    expect(worker).toMatchObject({ receiveMessagesEmails: false, receiveAgreementsEmails: true, jobsInArea: true });

    await choose(page, 'Report a bug');
    await field(page, 'Bug details').fill('   ');
    await press(page, 'Send');
    await confirm(page, 'Please fill in highlighted fields');
    await field(page, 'Bug details').fill('The calendar is empty.');
    world.failNext('/bugs', { status: 500 });
    await press(page, 'Send');
    await confirm(page, 'Unable to send bug report');
    await press(page, 'Send');
    await confirm(page, 'Bug report was sent successfully');
    await expect(page.locator('ion-modal')).toHaveCount(0);
    expect(world.get(Bugs).all).toMatchObject([{ report: { detail: 'The calendar is empty.', platform: 'web' } }]);
  });
});

test('a client deletes the account, once nothing is open any more, and can’t sign in again', async ({
  page,
  sandbox: { world },
  signIn,
  expectAccessible,
}) => {
  const client = 'client@example.com';
  await signIn(client);
  await expect(page).toHaveURL(home);
  await open(page, '/accounts');
  await expect(page.getByText('Email and password')).toBeVisible();
  await expect(page.getByText('Emergency contacts')).toHaveCount(0);
  await choose(page, 'Delete account');
  await expectAccessible();
  await press(page, 'Delete');
  const refusal = page.getByRole('alertdialog', { name: 'Your account cannot be deleted.' });
  await expect(refusal.getByRole('listitem')).toContainText(['You have an active agreement.']);
  await refusal.getByRole('button', { name: 'OK' }).click();

  for (const { all } of [world.get(Agreements), world.get(Timesheets)]) all.splice(0, all.length);
  await press(page, 'Delete');
  await press(page, 'CANCEL');
  world.failNext('userDelete', new Error('Out of order'));
  await press(page, 'Delete');
  await press(page, 'DELETE ACCOUNT');
  await confirm(page, 'Something went wrong, please try again later.');
  expect(world.get(Users).byEmail(client)).toBeDefined();
  await press(page, 'Delete');
  await press(page, 'DELETE ACCOUNT');
  await expect(page).toHaveURL(login);
  await fillIn(page, client);
  await logInButton(page).click();
  await expect(page.getByText('Please check your email and password and try again')).toBeVisible();
});
