/*
 * Walks a private job through the app's pages: editing, sharing, reporting, filling and posting it
 * publicly. scene() picks the client's open private job and the two workers from the sandbox, the
 * pages change it, and the tests then compare the same record with what was typed or chosen. The
 * server is also steered through sandbox.world, by failing a coming request or shifting its clock,
 * and that has to be set up before the click or reload that is meant to meet it.
 */
import type { Page } from '@playwright/test';
import { type User, Users } from '../sandbox/accounts/users.ts';
import { Conversations } from '../sandbox/chat/conversations.ts';
import { Refusal } from '../sandbox/domain.ts';
import { type Job, Jobs } from '../sandbox/jobs/records.ts';
import type { Sandbox } from '../sandbox/server.ts';
import { expect, fillIn, home, login, logInButton, open, press, test } from './test.ts';

/**
 * Playwright rejects a visibility check on a locator with several matches; last() settles on one
 * when a heading name occurs more than once.
 */
const heading = (page: Page, name: string) =>
  expect(page.getByRole('heading', { name, exact: true }).last()).toBeVisible();

/**
 * Returns live records, not snapshots: the tests later expect job itself to show the changes made
 * through the pages. The job must have no outcome yet, and a conversation must exist between the
 * client and a worker before urlWith is called for that worker.
 */
function scene({ world }: Sandbox) {
  const [mara, ana, priya] = ['client', 'worker', 'priya.nair'].map(name =>
    world.get(Users).named(`${name}@example.com`),
  ) as [User, User, User];
  const urlWith = (worker: User) => `/conversation/${world.get(Conversations).between(mara, worker)!.channelUrl}`;
  const job = world
    .get(Jobs)
    .all.find(({ client, kind, outcome }) => client === mara && kind === 'private' && !outcome)!;
  return { job, ana, priya, urlWith };
}

/**
 * Reads the shares afresh on each call and keeps their order, which matters because the tests
 * compare the result with an ordered array.
 */
const workersOf = ({ world }: Sandbox, job: Job) =>
  world
    .get(Jobs)
    .sharesOf(job)
    .map(({ worker }) => worker);

test('a private job is changed, shared with another worker and read by her', async ({
  page,
  signIn: enter,
  join,
  sandbox,
  expectAccessible,
}) => {
  const { job, ana, priya, urlWith } = scene(sandbox);
  await enter('client@example.com');
  await expect(page).toHaveURL(home);
  await open(page, `${urlWith(priya)}?attachJobDescriptionMode=true`);
  await page
    .locator('app-private-job-list-item', { hasText: 'Wednesday' })
    .getByRole('button', { name: 'Review / Edit' })
    .click();
  await heading(page, 'Job description preview');
  await expectAccessible();

  await press(page, 'Edit details');
  // Switches off the third day's morning, the only part of a day the job had, so Next is refused.
  // The two choices made afterwards are the second day's evening and the first day's morning; they
  // are stored in order of the week, as 'monday morning' and 'tuesday evening'.
  await page.getByRole('button', { name: 'Morning' }).nth(2).click();
  await press(page, 'Next');
  await press(page, 'Ok');
  await expect(page.getByText('Please select preferred days.')).toBeVisible();
  await page.getByRole('button', { name: 'Evening' }).nth(1).click();
  await page.getByRole('button', { name: 'Morning' }).nth(0).click();
  await page.getByRole('radio', { name: '5 to 10' }).click();
  await expectAccessible();
  await press(page, 'Next');
  const work = page.getByRole('textbox', { name: 'What will the support person do?' });
  await work.fill('Walk');
  await press(page, 'Done');
  await press(page, 'Ok');
  await expect(page.getByText('Please enter a longer description.')).toBeVisible();
  await work.fill('Walk to the café with me.');
  await expectAccessible();
  await press(page, 'Done');
  await expect(page.getByText('Tuesday - evenings')).toBeVisible();
  await expect(page.getByText('5 to 10 hours per week')).toBeVisible();

  // Typed and not yet done, it is still there after a reload; another chat changes nothing.
  await press(page, 'Edit About me');
  const about = page.getByRole('textbox', { name: 'Tell us about yourself' });
  await about.fill('I laugh a lot.');
  await page.reload();
  await expect(about).toHaveValue('I laugh a lot.');
  await open(page, urlWith(ana));
  await expect(page.getByRole('textbox', { name: 'Message' })).toBeVisible();
  // Going back has to land on the half-filled form again, because Done, pressed next, belongs to
  // it.
  await page.goBack();
  await press(page, 'Done');

  // The last way out would lose it.
  await press(page, 'back');
  // Declines to leave, so the typed text survives and the share button is still there for the next
  // steps.
  await press(page, 'Go back');

  // The server's field name is expected to appear as the form's label, "About me", and the tags as
  // plain characters rather than as bold text.
  const validation = { consumer_description: ['Leave out <b>phone</b> numbers'] };
  sandbox.world.failNext('postedJobCreateUpdate', new Refusal('Refused', { code: 'VALIDATION_ERROR', validation }));
  await press(page, 'Share privately with Priya');
  await expect(page.getByText('About me leave out <b>phone</b> numbers')).toBeVisible();
  await press(page, 'Ok');
  // Sharing takes two operations, saving the job and then sharing it. The first attempt failed at
  // saving; this one gets past that and fails at the second, so the third try starts from a job
  // already saved.
  sandbox.world.failNext('sharePostedJob', new Error('Out of order'));
  await press(page, 'Share privately with Priya');
  await press(page, 'Ok');
  // The second click of the pair must not share twice: the list checked below holds the new worker
  // once.
  await page.getByRole('button', { name: 'Share privately with Priya' }).dblclick();
  await expect(page).toHaveURL(new RegExp(urlWith(priya)));
  await expect(page.locator('app-chat-bubble').last()).toContainText('Walk to the café with me.');
  expect(workersOf(sandbox, job)).toEqual([ana, priya]);
  expect(job).toMatchObject({
    jobDescription: 'Walk to the café with me.',
    consumerDescription: 'I laugh a lot.',
    partsOfDays: ['monday morning', 'tuesday evening'],
    hours: 'med',
  });

  // A day without an answer.
  sandbox.world.clockOffsetMs = 25 * 3_600_000;
  await page.reload();
  await expect(page.getByText('View recommended workers').last()).toBeVisible();
  // Puts the server's clock back from 25 hours ahead before the worker joins, so that her part
  // runs at ordinary time.
  sandbox.world.clockOffsetMs = 0;

  const worker = await join(priya.email);
  await press(worker, 'Close');
  await open(worker, urlWith(priya));
  await worker.getByRole('button', { name: 'View full job details' }).last().click();
  await heading(worker, 'About Mara');
  await expect(worker.getByText('I laugh a lot.')).toBeVisible();
  await expect(worker.getByText('Created by')).toHaveCount(0);
  await expect(worker.getByRole('button', { name: 'Create Agreement' })).toBeVisible();
});

test('a worker reports a private job', async ({ page, signIn, sandbox, expectAccessible }) => {
  await signIn('worker@example.com');
  await expect(page).toHaveURL(home);
  await open(page, `/private-jobs/view/${scene(sandbox).job.id}`);
  await expectAccessible();
  await press(page, 'report job');
  await press(page, 'It seems unsafe');
  await press(page, 'Ok');
  await expect(page.getByRole('button', { name: 'report job' })).toHaveCount(0);
});

test('a client offers their private job to more workers, and ends it', async ({
  page,
  signIn,
  sandbox,
  expectAccessible,
}) => {
  const { job, ana, priya, urlWith } = scene(sandbox);
  await signIn('client@example.com');
  await expect(page).toHaveURL(home);
  await open(page, `/private-jobs/view/${job.id}`);
  await expect(page.getByText('Ana T only')).toBeVisible();
  await expectAccessible();
  await press(page, 'View recommended workers');
  // A locator is looked up anew at each use, so card still works when the list is shown again
  // after the visit to the chat.
  const card = page.getByRole('article').filter({ hasText: 'Priya N.' });
  await expect(card).toBeVisible();
  await expectAccessible();
  // That nobody can say who has the job already keeps no client from sharing it.
  let isUnknown = true;
  // The handler reads isUnknown at every request, so setting it to false later ends the failures
  // without removing the route. Requests that don't mention jobShares, or have no body, fall
  // through to the usual handling.
  await page.route('**/graphql', route =>
    isUnknown && route.request().postData()?.includes('jobShares')
      ? route.fulfill({ json: { errors: [{ message: 'Out of order' }] } })
      : route.fallback(),
  );
  await card.getByRole('button', { name: 'Share job' }).click();
  await expect(page).toHaveURL(new RegExp(urlWith(priya)));
  await expect(page.getByRole('button', { name: 'Share with Priya' })).toBeVisible();
  // The shares must be readable again before the list returns, since the card's "Job shared"
  // depends on them.
  isUnknown = false;
  await press(page, 'Share with Priya');
  await expect(card.getByText('Job shared')).toBeVisible();
  expect(workersOf(sandbox, job)).toEqual([ana, priya]);

  await open(page, `/private-jobs/view/${job.id}`);
  await press(page, 'Mark job as filled');
  await press(page, 'Ok');
  await page.getByRole('radio').first().click();
  await press(page, 'Mark filled');
  await expect(page.getByText('Filled', { exact: true }).last()).toBeVisible();
  await expect(page.getByRole('button', { name: 'Cancel job' })).toHaveCount(0);
});

test('a private job is posted to local workers', async ({ page, signIn, sandbox }) => {
  const { job } = scene(sandbox);
  await signIn('client@example.com');
  await expect(page).toHaveURL(home);
  await open(page, `/private-jobs/view/${job.id}`);
  await press(page, 'more options');
  await press(page, 'Post to local workers');
  const title = page.getByRole('textbox', { name: 'Give your job a title' });
  await expect(title).toHaveValue(job.title);
  await title.fill('A companion for Wednesdays');
  await press(page, 'Continue');
  await press(page, 'Post to workers');
  await expect(page.getByText('Your job has been posted to local workers')).toBeVisible();
  // The same record turns from private to public and keeps its id, which is why the address
  // checked below can be built from job.id.
  expect(job).toMatchObject({ kind: 'public', title: 'A companion for Wednesdays' });

  await page.goBack();
  await expect(page).toHaveURL(new RegExp(`/jobs/view/${job.id}/consumer`));
});

test('what a client had typed goes with her session, and the next client never reads it', async ({
  page,
  signIn: enter,
  sandbox,
}) => {
  const { priya, urlWith } = scene(sandbox);
  // The page's clock is replaced before the app loads, so the later jump in time reaches the app
  // as well.
  await page.clock.install();
  await enter('client@example.com');
  await expect(page).toHaveURL(home);
  await open(page, `${urlWith(priya)}?attachJobDescriptionMode=true`);
  await page.getByRole('button', { name: 'Review / Edit' }).last().click();
  await press(page, 'Edit About me');
  await page.getByRole('textbox', { name: 'Tell us about yourself' }).fill('Nobody knows of my illness.');
  const dayMs = 24 * 3_600_000;
  // Both clocks move by 24 hours, 86,400,000 ms, here for the server and below for the page. With
  // the token request set to answer 401, resuming the phone ends the session and leads to the
  // login page.
  sandbox.world.clockOffsetMs = dayMs;
  sandbox.world.failNext('/api/ionic_authentication/authentication_token', { status: 401 });
  await page.clock.setSystemTime(Date.now() + dayMs);
  await page.evaluate(() => window.phone.resume());
  await expect(page).toHaveURL(login);

  await fillIn(page, 'colin.frost@example.com');
  await logInButton(page).click();
  await expect(page).toHaveURL(home);
  await open(page, '/private-jobs/create/review');
  // Waiting for the heading comes first: a count of zero would also hold on a page that hasn't
  // rendered yet.
  await heading(page, 'Job description preview');
  await expect(page.getByText('Nobody knows of my illness.')).toHaveCount(0);
});
