import type { Page } from '@playwright/test';
import { Agreements } from '../sandbox/agreements/records.ts';
import { Conversations } from '../sandbox/chat/conversations.ts';
import { Jobs } from '../sandbox/jobs/records.ts';
import { pickTimes } from './pick-times.ts';
import { expect, home, open, press, test } from './test.ts';

const email = 'client@example.com';
const segment = (page: Page, name: string) => page.locator('ion-segment-button', { hasText: name });
const card = (page: Page, title: string) =>
  page.locator('app-worker-regular-job-list-item, app-job-tile').filter({ hasText: title }).first();
const fault = (page: Page, name: string, more: object) =>
  page.request.post('/_sandbox/faults', { data: { name, ...more } });

test('a worker saves a job, and applies for it once, also after a failure', async ({
  page,
  signIn,
  sandbox,
  expectAccessible,
}) => {
  const title = 'Shopping and cooking together';
  const applied = page.locator('app-applied-jobs');
  await signIn('worker@example.com');
  await page.getByRole('navigation', { name: 'Manage clients' }).click();
  await press(page, /^Sent - Jobs you’ve applied for/);
  await expect(applied.locator('app-job-tile').first()).toBeVisible();
  await expect(applied).not.toContainText(title);
  await page.getByRole('tab', { name: 'Manage jobs' }).click();
  await card(page, title).getByRole('button', { name: 'Save' }).dblclick();
  await expect(page.getByText('Added to saved jobs')).toBeVisible();
  await press(page, 'Ok');
  await expect(card(page, title).getByRole('button', { name: 'Unsave' })).toBeVisible();
  await segment(page, 'Saved').click();
  await expect(page.locator('app-carer-jobs app-job-tile')).toHaveCount(2);
  await expectAccessible();

  await segment(page, 'Search').click();
  await card(page, title).getByRole('button', { name: 'View details' }).click();
  await expect(page.getByRole('region', { name: title })).toBeVisible();
  await expectAccessible();
  await press(page, 'Message to Apply');
  const letter = page.getByRole('textbox', { name: /why you are suited/ }).first();
  await letter.fill('I like to cook.');
  const warning = page.locator('.warn', { hasText: 'Minimum 25 characters' });
  await expect(warning).toBeHidden();
  await press(page, 'Send Message');
  await expect(warning).toBeVisible();

  const message = 'I like to cook, and Mondays suit me well.';
  await letter.fill(message);
  const jobs = sandbox.world.get(Jobs);
  const { id } = jobs.all.find(job => job.title === title)!;
  await fault(page, `/api/v1/workers/posted_jobs/${id}/posted_job_replies`, { status: 500 });
  await press(page, 'Send Message');
  await expect(page.getByText('Could not send message, please retry later.')).toBeVisible();
  await press(page, 'Ok');
  await expect(letter).toHaveValue(message);
  await page.getByRole('button', { name: 'Send Message' }).dblclick();
  await expect(page.getByRole('heading', { name: 'Great work applying for this job!' })).toBeVisible();
  expect(jobs.requests.filter(request => request.message === message)).toHaveLength(1);

  // What was applied for is no longer saved, and can't be applied for again.
  await press(page, 'Apply for more jobs');
  await segment(page, 'Saved').click();
  await expect(page.locator('app-carer-jobs app-job-tile')).toHaveCount(1);
  await page.getByRole('navigation', { name: 'Manage clients' }).click();
  await expect(applied).toContainText(title);
});

test('who applies for a job that has been filled meanwhile learns of it, and loses no word', async ({
  page,
  signIn,
  sandbox,
}) => {
  const title = 'Shopping and cooking together';
  const jobs = page.locator('app-worker-regular-job-list-item');
  await signIn('worker@example.com');
  await page.getByRole('tab', { name: 'Manage jobs' }).click();
  await card(page, title).getByRole('button', { name: 'View details' }).click();
  await press(page, 'Message to Apply');
  const letter = page.getByRole('textbox', { name: /why you are suited/ }).first();
  await letter.fill('I like to cook, and Mondays suit me well.');
  sandbox.world.get(Jobs).all.find(job => job.title === title)!.outcome = 'fulfilled';
  await press(page, 'Send Message');
  await expect(page.getByRole('alertdialog')).toContainText('This job is no longer available.');
  await press(page, 'Ok');
  await expect(letter).toHaveValue(/^I like to cook/);
  await press(page, 'Cancel');
  await expect(page.getByText('Filled')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Message to Apply' })).toHaveCount(0);
  await press(page, 'back');
  await expect(jobs.first()).toBeVisible();
  await expect(jobs.first()).not.toContainText(title);
});

test('a job that has to be checked, once it was reported, is no longer shown', async ({ page, signIn, sandbox }) => {
  const job = sandbox.world.get(Jobs).all.find(({ title }) => title === 'Shopping and cooking together')!;
  await signIn('worker@example.com');
  await page.waitForURL(home);
  await open(page, `/jobs/view/${job.id}`);
  await press(page, 'report job');
  job.approved = false;
  await press(page, 'It seems unsafe');
  await press(page, 'Ok');
  await expect(page.getByText('Sorry, this job is currently unavailable.')).toBeVisible();
  await press(page, 'back');
  await expect(page.getByRole('heading', { name: 'Relevant jobs' })).toBeVisible();
});

test('words to a client are still there after a way back, and arrive once when their answer is lost', async ({
  page,
  signIn,
  sandbox,
}) => {
  const title = 'Shopping and cooking together';
  const message = 'I like to cook, and Mondays suit me well.';
  const letter = page.getByRole('textbox', { name: /why you are suited/ }).first();
  await signIn('worker@example.com');
  await page.getByRole('tab', { name: 'Manage jobs' }).click();
  await card(page, title).getByRole('button', { name: 'View details' }).click();
  await press(page, 'Message to Apply');
  await letter.fill(message);
  await press(page, 'back');
  await card(page, title).getByRole('button', { name: 'View details' }).click();
  await press(page, 'Message to Apply');
  await expect(letter).toHaveValue(message);

  await page.route('**/posted_job_replies.json', async route => {
    await route.fetch();
    await route.abort();
  });
  await press(page, 'Send Message');
  await expect(page.getByRole('heading', { name: 'Great work applying for this job!' })).toBeVisible();
  expect(sandbox.world.get(Jobs).requests.filter(request => request.message === message)).toHaveLength(1);
});

test('who corrects words to a client that have arrived learns it, and keeps the new ones', async ({
  page,
  signIn,
  sandbox,
}) => {
  const [message, corrected] = ['I like to cook, for $40 an hour.', 'I like to cook, for $60 an hour.'];
  const letter = page.getByRole('textbox', { name: /why you are suited/ }).first();
  await signIn('worker@example.com');
  await page.getByRole('tab', { name: 'Manage jobs' }).click();
  await card(page, 'Shopping and cooking together').getByRole('button', { name: 'View details' }).click();
  await press(page, 'Message to Apply');
  await letter.fill(message);
  await page.route('**/posted_job_replies.json', async route => {
    await route.fetch();
    await route.abort();
  });
  await page.route('**/graphql', route => route.abort()); // nor can anybody look
  await press(page, 'Send Message');
  await expect(page.getByText('Could not send message, please retry later.')).toBeVisible();
  await press(page, 'Ok');
  await page.unroute('**/graphql');
  await letter.fill(corrected);
  await press(page, 'Send Message');
  await expect(page.getByText('Your earlier message has arrived')).toBeVisible();
  await press(page, 'Ok');
  await expect(letter).toHaveValue(corrected);
  const { requests } = sandbox.world.get(Jobs);
  expect(requests.filter(({ message: words }) => [message, corrected].includes(words!))).toHaveLength(1);
});

test('a search narrows the jobs, becomes an alert, and is found again after a job was read', async ({
  page,
  signIn,
  expectAccessible,
}) => {
  await signIn('worker@example.com');
  await page.getByRole('tab', { name: 'Manage jobs' }).click();
  await page.getByRole('searchbox', { name: 'Suburb' }).click();
  await page
    .getByRole('searchbox', { name: /suburb/i })
    .last()
    .fill('Marrickville');
  await page.locator('ion-modal ion-item', { hasText: 'Marrickville' }).click();
  await expect(page.getByRole('heading', { name: '45 jobs' })).toBeVisible();

  await press(page, 'show filters');
  await page.getByRole('checkbox', { name: 'Saturday' }).click();
  await expectAccessible();
  await press(page, 'Search');
  const found = page.getByRole('heading', { name: /^\d+ jobs$/ });
  await expect(found).not.toHaveText('45 jobs');
  const count = (await found.textContent())!;

  await page.locator('app-job-filter-alert-button ion-toggle').click();
  await press(page, 'No, thanks');
  await expect(page.getByText('Job alert off')).toBeVisible();
  await page.locator('app-job-filter-alert-button ion-toggle').click();
  await press(page, 'Yes, please');
  await press(page, 'Close');
  await expect(page.getByText('Job alert on')).toBeVisible();

  // A late answer of the search stays out of the other list, and the search is still there afterwards.
  await fault(page, 'searchJobs', { delayMs: 1500 });
  await press(page, 'Most recent');
  await page.getByRole('radio', { name: 'Closest' }).click();
  await press(page, 'Ok');
  await segment(page, 'Last Minute').click();
  await expect(page.locator('app-worker-flex-job-list-item').first()).toBeVisible();
  await page.waitForTimeout(1600);
  await expect(page.locator('app-worker-regular-job-list-item')).toHaveCount(0);
  await segment(page, 'Search').click();
  await expect(found).toHaveText(count);
  await expect(page.getByRole('progressbar')).toHaveCount(0); // cards that are just coming still grow

  const last = page.locator('app-worker-regular-job-list-item').nth(6);
  await last.getByRole('button', { name: 'View details' }).click();
  await expect(page.getByRole('heading', { name: 'Job details' })).toBeVisible();
  await press(page, 'back');
  await expect(last).toBeInViewport();

  await press(page, 'Back to relevant jobs');
  await expect(page.getByRole('heading', { name: 'Relevant jobs' })).toBeVisible();
});

test('a client shares a job with a worker, and ends it once they are sure', async ({
  page,
  signIn,
  sandbox,
  expectAccessible,
}) => {
  const ownJob = sandbox.world.get(Jobs).all.find(({ client, kind }) => client.email === email && kind === 'private')!;
  ownJob.title = 'Walk 1,500 m';
  await signIn(email);
  await page.getByRole('tab', { name: 'Manage jobs' }).click();
  await expect(page.getByRole('heading', { name: 'Walk 1,500 m' })).toBeVisible();
  await expectAccessible();
  await page.getByRole('button', { name: 'Shopping and cooking together' }).first().click();
  await expect(page.getByText(/\((29|30) days remaining\)/)).toBeVisible();
  await expectAccessible();
  // Somebody has applied: it is too late for changes.
  await expect(page.getByRole('button', { name: 'Edit job' })).toHaveCount(0);

  await segment(page, 'Recommended workers').click();
  await expect(page.getByRole('button', { name: 'Share job' }).first()).toBeVisible();
  await expectAccessible();
  await segment(page, 'Job details').click();

  await press(page, 'Mark Job as filled');
  await press(page, 'Cancel');
  await expect(page.locator('ion-alert')).toHaveCount(0);
  await press(page, 'Mark Job as filled');
  await press(page, 'Ok');
  await press(page, 'Mark filled');
  await expect(page.getByText('Please select an answer')).toBeVisible();
  await page.getByRole('radio', { name: 'I found a worker on Zelvo' }).click();
  await fault(page, 'updatePostedJobStatus', { message: 'broken' });
  await press(page, 'Mark filled');
  await expect(page.getByText('Unable to perform action. Please try again later')).toBeVisible();
  await press(page, 'Ok');
  await press(page, 'Mark Job as filled');
  await press(page, 'Ok');
  await page.getByRole('radio', { name: 'I found a worker on Zelvo' }).click();
  await page.route('**/graphql', async route => {
    if (!route.request().postData()?.includes('updatePostedJobStatus')) return route.fallback();
    await route.fetch();
    await route.abort(); // it is filled, though nobody says so
  });
  await press(page, 'Mark filled');
  await press(page, 'archive job');
  await press(page, 'Ok');
  await expect(page.getByRole('button', { name: 'archive job' })).toHaveCount(0);
  const job = sandbox.world.get(Jobs).all.find(({ reason }) => reason === 'fulfilled_on_platform');
  expect(job).toMatchObject({ outcome: 'fulfilled' });

  await press(page, 'back');
  await segment(page, 'Archive').click();
  await expect(page.getByRole('button', { name: 'Shopping and cooking together' }).first()).toBeVisible();
});

test('a worker fills in, from the job, the agreement that its client asked for', async ({
  page,
  signIn,
  sandbox: { world },
}) => {
  const asked = world.get(Agreements).all.find(({ status }) => status === 'requested')!;
  const conversations = world.get(Conversations);
  const conversation = conversations.between(asked.worker, asked.client)!;
  for (const person of [asked.client, asked.worker]) conversations.write(conversation, person, { message: 'Hello' });
  await signIn(asked.worker.email);
  await page.waitForURL(home);
  await open(page, `/jobs/view/${asked.jobId}`);
  await expect(page.getByText('The client has requested an agreement.')).toBeVisible();
  await press(page, 'Create Agreement');
  await expect(page.getByLabel('Service description')).toHaveValue(/^I am looking for a reliable person/);
  const monday = page.locator('fieldset').filter({ hasText: 'Monday' });
  await monday.getByRole('switch').click();
  await pickTimes(page, monday, 0, '10:00', '12:00');
  await press(page, 'Proceed to next step 3');
  await page.getByLabel('Agreed hourly rate').first().fill('60');
  await press(page, 'Proceed to next step 4');
  await press(page, 'Offer');
  await expect(page.getByRole('alertdialog')).toContainText('Agreement was sent successfully.');
  await press(page, 'Ok');
  await expect(page.getByRole('heading', { name: 'How are we doing?' })).toBeVisible();
  await press(page, 'close');
  await expect(page.getByText('You currently have a pending agreement with this client.')).toBeVisible();
  await expect(page.getByRole('button', { name: 'View Agreement' })).toBeVisible();
  expect(asked).toMatchObject({ status: 'initiated' });
});
