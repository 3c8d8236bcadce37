import type { Page } from '@playwright/test';
import { Users } from '../sandbox/accounts/users.ts';
import { type Agreement, Agreements } from '../sandbox/agreements/records.ts';
import { inSydney } from '../sandbox/common/times.ts';
import { Conversations } from '../sandbox/chat/conversations.ts';
import { Refusal } from '../sandbox/domain.ts';
import { Jobs } from '../sandbox/jobs/records.ts';
import { expect, home, open, press, type Sandbox, test } from './test.ts';

const says = (page: Page, text: string) => expect(page.getByRole('alertdialog')).toContainText(text);
const chip = (page: Page) => page.locator('app-agreements-view:not(.ion-page-hidden) app-agreement-status-chip');
const agreement = ({ world }: Sandbox, id: string) => world.get(Agreements).all.find(one => one.id === id)!;

const row = (page: Page, name: string) => page.locator('app-agreement-list ion-item', { hasText: name });

/** By a client who comes there for the first time. */
async function openAgreement(page: Page, name: string): Promise<void> {
  await page.waitForURL(home);
  await open(page, '/tabs/manage-workers?tab=agreements');
  await press(page, 'OK, got it');
  await row(page, name).click();
}

test('a client declines an offer, thinks better of it and fills the job with it; the worker sees each answer at once', async ({
  page,
  join,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  const { world } = sandbox;
  const [mara, hannah, wei] = ['client', 'hannah.doyle', 'wei.zhang'].map(name =>
    world.get(Users).named(`${name}@example.com`),
  );
  const { jobId } = agreement(sandbox, '3008');
  const worker = await join(wei!.email);
  await open(worker, '/agreement/view/3008');
  await expect(chip(worker)).toHaveText('Pending');

  await signIn(mara!.email);
  await openAgreement(page, 'Wei Zhang');
  await expect(page.getByText('Wei has proposed this agreement to provide you support')).toBeVisible();
  await expect(page.getByText('Based off an agreed rate of $54.10.')).toBeVisible();
  await expectAccessible();
  await page.getByRole('button', { name: 'Decline Agreement' }).dblclick();
  await expect(row(page, 'Wei Zhang')).toContainText('Declined');
  await expect(chip(worker)).toHaveText('Declined');

  await row(page, 'Wei Zhang').click();
  const validation = { rates: ['are too high'], agreed_service: "can't be blank" };
  world.failNext('respondToAgreementOffer', new Refusal('Invalid', { code: 'VALIDATION_ERROR', validation }));
  await press(page, 'Accept Agreement');
  await says(page, 'Unable to accept agreement');
  await says(page, "can't be blank");
  await press(page, 'Ok');
  await press(page, 'Accept Agreement');
  await expect(page.getByRole('heading', { name: 'Mark the job as filled?' })).toBeVisible();
  await expect(chip(worker)).toHaveText('Accepted');
  await expectAccessible();
  await press(page, 'Update');
  await expect(page.getByLabel('Message')).toHaveValue(/^Thanks for your reply to my job/);
  await expectAccessible();
  await page.route('**/graphql', async route => {
    if (!route.request().postData()?.includes('mutation updatePostedJobStatus')) return route.fallback();
    await route.fetch();
    await route.abort(); // the job is filled, though nobody says so
  });
  await press(page, 'Send message to all other applicants');
  await expect(page.getByRole('heading', { name: /^Chat in a group/ })).toBeVisible(); // no failure stands before it
  await expect(row(page, 'Wei Zhang')).toContainText('Accepted');
  await expect.poll(() => world.get(Jobs).byId(jobId!)?.outcome).toBe('fulfilled');
  const conversations = world.get(Conversations);
  const said = (name: typeof mara) =>
    conversations.channelOf(conversations.between(mara!, name!)!).messages.map(({ message }) => message);
  expect(said(hannah).at(-1)).toContain('I’m currently trialling someone for the position.');
  expect(said(wei).join()).not.toContain('trialling');
});

test('a client agrees to nothing that they have not read', async ({ page, sandbox, signIn }) => {
  const offer = agreement(sandbox, '3008');
  await signIn('client@example.com');
  await openAgreement(page, 'Wei Zhang');
  await expect(page.getByText('Based off an agreed rate of $54.10.')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Support terms' })).toBeVisible();
  // This phone hears nothing of it.
  offer.agreementRates[0]!.rateCents = 9905;
  await press(page, 'Accept Agreement');
  await says(page, 'This agreement has changed');
  await press(page, 'Ok');
  await expect(page.getByText('Based off an agreed rate of $99.05.')).toBeVisible();
  offer.supportCancel = 'Every cancelled session is charged.';
  await press(page, 'Accept Agreement');
  await says(page, 'This agreement has changed');
  await press(page, 'Ok');
  await expect(page.getByText(offer.supportCancel)).toBeVisible();
  expect(offer.status).toBe('initiated');
  await page.route('**/graphql', async route => {
    if (!route.request().postData()?.includes('respondToAgreementOffer')) return route.fallback();
    await route.fetch();
    await route.abort(); // it is accepted, though nobody says so
  });
  await press(page, 'Accept Agreement');
  await expect(page.getByText('Agreement accepted')).toBeVisible();
});

test('a client reads what the account still lacks, also while the worker has not answered a request', async ({
  page,
  sandbox,
  signIn,
}) => {
  const offer = agreement(sandbox, '3008');
  await signIn('client@example.com');
  await page.waitForURL(home);
  offer.client.approved = false;
  await open(page, '/agreement/view/3008');
  for (const status of ['initiated', 'requested'] as const) {
    offer.status = status;
    await page.reload();
    await expect(page.getByRole('heading', { name: /account details/ })).toBeVisible();
    await expect(page.getByRole('heading', { name: 'Wei Z. has offered an agreement' })).toHaveCount(
      status === 'initiated' ? 1 : 0,
    );
  }
});

test('a client sees old and new side by side, accepts the changes, and the planned sessions follow', async ({
  page,
  join,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  const { world } = sandbox;
  // Sessions are planned with Ana; she proposes what Tom does.
  const [ana, tom] = ['3001', '3007'].map(id => agreement(sandbox, id)) as [Agreement, Agreement];
  Object.assign(ana, { status: 'agreement_amended', amendment: tom.amendment });
  const worker = await join('worker@example.com');
  await open(worker, '/agreement/view/3001');
  await expect(chip(worker)).toHaveText('Changes Pending');
  await expect(worker.getByText('$48.69')).toBeVisible();

  await signIn('client@example.com');
  await openAgreement(page, 'Ana Torres');
  const rate = page.locator('.rate', { hasText: 'Weekday' }).first();
  await expect(rate).toContainText(/Now.*\$58\.40.*If you accept.*\$61\.53.*agreed rate of \$57\.00/s);
  await expect(page.locator('app-agreed-terms').getByText('Friday')).toBeVisible();
  await expectAccessible();
  world.delayNext('agreementWithScheduledEvents', 1500);
  await page.reload();
  await press(page, 'Accept Agreement');
  await expect(page.getByRole('heading', { name: 'Update calendar sessions?' })).toBeVisible();
  await expect(chip(worker)).toHaveText('Accepted');
  await expect(worker.getByText('$51.30')).toBeVisible();
  world.failNext('replaceSessionsFromAgreement', new Error('down'));
  await press(page, 'Replace');
  await press(page, 'Retry');
  await expect.poll(() => world.calls.filter(({ name }) => name === 'replaceSessionsFromAgreement')).toHaveLength(2);
  expect(ana).toMatchObject({ status: 'amendments_accepted', amendment: undefined });
});

test('a worker raises a rate, and the client, who has the agreement open, sees both prices at once and declines', async ({
  page,
  join,
  sandbox,
  signIn,
}) => {
  const worker = await join('worker@example.com');
  await open(worker, '/agreement/view/3001');
  await signIn('client@example.com');
  await openAgreement(page, 'Ana Torres');
  await expect(chip(page)).toHaveText('Accepted');

  await press(worker, 'Amend agreement');
  await press(worker, 'Proceed to next step 3');
  await worker.getByLabel('Agreed hourly rate').first().fill('57');
  await press(worker, 'Proceed to next step 4');
  await press(worker, 'Send');
  await says(worker, 'Mara K. has been notified of proposed changes.');
  await press(worker, 'Ok');
  await expect(chip(worker)).toHaveText('Changes Pending');
  await expect(chip(page)).toHaveText('Changes Pending');
  await says(page, 'This agreement has changed');
  await press(page, 'Ok');
  const rate = page.locator('.rate', { hasText: 'Weekday' }).first();
  await expect(rate).toContainText(/Now.*\$58\.40.*If you accept.*\$61\.53/s);

  await press(page, 'Decline Agreement');
  await expect(row(page, 'Ana Torres')).toContainText('Accepted');
  await expect(chip(worker)).toHaveText('Accepted');
  await expect(worker.getByText('$48.69')).toBeVisible();
  expect(agreement(sandbox, '3001')).toMatchObject({ status: 'amendments_declined', amendment: undefined });

  await worker.route('**/graphql', async route => {
    if (!route.request().postData()?.includes('mutation amendAgreement')) return route.fallback();
    await route.fetch();
    await route.abort(); // it is proposed, though nobody says so
  });
  await press(worker, 'Amend agreement');
  for (const step of [3, 4]) await press(worker, `Proceed to next step ${step}`);
  await press(worker, 'Send');
  await says(worker, 'Unable to process');
  await press(worker, 'Ok');
  await press(worker, 'back');
  await expect(chip(worker)).toHaveText('Changes Pending');
});

test('a worker corrects a change that still waits, and all else that it proposes stays', async ({
  page,
  sandbox,
  signIn,
}) => {
  const record = agreement(sandbox, '3007');
  const proposed = structuredClone(record.amendment!);
  Object.assign(record, { agreedOnSchedule: false, expectedStartDate: null });
  await signIn('tom.becker@example.com');
  await page.waitForURL(home);
  await open(page, '/agreement/view/3007');
  await expect(page.getByRole('heading', { name: 'Agreed support terms' })).toBeVisible();
  await press(page, 'Amend agreement');
  await press(page, 'Proceed to next step 3');
  await page.getByLabel('Agreed hourly rate').first().fill('56');
  await press(page, 'Proceed to next step 4');
  await press(page, 'Send');
  await says(page, 'has been notified of proposed changes.');
  const { agreedService, agreedOnSchedule, daysAndTimes, agreementRates } = record.amendment!;
  expect({ agreedService, agreedOnSchedule, daysAndTimes }).toEqual({
    agreedService: proposed.agreedService,
    agreedOnSchedule: true,
    daysAndTimes: proposed.daysAndTimes,
  });
  expect(agreementRates.map(({ id, rateCents }) => [id, rateCents])).toEqual(
    proposed.agreementRates.map(({ id, rateCents }, index) => [id, index ? rateCents : 5600]),
  );
});

test('a client who waits in the chat learns of an offer, and reads that one was withdrawn', async ({
  page,
  join,
  sandbox,
  signIn,
}) => {
  const worker = await join('wei.zhang@example.com');
  await open(worker, '/agreement/view/3008');
  await signIn('client@example.com');
  await openAgreement(page, 'Wei Zhang');
  await expect(chip(page)).toHaveText('Pending');
  await press(worker, 'Delete agreement');
  await press(worker, 'Ok');
  await expect(page.getByRole('heading', { name: 'This agreement was withdrawn' })).toBeVisible();
  await press(page, 'View agreements');
  await expect(row(page, 'Tom Becker')).toBeVisible();
  await expect(row(page, 'Wei Zhang')).toHaveCount(0);
  const { world } = sandbox;
  const [mara, wei] = ['client', 'wei.zhang'].map(name => world.get(Users).named(`${name}@example.com`));
  const conversations = world.get(Conversations);
  await open(page, `/conversation/${conversations.between(mara!, wei!)!.channelUrl}`);
  await expect(page.getByRole('heading', { name: 'Wei sent you a meet and greet invite' })).toBeVisible();
  await press(page, 'back');
  await expect(page.getByText('Wei has withdrawn the agreement.')).toBeVisible();
});

test('a client ends an agreement and reviews the worker; the other side hears at once', async ({
  page,
  join,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  const worker = await join('worker@example.com');
  await open(worker, '/agreement/view/3001');
  await expect(worker.getByRole('button', { name: 'Amend agreement' })).toBeVisible();
  await signIn('client@example.com');
  await openAgreement(page, 'Ana Torres');
  await press(page, 'Terminate Agreement');
  await says(page, 'Your agreement with Ana will be terminated and archived.');
  await press(page, 'Cancel');
  sandbox.world.failNext('terminateAgreement', new Error('down'));
  await press(page, 'Terminate Agreement');
  await press(page, 'Terminate');
  await says(page, 'Could not terminate the agreement, please try again later.');
  await press(page, 'Ok');
  await press(page, 'Terminate Agreement');
  await press(page, 'Terminate');
  await expect(page.getByText('You’ve terminated the agreement with Ana T.')).toBeVisible();
  await expectAccessible();
  await expect(chip(worker)).toHaveText('Terminated');
  await expect(worker.getByRole('button', { name: /^(Amend|Terminate|Message)/ })).toHaveCount(0);
  await press(page, 'Review Ana T.');
  await expect(page.getByRole('heading', { name: 'Review Ana', exact: true })).toBeVisible();
  await page.goBack();
  await expect(chip(page)).toHaveText('Terminated');
  await expect(page.getByRole('button', { name: 'Terminate Agreement' })).toHaveCount(0);

  // What was planned has gone with it, from the calendar that was open all the time too.
  await open(page, '/tabs/home');
  const days = page.getByRole('button', { name: /events, / });
  await expect(days).toHaveCount(7);
  const daysAhead = (await days.all()).slice(inSydney(sandbox.world.now()).weekday);
  for (const day of daysAhead) await expect(day).toHaveAccessibleName(/^No events/);
});

test('a worker withdraws an offer, turns down a request, and asks for a review after the end', async ({
  page,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  const { world } = sandbox;
  await signIn('worker@example.com');
  await page.waitForURL(home);
  await open(page, '/agreement/view/3003');
  await expect(chip(page)).toHaveText('Pending');
  await expectAccessible();
  await press(page, 'Delete agreement');
  await says(page, 'Agreement will be permanently deleted.');
  await press(page, 'Ok');
  await expect(page).toHaveURL(/manage-clients\?tab=agreements$/);
  await expect(row(page, 'Rosa Silva')).toBeVisible();
  await expect(row(page, 'Peter Lam')).toHaveCount(0);

  await row(page, 'Rosa Silva').click();
  await says(page, 'You can update this agreement and send it back to Rosa S.');
  await press(page, 'Ok');
  await expect(page.getByText('Rates not available')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Participants (Immediate Family)' })).toBeVisible();
  await expect(page.getByRole('link', { name: 'contact number 0412345678' })).toHaveAttribute('href', /^tel:/);
  await press(page, 'Delete agreement');
  await press(page, 'Ok');
  await expect(row(page, 'Rosa Silva')).toHaveCount(0);
  expect(world.calls.filter(({ name }) => /decline/.test(name)).map(({ name }) => name)).toEqual([
    '/agreements/3003/decline_offer',
    'declineAgreement',
  ]);

  await row(page, 'Joan Avery').click();
  await press(page, 'Terminate agreement');
  await press(page, 'Terminate');
  world.failNext('requestFeedback', new Error('down'));
  await press(page, 'Send request');
  await says(page, 'An error occurred.');
  await press(page, 'Ok');
  await press(page, 'Send request');
  await says(page, 'Once Joan A. submits their review');
  await press(page, 'Close');
  await expect(row(page, 'Joan Avery')).toContainText('Terminated');

  await row(page, 'Mara Kemp').click();
  await press(page, 'Terminate agreement');
  await press(page, 'Terminate');
  await press(page.locator('app-terminate-agreement'), 'back');
  await expect(chip(page)).toHaveText('Terminated');
});
