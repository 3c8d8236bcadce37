import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import { Users } from '../sandbox/accounts/users.ts';
import { DisplayError } from '../sandbox/domain.ts';
import { Payments } from '../sandbox/tax-and-super-sync/payments.ts';
import { Timesheets } from '../sandbox/timesheets/records.ts';
import { totalsOf, Wallets } from '../sandbox/tax-and-super-sync/records.ts';
import { expect, home, type Sandbox, test } from './test.ts';

const landing = '/accounts/billingpayment/tax-and-super-sync/landing';
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const callsOf = ({ world }: Sandbox, wanted: string) => world.calls.filter(({ name }) => name === wanted).length;

test('a worker sets up super over a failing line, and has one wallet that pays out', async ({
  page,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  const { world } = sandbox;
  await signIn('tom.becker@example.com');
  await expect(page).toHaveURL(home);
  await page.goto('/accounts/billingpayment');
  await button(page, 'Tax & super sync').click();
  await expect(page.getByRole('heading', { name: 'Be future savvy' })).toBeVisible();
  await expectAccessible();
  await button(page, 'OK, got it').click();
  await button(page, 'Set up super').click();
  await button(page, 'Next').click();
  await expect(page.getByRole('alertdialog')).toContainText('Must accept terms and conditions');
  await button(page, 'Ok').click();
  await expect(page.getByText('Please enter a contribution rate between 1% and 50%.')).toBeVisible();
  await page.getByRole('spinbutton').fill('12.5');
  await page.getByRole('checkbox', { name: 'I accept the terms and conditions' }).click();
  await expectAccessible();
  world.delayNext('createWallet', 500);
  await button(page, 'Next').dblclick();

  await expect(page.getByRole('heading', { name: 'Set up my super wallet' })).toBeVisible();
  await page.getByLabel('BSB', { exact: false }).first().fill('062-184');
  await page.getByLabel('Account number').fill('10458837');
  await page.getByRole('checkbox').click();
  await button(page, 'Save').click();
  await button(page, 'Ok').click();
  await expect(page.getByText('Provide a valid BSB')).toBeVisible();
  await page.getByLabel('BSB', { exact: false }).first().fill('062184');
  world.failNext('createWalletPayoutDestination', new DisplayError('The bank is closed'));
  await button(page, 'Save').click();
  await expect(page.getByText('The bank is closed')).toBeVisible();
  await button(page, 'Ok').click();
  await button(page, 'Save').click();

  await expect(page.getByTestId('super-contribution-rate')).toHaveText('12.5');
  await expect(button(page, 'Set up super')).toHaveCount(0);
  expect(callsOf(sandbox, 'createWallet')).toBe(1);
  const [wallet] = world.get(Wallets).of(world.get(Users).named('tom.becker@example.com'));
  // The page that shows the rate was there before, under the form.
  const account = { bsbNumber: '062184', accountNumber: '10458837', reference: '' };
  await expect.poll(() => wallet?.destination).toMatchObject(account);
});

test('pausing counts once it is confirmed; the balance is asked back once and stands in the saved history', async ({
  page,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  const { world } = sandbox;
  const ana = world.get(Users).named('worker@example.com');
  const mara = world.get(Users).named('client@example.com');
  const [wallet] = world.get(Wallets).of(ana) as [ReturnType<Wallets['named']>];
  const { totalContributions } = totalsOf(wallet);
  world.get(Timesheets).decide(mara, '8003', 'approved');
  const share = totalsOf(wallet).totalContributions - totalContributions;
  expect(world.get(Payments).of(ana).at(-1)!.cents).toBe(10_538); // 2 hours at $48.69, and 8 km, as she reads it
  await signIn('worker@example.com');
  await expect(page).toHaveURL(home);
  world.failNext('getWallets', new DisplayError('Too much to do'));
  await page.goto(landing);
  await expect(page.getByText('Too much to do')).toBeVisible();
  await button(page, 'Ok').click();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  // Nobody is offered a second wallet while nothing is known of the first.
  await expect(button(page, 'Set up super')).toHaveCount(0);
  await expect(page.getByText('Not contributing')).toHaveCount(0);
  await button(page, 'Try again').click();
  const history = page.locator('app-tax-and-super-sync-wallet-transactions');
  await expect(history.getByRole('listitem').first()).toContainText(`$${(share / 100).toFixed(2)}`);
  await expectAccessible();

  const pause = page.getByRole('switch', { name: 'Pause contributions' });
  world.delayNext('updateWalletsStatus', 1500);
  world.failNext('updateWalletsStatus', new DisplayError('Try again tomorrow'));
  await pause.click();
  await expect(page.getByText('Try again tomorrow')).toBeVisible();
  await button(page, 'Ok').click();
  await expect(pause).not.toBeChecked();
  expect(wallet.status).toBe('active');

  // Who leaves at once means it, too, and finds it so over a slow line.
  world.delayNext('updateWalletsStatus', 1500);
  await pause.click();
  await button(page, 'Back to billing and payment').click();
  await button(page, 'Tax & super sync').click();
  await expect(pause).toBeVisible();
  await expect(pause).toBeChecked();
  await expect.poll(() => wallet.status).toBe('paused');

  await button(page, 'Return balance').first().click();
  await page.getByRole('checkbox').click();
  await expectAccessible();
  world.delayNext('createWalletPayoutRequest', 500);
  await button(page, 'Return').dblclick();
  await expect(page.getByRole('heading', { name: 'Your payout request has been received' })).toBeVisible();
  await button(page, 'close').click();
  await expect(button(page, 'Return balance')).toHaveCount(1);
  expect(callsOf(sandbox, 'createWalletPayoutRequest')).toBe(1);
  await expect(history.getByRole('listitem').first()).toContainText('Balance returned to your bank account');

  const saving = page.waitForEvent('download');
  await button(page, 'Download').click();
  const file = await saving;
  expect(file.suggestedFilename()).toMatch(/^super-wallet-transaction-/);
  const [header, ...rows] = (await readFile(await file.path(), 'utf8')).split('\n');
  expect(header).toBe('Date,Identifier,Descriptor,Contributed,Paid out');
  const contributed = rows.reduce((sum, row) => sum + Math.round(100 * Number(row.split(',').at(-2))), 0);
  expect(contributed).toBe(totalsOf(wallet).totalContributions);

  await pause.click();
  await expect.poll(() => wallet.status).toBe('active');
  await expect(pause).not.toBeChecked();
});
