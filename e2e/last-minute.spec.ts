import type { Page } from '@playwright/test';
import { Agreements } from '../sandbox/agreements/records.ts';
import { Users } from '../sandbox/accounts/users.ts';
import { Refusal } from '../sandbox/domain.ts';
import { type Job, Jobs } from '../sandbox/jobs/records.ts';
import { LiveSubscriptions } from '../sandbox/live/cable.ts';
import { tellOffers } from '../sandbox/last-minute/offers.ts';
import type { World } from '../sandbox/world.ts';
import { expect, home, open, press, test } from './test.ts';

const dismiss = (page: Page, text: string) =>
  page.getByRole('alertdialog').filter({ hasText: text }).getByRole('button', { name: 'Ok' }).click();

function offer(world: World, jobId: string, email: string, amount: number): void {
  const job = world.get(Jobs).byId(jobId)!;
  world.get(Jobs).request({ job, worker: world.get(Users).named(email), by: 'worker', message: 'I can come.', amount });
  tellOffers(world, job);
}

test('a client finds help for tomorrow: offers arrive and go again, and one is booked', async ({
  page,
  join,
  sandbox: { world },
  signIn,
  expectAccessible,
}) => {
  await signIn('client@example.com');
  await page.waitForURL(home);
  await open(page, '/flex/jobs/create/info?source=jobs');
  await expectAccessible();
  await press(page, 'Create Last Minute Job');
  await press(page, 'Post Job');
  await dismiss(page, 'Please fill in highlighted fields');
  await expectAccessible();
  await page.getByRole('textbox', { name: 'Job title' }).fill('Lift to the eye clinic');
  await page.getByRole('radio', { name: 'Today' }).click();
  await page.getByRole('textbox', { name: 'Start time' }).click();
  await page.locator('app-sheet').getByRole('button', { name: 'Done' }).click();
  await page.getByRole('textbox', { name: 'Describe the support required' }).fill('Drive me there and back, please.');
  await press(page, 'Post Job'); // for a time that has passed
  await dismiss(page, 'Please fill in highlighted fields');
  await expect(page.getByText('must be 4 to 48 hours from now')).toBeVisible();
  await page.getByRole('radio', { name: 'Tomorrow' }).click();
  await expect(page.getByText('must be 4 to 48 hours from now')).toHaveCount(0);
  world.failNext('flexJobCreateUpdate', new Error('Out of order'));
  await press(page, 'Post Job');
  await dismiss(page, "There's been an error processing your job post.");
  await page.route('**/graphql', async route => {
    if (!route.request().postData()?.includes('flexJobCreateUpdate')) return route.fallback();
    await route.fetch();
    await route.abort(); // the job is there, though nobody says so
  });
  await press(page, 'Post Job');
  await dismiss(page, 'It may have been posted. Look under your jobs before you try again.');
  await press(page, 'Cancel');
  await page.getByRole('button', { name: 'Lift to the eye clinic' }).click();
  await expect(page.getByText('Posted to nearby workers')).toBeVisible();
  expect(world.get(Jobs).all.filter(({ title }) => title === 'Lift to the eye clinic')).toHaveLength(1);
  await expect(page.getByText('None received yet')).toBeVisible();
  const jobId = new URL(page.url()).pathname.split('/').at(-1)!;

  const worker = await join('worker@example.com');
  await open(worker, `/flex/jobs/open/carer/${jobId}`);
  await press(worker, 'Make an offer');
  const rate = worker.getByRole('textbox', { name: 'Your offer' }).first(); // the kit lays a copy over a field that it moves
  await worker.getByRole('textbox', { name: /^Tell/ }).fill('I live around the corner.');
  await rate.fill('35.99');
  await press(worker, 'Send offer');
  await dismiss(worker, 'The current minimum rate is $36');
  await rate.fill('64.35');
  await expect(worker.getByText('$57.92')).toBeVisible();
  await press(worker, 'Send offer');
  await expect(worker.getByText('$64.35 per Hour')).toBeVisible();
  const offers = page.locator('app-worker-bid');
  await expect(offers).toContainText('$64.35');
  expect(world.get(Jobs).repliesTo(world.get(Jobs).byId(jobId)!)[0]!.amount).toBe(64.35);

  await press(worker, 'Withdraw Offer');
  await worker.locator('ion-popover').getByRole('button', { name: 'Withdraw Offer' }).click();
  await expect(offers).toHaveCount(0);
  await expect(worker.locator('ion-loading')).toHaveCount(0);
  await press(worker, 'Make an offer');
  await worker.getByRole('textbox', { name: /^Tell/ }).fill('I live around the corner.');
  // A look at the job keeps what is being typed, and a lost answer was one.
  await rate.fill('64.50');
  const isRead = worker.waitForResponse(response => !!response.request().postData()?.includes('postedJob('));
  await worker.evaluate(() => window.phone.resume());
  await isRead;
  await expect(rate).toHaveValue('64.50');
  await rate.fill('64.35');
  await worker.route(
    '**/graphql',
    async route => {
      if (!route.request().postData()?.includes('workerFlexJobs')) return route.fallback();
      await route.fetch();
      await route.abort();
    },
    { times: 1 },
  );
  await press(worker, 'Send offer');
  for (const name of ['priya.nair', 'tom.becker', 'wei.zhang', 'new-worker'])
    offer(world, jobId, `${name}@example.com`, 60);
  await expect(page.getByText('5/5 received, time to decide!')).toBeVisible();
  await expect(page.getByText('Closed to new offers (5 received)')).toBeVisible();
  await expectAccessible();

  await press(worker, 'Withdraw Offer');
  await press(page, 'Instant book Ana T.');
  await page.getByRole('button', { name: 'Confirm' }).dblclick();
  await expect(page.getByText('Ana T. has been booked for your job')).toBeVisible();
  const agreed = world.get(Agreements).all.filter(agreement => agreement.jobId === jobId);
  expect(agreed.map(({ worker, agreementRates }) => [worker.email, agreementRates[0]!.rateCents])).toEqual([
    ['worker@example.com', 6435],
  ]);
  expect(world.outbox.filter(({ text }) => text.endsWith('is filled.'))).toHaveLength(4);
  await expectAccessible();
  await press(page, 'back');
  await expect(page).toHaveURL(/\/tabs\/jobs/);
  await open(page, `/flex/jobs/open/consumer/${jobId}`); // an old link
  await expect(page.getByText('Ana T. has been booked for your job')).toBeVisible();

  // The worker's page changes by itself, and what they are about to do comes too late.
  await expect(worker.getByText('A service agreement has been automatically created.')).toBeVisible();
  await worker.locator('ion-popover').getByRole('button', { name: 'Withdraw Offer' }).click();
  await dismiss(worker, 'Mara K. has accepted your offer');
  await press(worker, 'back');
  await expect(worker).toHaveURL(/\/tabs\/jobs/);
});

test('who comes too late learns it: the sixth worker, and the client of an offer that is taken back', async ({
  page,
  join,
  sandbox: { world },
  signIn,
  expectAccessible,
}) => {
  const jobs = world.get(Jobs);
  const client = world.get(Users).named('client@example.com');
  const { id: _, uuid: __, ...alike } = jobs.all.find(job => job.client === client && job.kind === 'flex')!;
  const inHours = (hours: number) => new Date(world.now().getTime() + hours * 60 * 60_000);
  const job = jobs.add({ ...alike, title: 'Second job', outcome: undefined, services: [], closes: inHours(4) });
  await signIn('worker@example.com');
  await page.waitForURL(home);
  await open(page, `/flex/jobs/open/carer/${job.id}`);
  await press(page, 'Make an offer');
  await page.getByRole('textbox', { name: /^Tell/ }).fill('I live around the corner.');
  await page.getByRole('textbox', { name: 'Your offer' }).first().fill('60');
  await expectAccessible();
  const validation = { rate: ['Too odd.', 'Too <b>low</b>.'], comment: 'No numbers, please.' };
  world.failNext('workerFlexJobs', new Refusal('Refused', { code: 'VALIDATION_ERROR', validation }));
  await press(page, 'Send offer');
  await dismiss(page, 'Too odd.\nToo <b>low</b>.\nNo numbers, please.');
  await expect(page.getByRole('alertdialog')).toHaveCount(0);

  const names = ['priya.nair', 'tom.becker', 'wei.zhang', 'new-worker', 'hannah.doyle'];
  for (const name of names) offer(world, job.id, `${name}@example.com`, 60);
  await press(page, 'Send offer');
  await dismiss(page, 'This job is no longer available.');
  await expect(page.getByText('This job has received 5 offers and is now closed.')).toBeInViewport();
  await expect(page.getByRole('button', { name: 'Send offer' })).toHaveCount(0);
  await expectAccessible();

  const seeker = await join('client@example.com');
  await open(seeker, `/flex/jobs/open/consumer/${job.id}`);
  await press(seeker, 'Instant book Tom B.');
  await expect(seeker.getByRole('heading', { name: 'Confirm booking with Tom B.' })).toBeVisible();
  const taken = jobs.repliesTo(job).find(({ worker }) => worker.email === 'tom.becker@example.com')!;
  jobs.requests.splice(jobs.requests.indexOf(taken), 1);
  tellOffers(world, job);
  await expect(seeker.locator('app-worker-bid')).toHaveCount(4);
  offer(world, job.id, 'tom.becker@example.com', 90); // for more than the client has read
  await expect(seeker.locator('app-worker-bid')).toHaveCount(5);
  await press(seeker, 'Confirm');
  await dismiss(seeker, 'This offer has changed');
  expect(job.outcome).toBeUndefined();
  await expect(seeker.getByText('$90.00')).toBeVisible();

  await press(seeker, 'Cancel job');
  await press(seeker.locator('ion-modal'), 'Cancel job');
  await expect(seeker.getByText('You cancelled this job')).toBeVisible();
  await page.evaluate(() => window.phone.resume());
  await expect(page.getByText('Job now cancelled.').filter({ visible: true })).toHaveCount(1);
});

test('offers for a job that was left never show on the next one, and a job closes by the clock', async ({
  page,
  sandbox: { world },
  signIn,
}) => {
  await page.clock.install();
  const jobs = world.get(Jobs);
  const client = world.get(Users).named('client@example.com');
  const isOpen = (job: Job) => job.client === client && job.kind === 'flex' && !job.outcome && job.closes > world.now();
  const first = jobs.all.find(isOpen)!;
  const { id: _, uuid: __, ...alike } = first;
  const last = jobs.add({ ...alike, title: 'Last one' });
  const followed = () =>
    [...world.get(LiveSubscriptions).all]
      .filter(({ channel }) => channel === 'JobBidsChannel')
      .map(({ parameters }) => String(parameters['id']));
  world.delayNext('/api/v1/user/cable_token', 6000); // the first page is left before it could listen
  await signIn('client@example.com');
  await page.waitForURL(home);
  await open(page, `/flex/jobs/open/consumer/${first.id}`);
  await expect(page.getByText('Posted to nearby workers')).toBeVisible();
  await open(page, `/flex/jobs/open/consumer/${last.id}`);
  await expect(page.getByRole('heading', { name: 'Last one' }).first()).toBeVisible();
  await expect.poll(followed).toEqual([last.id]);
  offer(world, first.id, 'worker@example.com', 70);
  offer(world, last.id, 'tom.becker@example.com', 50);
  await expect(page.getByText('Tom B.')).toBeVisible();
  await expect(page.getByText('Priya N.')).toBeHidden();
  await expect(page.locator('app-worker-bid').filter({ visible: true })).toHaveCount(1);

  const untilClosed = last.closes.getTime() - world.now().getTime() + 60_000;
  world.clockOffsetMs += untilClosed;
  await page.clock.fastForward(untilClosed);
  await page.evaluate(() => window.phone.resume());
  await expect(page.getByText('This job has expired')).toBeVisible();
  await page.locator('app-consumer-open-job').last().getByRole('button', { name: 'back', exact: true }).click();
  await expect.poll(followed).toEqual([]);
});
