/*
 * Checks the tax calculator and the payment switch against the sandbox's own records. The expected
 * amounts are worked out from the stored payments, in whole cents, and turned into dollars only to
 * compare them with the page. Both tests let a first request fail, then repeat the step, so they
 * show that an error changes nothing and does not block the next attempt.
 */
import { Users } from '../sandbox/accounts/users.ts';
import { inSydney } from '../sandbox/common/times.ts';
import { Payments } from '../sandbox/tax-and-super-sync/payments.ts';
import { financialYearStart } from '../src/app/core/dates/spans.ts';
import { expect, home, open, press, test } from './test.ts';

test.use({ phone: 'android' });

const email = 'worker@example.com';
/**
 * For example, 123450 cents become $1,234.50, with both decimals kept.
 */
const dollars = (cents: number) =>
  (cents / 100).toLocaleString('en-AU', { style: 'currency', currency: 'AUD', minimumFractionDigits: 2 });
const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0);

test('a worker reckons the tax on last financial year, and fetches the payments behind it', async ({
  page,
  sandbox: { world },
  signIn,
  expectAccessible,
}) => {
  await signIn(email);
  await expect(page).toHaveURL(home);
  await open(page, '/accounts/billingpayment');
  await page.getByText('Tax calculator').click();
  await expect(page.getByRole('heading', { name: 'Indicative tax calculator' })).toBeVisible();
  await page.locator('ion-select').click();
  await page.getByRole('radio', { name: 'Last financial year' }).click();
  await press(page, 'Done');
  await expectAccessible();

  const { year } = financialYearStart();
  // Six months back, a financial year from July to June falls within one calendar year: 1 July
  // 2025 becomes January 2025 and 30 June 2026 becomes December 2025. If the current one began in
  // 2026, year - 1 picks just those payments.
  const paid = world
    .get(Payments)
    .of(world.get(Users).named(email))
    .filter(({ paidAt }) => inSydney(paidAt).minus({ months: 6 }).year === year - 1);
  const cents = sum(paid.map(payment => payment.cents));
  // Without any payments the comparisons below would hold for zero and prove nothing.
  expect(cents).toBeGreaterThan(0);

  world.failNext('superannuationFigures', new Error('down'));
  await press(page, 'Calculate');
  await expect(page.getByRole('alertdialog')).toContainText('An error occurred.');
  await press(page, 'Ok');
  await press(page, 'Calculate');
  const results = page.locator('app-calculator-results');
  await expect(results).toContainText(dollars(cents));
  // The tax is a fifth, rounded to a cent: 1003 cents give 200.6, so 201, shown as $2.01.
  await expect(results).toContainText(dollars(Math.round(cents / 5)));
  await expect(results.getByRole('heading', { name: String(year - 1) })).toBeVisible();
  await expectAccessible();

  await press(page, 'Download');
  await expect(page.getByRole('button', { name: 'Download again' })).toBeVisible();
  const [address] = await page.evaluate(() => window.phone.opened);
  // Drops the heading row. A line break at the end of the text would add an empty row and turn the
  // sum into NaN.
  const [, ...rows] = (await (await fetch(address!)).text()).split('\n').map(row => row.split(','));
  // The fourth cell holds dollars. Rounding each to cents matters, as 19.99 * 100 is slightly less
  // than 1999 in floating point.
  expect(sum(rows.map(cells => Math.round(Number(cells[3]) * 100)))).toBe(cents);
});

test('the switch for payment within ten days stays where the back end has it', async ({
  page,
  sandbox: { world },
  signIn,
  expectAccessible,
}) => {
  // A function, so that each check reads the status stored at that moment.
  const samir = () => world.get(Users).named('samir.aziz@example.com').radezuvUveOffer?.status;
  await signIn('samir.aziz@example.com');
  await expect(page).toHaveURL(home);
  await open(page, '/accounts/billingpayment');
  await page.getByText('10-Vez Oviduzid').click();
  const choice = page.getByRole('switch');
  await expect(choice).toBeChecked();
  await expectAccessible();
  world.failNext('workerUpdate', new Error('down'));
  await page.getByText('10-Vez Oviduzid is on').click();
  await expect(page.getByRole('alertdialog')).toContainText('An error occurred.');
  await press(page, 'Ok');
  await expect(choice).toBeChecked();
  expect(samir()).toBe('opted_in');

  await page.getByText('10-Vez Oviduzid is on').click();
  await expect(page.getByRole('alertdialog')).toContainText('You’ve turned off 10-Vez Oviduzid');
  await press(page, 'Got it');
  await expect(choice).not.toBeChecked();
  expect(samir()).toBe('opted_out');
});
