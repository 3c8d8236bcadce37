import type { Page } from '@playwright/test';
import { Agreements } from '../sandbox/agreements/records.ts';
import { Calendar } from '../sandbox/scheduling/calendar.ts';
import { Users } from '../sandbox/accounts/users.ts';
import { Timesheets } from '../sandbox/timesheets/records.ts';
import { expect, press, pressPhoneBack, takeBreath, test } from './test.ts';

const rows = (page: Page) => page.locator('app-timesheet-tile');
const segment = (page: Page, name: string) => page.locator('ion-segment-button', { hasText: name });
const total = (page: Page) => page.locator('app-payment-details dd').last();
const hours = /\/tabs\/timesheets$/;

/** Says what an alert says, and closes it. */
async function answer(page: Page, text: string, button = 'Ok'): Promise<void> {
  const alert = page.getByRole('alertdialog').filter({ hasText: text });
  await press(alert, button);
  await expect(alert).toHaveCount(0);
}

test('a client rejects hours, the worker corrects them in another time zone, and the client approves', async ({
  page,
  join,
  sandbox,
  expectAccessible,
  signIn,
}) => {
  const logged = sandbox.world.get(Timesheets).all.find(({ id }) => id === '8003')!;
  const times = [logged.start, logged.end];
  const ana = await join('worker@example.com', { timezoneId: 'Australia/Perth' });
  await ana.getByRole('tab', { name: 'Manage support hours' }).click();
  await expect(rows(ana)).toHaveCount(2);

  await signIn('client@example.com');
  await page.getByRole('tab', { name: 'Manage support hours, new' }).click();
  await expect(rows(page)).toHaveCount(1);
  await expectAccessible();
  await rows(page).click();
  await expect(total(page)).toHaveText('$124.80');
  await expectAccessible();
  sandbox.world.failNext('rejectTimesheet', new Error('down'));
  await press(page, 'Reject');
  await answer(page, 'Are you sure you want to reject this support hours?', 'Reject');
  await answer(page, 'Unable to reject support hours');
  await press(page, 'Reject');
  await answer(page, 'Are you sure you want to reject this support hours?', 'Reject');
  await expect(page).toHaveURL(hours);
  await expect(page.getByText('You have no support hours to approve')).toBeVisible();

  await expect(rows(ana)).toHaveCount(1);
  await segment(ana, 'Current').click();
  await rows(ana).filter({ hasText: 'Mara Kemp' }).filter({ hasText: 'Rejected' }).click();
  await press(ana, 'Edit');
  await ana.getByLabel('Kilometers travelled').fill('10');
  await expect(total(ana)).toHaveText('$107.38');
  await press(ana, 'Update');
  await answer(ana, 'Support hours updated successfully');
  expect([logged.start, logged.end]).toEqual(times);
  await expect(ana.getByText('Unapproved')).toBeVisible();
  await expect(ana.getByText('11:00', { exact: true })).toBeVisible();

  await rows(page).click();
  await expect(total(page)).toHaveText('$126.80');
  sandbox.world.delayNext('approveTimesheet', 5000);
  const isAnswered = page.waitForResponse(answer => !!answer.request().postData()?.includes('approveTimesheet'));
  await press(page, 'Approve');
  await page.getByRole('button', { name: 'back', exact: true }).click();
  await segment(page, 'Current').click();
  await rows(page).last().click();
  await isAnswered;
  await takeBreath(page);
  await expect(page).toHaveURL(/timesheet\/view/); // the late answer leaves the client where they are by now
  await page.getByRole('button', { name: 'back', exact: true }).click();
  await expect(rows(page).filter({ hasText: 'Approved' })).toHaveCount(1);
  await ana.getByRole('button', { name: 'back', exact: true }).click();
  await expect(rows(ana).filter({ hasText: '10-Vez Oviduzid approved' }).filter({ hasText: 'Approved' })).toHaveCount(
    2,
  );
});

test('a client approves what is on the screen, once, though no answer comes', async ({ page, sandbox, signIn }) => {
  const logged = sandbox.world.get(Timesheets).all.find(({ id }) => id === '8003')!;
  await signIn('client@example.com');
  await page.getByRole('tab', { name: 'Manage support hours, new' }).click();
  // What hides hours can be seen and undone.
  const display = async (choice: string) => {
    await page.locator('ion-select').click();
    await page.getByRole('radio', { name: choice }).click();
  };
  await segment(page, 'Current').click();
  await display('Health and wellbeing notes');
  await segment(page, 'Pending').click();
  await expect(page.getByText('You have no support hours to approve')).toBeVisible();
  await display('All');
  await expect(page.locator('ion-select')).toHaveCount(0);
  await rows(page).click();
  await expect(total(page)).toHaveText('$124.80');
  logged.kmTravelled = 80; // the phone doesn't hear of it
  await press(page, 'Approve');
  await answer(page, 'These support hours have changed');
  expect(logged.state).toBe('delivered');
  await expect(total(page)).not.toHaveText('$124.80');

  await page.route('**/graphql', async route => {
    if (!route.request().postData()?.includes('approveTimesheet')) return route.fallback();
    await route.fetch();
    await route.abort();
  });
  await takeBreath(page);
  await press(page, 'Approve');
  await expect(page).toHaveURL(hours);
  await expect(page.getByText('You have no support hours to approve')).toBeVisible();
});

test('a client shares a support note with a contact who may have it', async ({
  page,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  await signIn('client@example.com');
  await page.getByRole('tab', { name: 'Manage support hours' }).click();
  await segment(page, 'Support notes').click();
  const notes = page.locator('app-shift-note-list-item');
  await press(notes.first(), 'Share');
  await answer(page, 'Share your notes with your contacts once support hours are approved.');

  await press(notes.nth(1), 'Share');
  const dot = page.getByRole('button', { name: /^Dot Paterson/ });
  await dot.click();
  await answer(page, "Add your contact's email", 'OK');
  await page.getByLabel('Email (optional)').fill('dot@example.com');
  await page.getByText('Authorised to receive information').click();
  await expectAccessible();
  await press(page, 'Update');
  await answer(page, 'Contact updated successfully');
  await expect(dot).toContainText('dot@example.com');
  sandbox.world.failNext('contactCreateDeleteUpdate', new Error('down'));
  const michael = page.getByRole('button', { name: /^Michael Kemp/ });
  await michael.click();
  await answer(page, 'This person can receive communications', 'OK');
  await answer(page, 'Unable to perform action. Please try again later');
  await michael.click();
  await answer(page, 'This person can receive communications', 'OK');
  await expect(page.getByText('Michael Kemp will receive an email with these support notes.')).toBeVisible();
  await press(page.locator('app-confirm-detail'), 'Share');
  await answer(page, 'Share your support notes regularly');
  expect(sandbox.world.outbox.map(({ to }) => to)).toEqual(['michael.kemp@example.com']);

  await expect(notes.nth(1)).toContainText('Shared with one person');
  await notes.nth(1).getByRole('button').first().click();
  await expect(page.getByText('You shared with Michael Kemp')).toBeVisible();
});

test('a worker answers the offer of payment within ten days, and reads once that it was suspended', async ({
  page,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  const users = sandbox.world.get(Users);
  const tom = users.named('tom.becker@example.com');
  tom.radezuvUveOffer = { id: '62', status: 'offered' };
  await signIn(tom.email);
  const tab = page.getByRole('tab', { name: 'Manage support hours' });
  await tab.click();
  await expect(page.getByRole('heading', { name: 'Predictable payments, no fee' })).toBeVisible();
  await expectAccessible();
  await press(page, 'No, thanks');
  await expect(page.getByRole('heading', { name: 'Let us know why' })).toBeVisible();
  await pressPhoneBack(page); // is no answer
  await expect(page.getByRole('heading', { name: 'Let us know why' })).toHaveCount(0);
  await press(page, 'No, thanks');
  await press(page, 'Submit');
  await expect(page.getByText('Select an answer.')).toBeVisible();
  await page.getByText('Other.', { exact: true }).click();
  await page.getByLabel('Could you tell us more?').fill('I ask my bank first.');
  await page.getByText("I don't have time.").click();
  await expectAccessible();
  await press(page, 'Submit');
  await expect
    .poll(() => tom.radezuvUveOffer)
    .toMatchObject({ status: 'opted_out', optedOutReasons: { i_dont_have_time: '', other: 'I ask my bank first.' } });

  await page.getByRole('tab', { name: 'Home' }).click();
  const suspension = { suspensionStatus: 'suspended_offer', suspensionReason: 'no_payment_history' };
  const isTold = page.waitForResponse(async answer => (await answer.text()).includes(suspension.suspensionStatus));
  users.update(tom, { radezuvUveOffer: { ...tom.radezuvUveOffer, ...suspension } });
  await isTold; // the app asks for the account a while after it has heard of a change
  await tab.click();
  await expect(page.getByRole('heading', { name: 'Potential payment delay' })).toBeVisible();
  await press(page, 'Got it');
  await expect(page.locator('app-suspension-modal')).toHaveCount(0);
  await page.getByRole('tab', { name: 'Home' }).click();
  await tab.click();
  await expect(rows(page).first()).toBeVisible();
  await expect(page.locator('app-suspension-modal')).toHaveCount(0);
});

test('a worker asks to be paid early, and needs a bank account for new hours', async ({ page, sandbox, signIn }) => {
  const ana = sandbox.world.get(Users).named('worker@example.com');
  const timesheets = sandbox.world.get(Timesheets);
  await signIn(ana.email);
  await page.getByRole('tab', { name: 'Manage support hours' }).click();
  await segment(page, 'Current').click();
  await rows(page).filter({ hasText: 'RORUVEZ IRO available' }).click();
  await press(page, 'Request Roruvez Iro');
  await expect(page.getByText('-$2.01')).toBeVisible();
  await page.route('**/express_pay.json', async route => {
    await route.fetch();
    await route.abort(); // the request is there, though nobody says so
  });
  await press(page.locator('app-express-pay'), 'Request Roruvez Iro');
  await answer(page, "you'll be paid within 3 business days.");
  await page.getByRole('button', { name: 'back', exact: true }).click();
  await expect(rows(page).filter({ hasText: 'RORUVEZ IRO available' })).toHaveCount(0);

  timesheets.withoutBankAccount.add(ana.id);
  await press(page, 'add new hours');
  await press(page, 'Back');
  timesheets.withoutBankAccount.clear();
  await takeBreath(page);
  await press(page, 'add new hours');
  const clients = page.getByRole('alertdialog');
  await press(clients, 'Ok');
  await clients.getByText('Mara K.').click();
  await press(clients, 'Ok');
  await expect(page.getByRole('heading', { name: 'New support hours' })).toBeVisible();
});

test('a worker can log first hours as soon as there is an agreement, and sees them', async ({
  page,
  sandbox,
  signIn,
}) => {
  const { world } = sandbox;
  const ana = world.get(Users).named('worker@example.com');
  const timesheets = world.get(Timesheets);
  world.get(Calendar); // its sessions name the hours that are logged at the start
  timesheets.all.length = 0;
  const agreements = world.get(Agreements).of(ana);
  const statuses = agreements.map(({ status }) => status);
  for (const agreement of agreements) agreement.status = 'initiated';
  await signIn(ana.email);
  const tab = page.getByRole('tab', { name: 'Manage support hours' });
  await tab.click();
  await expect(page.getByText('You need to have an active agreement with a client.')).toBeVisible();

  await page.getByRole('tab', { name: 'Home' }).click();
  agreements.forEach((agreement, index) => (agreement.status = statuses[index]!));
  await tab.click();
  await expect(page.getByText('You haven’t added any support hours yet')).toBeVisible();
  await expect(page.getByRole('button', { name: 'add new hours' })).toBeVisible();

  const [agreement] = agreements;
  timesheets.create(ana, {
    agreementId: agreement!.id,
    agreementRateId: agreement!.agreementRates[0]!.id,
    startTime: new Date(+world.now() - 7_200_000).toISOString(),
    endTime: new Date(+world.now() - 3_600_000).toISOString(),
    shiftNotes: 'We repotted the seedlings.',
  });
  await expect(page.getByText('You haven’t added any support hours yet')).toHaveCount(0);
  await segment(page, 'Pending').click();
  await expect(rows(page)).toHaveCount(1);
});
