import type { Page } from '@playwright/test';
import { Users } from '../sandbox/accounts/users.ts';
import { Wallets } from '../sandbox/tax-and-super-sync/records.ts';
import { expect, field, home, open, press, pressPhoneBack, test } from './test.ts';

const says = (page: Page, text: string) => expect(page.getByRole('alertdialog')).toContainText(text);

test('a plan whose destination fails at first is one plan in the end, and can be changed', async ({
  page,
  sandbox: { world },
  signIn,
  expectAccessible,
}) => {
  const wei = world.get(Users).named('wei.zhang@example.com');
  const plans = () => world.get(Wallets).of(wei);
  const created = () => world.calls.filter(({ name }) => name === 'createWallet').length;
  // The kit lays a copy, which is disabled, over a field that it moves above the keyboard.
  await signIn(wei.email);
  await expect(page).toHaveURL(home);
  await open(page, '/accounts/billingpayment/tax-and-super-sync');
  await press(page, 'OK, got it');
  await press(page, 'Set up super');
  await press(page, 'Next');
  await says(page, 'Must be between 1 and 50');
  await press(page, 'Ok');
  await page.getByRole('spinbutton').fill('12.5');
  await expectAccessible();
  await press(page, 'Next');

  await expect(page.getByRole('heading', { name: 'Set up my super payouts' })).toBeFocused();
  await expect(page.getByText("you won't be able to continue with Tax & super sync")).toBeVisible();
  await field(page, 'Account name').fill('Wei savings');
  await field(page, 'BSB').pressSequentially('082057');
  await expect(field(page, 'BSB')).toHaveValue('082-057');
  await field(page, 'Account number').fill('20458837');
  await press(page, 'Save');
  await says(page, 'Check the info you provided and try again.');
  await press(page, 'Ok');
  await page.getByText('I have checked my BSB and account number are correct.').click();
  await expectAccessible();
  world.failNext('createWalletPayoutDestination', new Error('down'));
  await press(page, 'Save');
  await says(page, 'An error occurred.');
  await press(page, 'Ok');
  expect(plans()).toMatchObject([{ kind: 'super', contributionRate: 12.5 }]);
  expect(plans()[0]!.destination).toBeUndefined();
  await page.getByRole('button', { name: 'Save', exact: true }).dblclick();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  expect(created()).toBe(1);
  const destination = { accountName: 'Wei savings', accountNumber: '20458837', bsbNumber: '082057' };
  expect(plans()).toMatchObject([{ kind: 'super', status: 'active', destination }]);

  plans()[0]!.destination!.accountNumber = '30458837'; // as the worker did on the web
  await press(page, 'Manage super');
  await expect(field(page, 'BSB')).toHaveValue('082-057');
  await expect(field(page, 'Account number')).toHaveValue('30458837');
  await expect(page.getByRole('checkbox')).toHaveCount(0);
  await press(page, 'Increase the number');
  await press(page, 'Decrease the number');
  await press(page, 'Cancel'); // nothing has changed
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await press(page, 'Manage super');
  await page.getByText('My default account').click();
  await press(page, 'Cancel');
  await says(page, 'Discard unsaved changes?');
  await press(page, 'GO BACK');
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  await pressPhoneBack(page);
  await says(page, 'Discard unsaved changes?');
  await press(page, 'GO BACK');
  await page.getByText('Contributions active').click();
  await expect(page.getByText('062-184')).toBeVisible();
  await expectAccessible();
  await press(page, 'Update');
  await says(page, 'Your super contribution plan has been updated');
  expect(plans()).toMatchObject([{ status: 'paused', destination: { accountType: 'default_bank_account' } }]);
});
