import type { Page } from '@playwright/test';
import { Users } from '../sandbox/accounts/users.ts';
import { inSydney } from '../sandbox/common/times.ts';
import { Timesheets } from '../sandbox/timesheets/records.ts';
import { pick } from './pick-times.ts';
import { expect, open, press, test } from './test.ts';

const notes =
  'Helped Edna to shower, wash her hair and dress for her visitors. She did the buttons herself. We had tea in the garden, and I changed the towels before I left.';
const wallets = '/accounts/billingpayment/tax-and-super-sync/landing';

const field = (page: Page, name: string) => page.getByRole('textbox', { name, disabled: false }).last();

/** Answers one question after the other, each by the option's name. */
async function choose(page: Page, ...options: string[]): Promise<void> {
  for (const name of options) {
    await page.getByRole('radio', { name, exact: true }).last().click();
    await press(page, 'Continue');
  }
}

async function signUp(page: Page, codeSent: () => string): Promise<void> {
  await page.goto('/login');
  await press(page, 'I am looking for support');
  await choose(page, 'Myself', 'Yes, I am 18 years or over');
  await page.getByRole('searchbox').click();
  await page.locator('ion-modal').getByRole('searchbox').fill('newt');
  await page.getByText('Newtown NSW 2042').click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await press(page, 'Continue');
  await choose(page, 'Aged care', 'Home Care Package', 'No', 'Skip');
  await page.getByRole('checkbox', { name: /^Personal care/ }).click();
  await press(page, 'Continue');
  await choose(page, 'After 4 weeks', '6 - 10 hours');
  await page.getByText('Source', { exact: true }).click();
  await page.getByRole('radio', { name: 'Word of Mouth' }).click();
  await press(page, 'Done');
  await expect(page.locator('ion-alert')).toHaveCount(0);
  const details = { 'First Name': 'Edna', 'Last Name': 'Moss', 'Mobile number': '0412 345 999' };
  for (const [name, value] of Object.entries(details)) await field(page, name).fill(value);
  await field(page, 'Email').fill('edna@new.example');
  await field(page, 'Password').fill('Correct horse 1');
  await press(page, 'Continue');
  await page.getByRole('checkbox', { name: /sensitive information/ }).click();
  await press(page, 'Create account');
  await press(page, 'Skip for now');
  await expect(page.getByText('verification code to you on 0412 345 999')).toBeVisible();
  await expect.poll(codeSent).toMatch(/^\d{6}$/);
  await field(page, 'We just sent a 6-digit verification code').fill(codeSent());
  await press(page, 'Verify number');
  await press(page, 'View my account');
  await press(page, 'No thanks');
}

async function findAna(page: Page): Promise<void> {
  await press(page, 'Search workers');
  await expect(page.getByRole('searchbox', { name: 'Suburb' })).toHaveValue('Newtown NSW 2042');
  await press(page, 'Search');
  await page.getByRole('checkbox', { name: 'Personal care' }).check();
  await press(page, 'Skip to results');
  await press(page, 'View profile of Ana');
  await press(page, 'Contact');
  await press(page, 'I understand');
}

async function describeSupport(page: Page): Promise<void> {
  await press(page, 'Describe the support');
  await page.getByRole('checkbox', { name: /^Personal care/ }).click();
  await press(page, 'Continue');
  await page.getByRole('checkbox', { name: /^Showering/ }).click();
  await press(page, 'Continue');
  await expect(page.getByRole('searchbox', { name: 'Where do you want support?' })).toHaveValue('Newtown NSW 2042');
  await press(page, 'Continue');
  await page.getByRole('radio', { name: 'One-off' }).click();
  await page.getByRole('spinbutton').fill('2');
  await page.getByRole('radio', { name: "I'm flexible" }).click();
  await press(page, 'Continue');
  await field(page, 'Give your job a title').fill('A hand with my shower');
  await field(page, 'What will the support worker do?').fill('Help me to shower and dress, please.');
  await press(page, 'Preview');
  await press(page, 'Share the job');
  await press(page, 'View message in inbox');
}

async function offerAgreement(page: Page): Promise<void> {
  await press(page, 'open message actions');
  await press(page, 'Create agreement');
  for (const step of [2, 3, 4]) await press(page, `Proceed to next step ${step}`);
  await press(page, 'Offer');
  await press(page, 'Ok');
  await expect(page.getByRole('heading', { name: 'How are we doing?' })).toBeVisible();
  await press(page, 'close');
  await expect(page.locator('ion-modal')).toHaveCount(0);
}

async function say(page: Page, listener: Page, text: string): Promise<void> {
  await field(page, 'Message').fill(text);
  await press(page, /^send/i);
  await expect(listener.getByText(text).last()).toBeVisible();
}

async function rate(page: Page): Promise<void> {
  await expect(page.getByText('How was your session?')).toBeVisible();
  await page.locator('app-system-nudge').getByRole('button').first().click();
  await expect(page.getByText('Your session Feedback:')).toBeVisible();
}

test('two strangers find each other, agree, meet, are paid, and say how it was', async ({
  page: edna,
  join,
  sandbox: { world },
}) => {
  await edna.clock.install(); // from the start: a clock that came later would count the app's moments anew
  await signUp(edna, () => world.outbox.at(-1)?.text.slice(0, 6) ?? '');
  await findAna(edna);
  await describeSupport(edna);

  const ana = await join('worker@example.com', { prepare: ({ clock }) => clock.install() });
  await ana.getByRole('tab', { name: 'Inbox, new' }).click();
  await ana.getByText('Edna M.').click();
  await press(ana, 'I understand');
  await expect(ana.getByText('Help me to shower and dress, please.')).toBeVisible();
  await say(edna, ana, 'Could you come tomorrow at nine?');
  await say(ana, edna, 'Gladly. Here is my offer.');
  await offerAgreement(ana);

  await open(edna, '/tabs/manage-workers?tab=agreements');
  await press(edna, 'OK, got it');
  await edna.locator('app-agreement-list ion-item', { hasText: 'Ana Torres' }).click();
  await expect(edna.getByText('$47.50')).toBeVisible(); // 44 dollars, and the client's fee
  await press(edna, 'Accept Agreement');
  await press(edna, 'Update'); // the job is filled
  await press(edna, 'close');

  const tomorrow = inSydney(world.now()).plus({ days: 1 }).startOf('day');
  const [day, shownDay] = [tomorrow.toISODate()!, tomorrow.toFormat('MMM dd, yyyy')];
  await press(ana, 'open message actions');
  await press(ana, 'Plan session');
  await pick(ana, 'Start date', day, shownDay);
  await pick(ana, 'Start time', `${day}T09:00`, '9:00 am');
  await pick(ana, 'End time', `${day}T11:00`, '11:00 am');
  await press(ana, 'Send');
  await press(ana, 'View');
  await open(edna, '/tabs/inbox');
  await edna.getByText('Ana T.').click();
  await press(edna, 'View planned session');
  await press(edna, 'Accept');
  await press(edna, 'Accept session');
  await expect(ana.getByText('Edna accepted.')).toBeVisible();

  // A day later, when Ana has been there.
  const noon = tomorrow.plus({ hours: 12 }).toMillis();
  world.clockOffsetMs = noon - Date.now();
  for (const page of [ana, edna]) await page.clock.setSystemTime(noon);
  const session = new URL(ana.url()).pathname;
  await ana.goto(wallets);
  const earnings = async () =>
    Number(
      (await ana.locator('app-tax-and-super-sync-wallet-summary .sum').first().innerText()).replace(/[^\d.]/g, ''),
    );
  await expect.poll(earnings).toBeGreaterThan(0);
  const before = await earnings();
  await ana.goto(session);
  await press(ana, 'Add support hours');
  await ana.getByText('Select a rate').click();
  await ana.getByRole('radio', { name: /Weekday/ }).click();
  await press(ana, 'Done');
  await expect(ana.locator('app-payment-details dd').last()).toHaveText('$79.20'); // 88 dollars without the worker's fee
  await ana.getByRole('checkbox', { name: 'No Health and wellbeing notes observed' }).click();
  await field(ana, 'Describe your support session').fill(notes);
  await press(ana, 'Submit');
  await press(ana, 'Ok');

  await open(edna, '/tabs/timesheets');
  await edna.locator('app-timesheet-tile').click();
  await expect(edna.locator('app-payment-details dd').last()).toHaveText('$95.00');
  await press(edna, 'Approve');
  const logged = world.get(Timesheets).all.find(({ agreement }) => agreement.client.email === 'edna@new.example');
  await expect.poll(() => logged?.state).toBe('approved');

  await open(ana, wallets);
  await expect.poll(earnings).toBeCloseTo(before + 79.2, 2);
  for (const [page, name] of [
    [ana, 'Edna M.'],
    [edna, 'Ana T.'],
  ] as const) {
    await open(page, '/tabs/inbox');
    await press(page, new RegExp(`^(Online )?${name}`));
    await rate(page);
  }

  await open(edna, `/search/view/${world.get(Users).named('worker@example.com').permalink}`);
  await press(edna, 'Review');
  await press(edna, /Select 5 of five/);
  await edna.getByText('Yes, include my first name').click();
  await field(edna, 'Write your review').fill(
    'Ana was on time, gentle and cheerful. I felt safe in the shower for the first time in months, and the tea was good.',
  );
  await press(edna, 'Submit');
  await expect(edna.getByRole('alertdialog')).toContainText('Nice one!');
});
