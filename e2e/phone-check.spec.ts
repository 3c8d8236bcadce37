import type { Page } from '@playwright/test';
import { Users } from '../sandbox/accounts/users.ts';
import type { World } from '../sandbox/world.ts';
import { expect, home, listening, test } from './test.ts';

const codeField = (page: Page) => page.getByRole('textbox', { name: /^We just sent a 6-digit verification code/ });
const codesIn = ({ outbox }: World) => outbox.map(({ to, text }) => ({ to, code: text.slice(0, 6) }));

async function enter(page: Page, code: string): Promise<void> {
  await codeField(page).fill(code);
  await page.getByRole('button', { name: 'Verify number' }).click();
}

async function dismissFailure(page: Page): Promise<void> {
  const alert = page.getByRole('alertdialog').filter({ hasText: 'Unable to perform action. Please try again later' });
  await alert.getByRole('button', { name: 'Ok' }).click();
  await expect(alert).toBeHidden();
}

test('a new client corrects the number, and gets in with the code that was sent to it', async ({
  page,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  const answer = page.waitForResponse('**/sms_verification/new.json');
  await signIn('new-client@example.com');
  await expect(page.getByText('verification code to you on 0412 345 678')).toBeVisible();
  await answer;
  await page.waitForTimeout(300); // in which the device notes that a code was sent
  expect(codesIn(sandbox.world)).toHaveLength(1);
  await page.goto('/mandatory-phone-verification/success');
  await expect(page).toHaveURL(/\/mandatory-phone-verification$/);
  for (const code of ['12345', '1234567', '12345a']) {
    await enter(page, code);
    await expect(page.getByText('Enter a 6-digit numerical code')).toBeVisible();
  }
  expect(sandbox.world.calls.filter(({ name }) => name === '/sms_verification/create')).toEqual([]);

  const [first] = codesIn(sandbox.world);
  sandbox.world.delayNext('/sms_verification/create', 1000);
  await enter(page, first!.code === '123456' ? '654321' : '123456');
  await expect(page.getByText('Loading...')).toBeVisible(); // over the field, which the answer clears
  await expect(page.getByText('The verification code you entered is incorrect.')).toBeVisible();
  await expect(codeField(page)).toHaveValue('');
  await page.getByRole('button', { name: 'Didn’t receive a code or need help?' }).click();
  await expectAccessible();

  await page.getByRole('button', { name: 'Change number' }).click();
  const modal = page.locator('ion-modal');
  const number = modal.getByLabel('Enter the mobile number that you’d like to use');
  await number.fill('0491570006');
  await modal.getByRole('button', { name: 'Update' }).click();
  await expect(modal.getByText('This phone number is banned from using Zelvo')).toBeVisible();
  await expectAccessible();
  await number.clear();
  await number.pressSequentially('+61491570156');
  await expect(number).toHaveValue('+61 491 570 156');
  sandbox.world.failNext('clientUpdate', new Error('Out of order'));
  await modal.getByRole('button', { name: 'Update' }).click();
  await dismissFailure(page);
  await modal.getByRole('button', { name: 'Update' }).dblclick();
  await expect(page.getByText('verification code to you on 0491 570 156')).toBeVisible();
  await expect(page.getByText(/^You can resend a new code in \d+ seconds$/)).toBeVisible();
  const [, second, ...others] = codesIn(sandbox.world);
  expect([second!.to, others]).toEqual(['0491570156', []]);
  expect(sandbox.world.calls.filter(({ name }) => name === 'clientUpdate')).toHaveLength(2);

  await enter(page, second!.code);
  await expect(page.getByRole('heading', { name: /^Congratulations, Noor/ })).toBeVisible();
  await expect(page.getByText('There are currently over 10 support workers in Newtown!')).toBeVisible();
  await expectAccessible();
  await page.getByRole('button', { name: 'View my account' }).click();
  await expect(page).toHaveURL(home);
});

test('a code that could not be sent or checked costs no attempt, and each sign-in sends one by itself', async ({
  page,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  await page.route('**/sms_verification/**', route => route.abort());
  await signIn('new-client@example.com');
  await dismissFailure(page);
  await expect(page.getByRole('heading', { name: /^We couldn’t send .* to you on 0412.345.678$/ })).toBeVisible();
  await expect(codeField(page)).toHaveCount(0);
  await expectAccessible();
  await page.getByRole('button', { name: 'Try again' }).click();
  await dismissFailure(page);
  await page.unroute('**/sms_verification/**');
  await page.getByRole('button', { name: 'Didn’t receive a code or need help?' }).click();
  await page.getByRole('button', { name: 'Resend code' }).click();
  await expect(page.getByText(/^You can resend a new code in/)).toBeVisible();
  const [sent] = codesIn(sandbox.world);
  sandbox.world.failNext('/sms_verification/create', { status: 500 });
  await enter(page, sent!.code);
  await dismissFailure(page);
  await expect(codeField(page)).toHaveValue(sent!.code);

  await page.reload();
  await expect(codeField(page)).toBeVisible();
  await page.waitForTimeout(300);
  expect(codesIn(sandbox.world)).toHaveLength(1);
  await signIn('new-client@example.com');
  await expect(codeField(page)).toBeVisible();
  await expect.poll(() => codesIn(sandbox.world)).toHaveLength(2);
});

test('who has used up the attempts is asked to call, and held there until the number is verified', async ({
  page,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  await signIn('new-client@example.com');
  await expect.poll(() => codesIn(sandbox.world)).toHaveLength(1);
  const wrong = codesIn(sandbox.world)[0]!.code === '123456' ? '654321' : '123456';
  for (let attempt = 0; attempt < 5; attempt++) {
    await expect(codeField(page)).toHaveValue('');
    await enter(page, wrong);
  }
  await expect(page.getByRole('heading', { name: 'Please call 1300 555 016' })).toBeVisible();
  await expectAccessible();
  await page.goto('/tabs/home');
  await expect(page).toHaveURL(/\/max-attempts-reached$/);
  await page.getByRole('button', { name: 'Call 1300 555 016' }).click();
  await expect.poll(() => page.evaluate(() => window.phone.opened)).toEqual(['tel:+611300555016']);

  const users = sandbox.world.get(Users);
  users.update(users.named('new-client@example.com'), { contactPhoneVerified: true, approved: true });
  await page.evaluate(() => window.phone.resume());
  await expect(page.getByRole('heading', { name: /^Congratulations, Noor/ })).toBeVisible();
});

test('a client whose number the support line verifies meanwhile goes on from the code', async ({
  page,
  sandbox,
  signIn,
}) => {
  await signIn('new-client@example.com');
  await expect(codeField(page)).toBeVisible();
  await listening(sandbox);
  const users = sandbox.world.get(Users);
  users.update(users.named('new-client@example.com'), { contactPhoneVerified: true, approved: true });
  await page.getByRole('button', { name: 'View my account' }).click();
  await expect(page).toHaveURL(home);
});
