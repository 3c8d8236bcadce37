import { setTimeout as pause } from 'node:timers/promises';
import type { Page } from '@playwright/test';
import { Conversations } from '../sandbox/chat/conversations.ts';
import { Jobs } from '../sandbox/jobs/records.ts';
import { JobDrafts } from '../sandbox/post-jobs/drafts.ts';
import type { World } from '../sandbox/world.ts';
import { Refusal } from '../sandbox/domain.ts';
import { type User, Users } from '../sandbox/accounts/users.ts';
import { expect, field, home, open, press, pressPhoneBack, test } from './test.ts';

const email = 'client@example.com';
const tick = (page: Page, name: string | RegExp) => page.getByRole('checkbox', { name }).click();
const heading = (page: Page, name: string) =>
  expect(page.getByRole('heading', { name, exact: true }).last()).toBeVisible();
const draftsIn = (world: World) => world.get(JobDrafts).of(world.get(Users).named(email), 'postedJobPublic');
const newestJob = (world: World) => world.get(Jobs).all.at(-1)!;
const keptIn = (world: World) => JSON.parse(draftsIn(world)[0]!.content).jobObj;

async function startStandardJob(page: Page): Promise<void> {
  await press(page, 'Post a job');
  await page.getByRole('button', { name: /^Standard/ }).click();
}

/** Leads past the first steps, to a draft that asks for transport. */
async function askForTransport(page: Page): Promise<void> {
  await startStandardJob(page);
  await tick(page, /^Daily living/);
  await press(page, 'Continue');
  await tick(page, 'Provide transport');
  await press(page, 'Continue');
  await heading(page, 'Transport details');
}

test.beforeEach(async ({ page, signIn }) => {
  await signIn(email);
  await expect(page).toHaveURL(home);
});

test('a client posts a job, and comes back to it after a reload, after an exit and through the browser', async ({
  page,
  sandbox: { world },
  expectAccessible,
}) => {
  await startStandardJob(page);
  await heading(page, 'Support activities');
  await press(page, 'Continue');
  await press(page, 'Ok');
  await expect(page.getByText('Select at least one support service.')).toBeVisible();
  await tick(page, /^Daily living/);
  await expectAccessible();
  await page.reload();
  await expect(page.getByRole('checkbox', { name: /^Daily living/ })).toBeChecked();
  await press(page, 'Continue');
  await tick(page, 'I’m not sure yet');
  await tick(page, 'Provide transport');
  await expect(page.getByRole('checkbox', { name: 'I’m not sure yet' })).not.toBeChecked();
  await press(page, 'Continue');

  await heading(page, 'Transport details');
  await page.goBack();
  await expect(page.getByRole('checkbox', { name: 'Provide transport' }).last()).toBeChecked();
  await press(page, 'Continue');
  await heading(page, 'Transport details');
  await tick(page, 'In the worker’s vehicle');
  await page.getByRole('radio', { name: 'Yes' }).click();
  await expect(field(page, 'Please describe the vehicle requirements')).toBeInViewport();
  await field(page, 'Please describe the vehicle requirements').fill('Room for a walking frame');
  await expectAccessible();
  await page.reload();
  await expect(field(page, 'Please describe the vehicle requirements')).toHaveValue('Room for a walking frame');
  await press(page, 'Continue');
  await expect(page.getByRole('searchbox', { name: 'Where do you want support?' })).toHaveValue('Newtown NSW 2042');
  await press(page, 'Continue');

  await heading(page, 'Frequency, dates and times');
  // Who changes their mind owes no answer to the questions that are gone.
  await page.getByRole('radio', { name: /^Ongoing/ }).click();
  await page.getByRole('radio', { name: 'One-off' }).click();
  await page.getByRole('spinbutton', { name: 'Estimated total hours' }).fill('1.5');
  await page.getByRole('radio', { name: "I'm flexible" }).click();
  await expectAccessible();
  await press(page, 'Continue');

  await heading(page, 'Support details');
  // The last words are still on their way when the client comes back.
  await page.route('**/graphql', async route => {
    if (route.request().postData()?.includes('A lift to the pool')) await pause(1000);
    await route.fallback();
  });
  await field(page, 'Give your job a title').fill('A lift to the pool');
  await press(page, 'back');
  await press(page, 'EXIT');
  await expect(page).toHaveURL(/tabs\/jobs\/consumer/);
  await page.getByRole('button', { name: /^Standard/ }).click();
  await press(page, 'Resume');
  await heading(page, 'Support details');
  await expect(field(page, 'Give your job a title')).toHaveValue('A lift to the pool');
  await field(page, 'What will the support worker do?').fill('Drive me there and back, please.');
  await press(page, 'Continue');

  await heading(page, 'Preferences');
  await field(page, 'What preferred qualities').fill('A careful driver.');
  await page.goBack();
  await heading(page, 'Support details');
  await expect(field(page, 'What preferred qualities')).toHaveCount(0);
  await page.goForward();
  await expect(field(page, 'What preferred qualities')).toHaveValue('A careful driver.');
  await press(page, 'Preview');

  await heading(page, 'Review and post');
  for (const text of ['Mara', '1.5 hours per week', 'Vehicle: Room for a walking frame', 'Flexible on timing'])
    await expect(page.getByText(text, { exact: true })).toBeVisible();
  await expectAccessible();
  const before = world.get(Jobs).all.length;
  await page.getByRole('button', { name: 'Post the job' }).dblclick();
  await expect(page.getByText('Your job has been posted to local workers')).toBeVisible();
  await expectAccessible();
  expect(world.get(Jobs).all.length).toBe(before + 1);
  expect(newestJob(world)).toMatchObject({
    title: 'A lift to the pool',
    transportKind: ['workers'],
    participant: { firstName: 'Mara' },
  });
  expect(draftsIn(world)).toEqual([]);

  // The browser's way back finds no draft any more.
  await page.goBack();
  await expect(page).toHaveURL(/\/tabs\/jobs\/consumer$/);
  await expect(page.getByRole('button', { name: 'A lift to the pool' })).toBeVisible();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

test('several kinds of support become several drafts', async ({ page, sandbox: { world }, expectAccessible }) => {
  await startStandardJob(page);
  await tick(page, /^Personal care/);
  await tick(page, /^Nursing/);
  await press(page, 'Continue');
  await tick(page, 'Showering, toileting & dressing');
  await press(page, 'Continue');
  await heading(page, 'Job recommendations');
  await expect(page.getByRole('radio', { name: 'Yes, create two jobs (recommended)' })).toBeChecked();
  await expectAccessible();
  world.failNext('supportActivity', new Error('Out of order'));
  await press(page, 'Create drafts');
  await press(page, 'Ok');
  await press(page, 'Create drafts');
  await heading(page, 'Add details and post your jobs');
  await expectAccessible();
  await page.getByRole('button', { name: 'Nursing' }).click();
  await heading(page, 'Location');
  expect(draftsIn(world)).toHaveLength(2);
});

test('nothing is lost while the server fails at each save, and a refused text is shown where it can be changed', async ({
  page,
  sandbox: { world },
}) => {
  await askForTransport(page);
  await press(page, 'Continue');
  await press(page, 'Continue');
  await page.getByRole('radio', { name: 'One-off' }).click();
  await page.getByRole('spinbutton', { name: 'Estimated total hours' }).fill('2');
  await page.getByRole('radio', { name: "I'm flexible" }).click();
  let isFailing = true;
  await page.route('**/graphql', route =>
    isFailing && route.request().postData()?.includes('userDraftCreateDeleteUpdateInput')
      ? route.fulfill({ json: { errors: [{ message: 'Out of order' }] } })
      : route.fallback(),
  );
  await press(page, 'Continue');
  await press(page, 'Ok'); // told once, not at each pause in typing
  await field(page, 'Give your job a title').fill('A lift');
  await field(page, 'What will the support worker do?').fill('Drive me there and back, please.');
  await press(page, 'back');
  await expect(page.getByRole('alertdialog', { name: 'Post a job later?' })).toBeVisible();
  await press(page, 'CONTINUE');
  await expect(field(page, 'What will the support worker do?')).toHaveValue('Drive me there and back, please.');
  isFailing = false;
  await press(page, 'Continue');
  await press(page, 'Preview');
  await heading(page, 'Review and post');
  await expect.poll(() => keptIn(world).jobDescription).toBe('Drive me there and back, please.');

  await expect(page.getByText('Driving to appointments and activities.')).toBeVisible();
  const validation = { title: ['Leave out phone numbers'] };
  world.failNext('postedJobCreateUpdate', new Refusal('Refused', { code: 'VALIDATION_ERROR', validation }));
  await press(page, 'Post the job');
  await press(page, 'Ok');
  await expect(page.getByText('Leave out phone numbers')).toBeVisible();
  await press(page, 'Continue');
  await press(page, 'Ok');
  await field(page, 'Give your job a title').fill('A lift to the pool');
  await press(page, 'Continue');
  await press(page, 'Back');
  await expect(page.getByText('Leave out phone numbers')).toHaveCount(0);
  await press(page, 'Continue');
  await field(page, 'What preferred qualities').fill('Kind');
  await press(page, 'Preview');
  await press(page, 'Post the job');
  await press(page, 'Ok');
  await expect(page.getByText('is too short (minimum is 10 characters)')).toBeVisible();
  await field(page, 'What preferred qualities').fill('Somebody kind');
  await press(page, 'Preview');

  // The job arrives, and its answer is lost on the way.
  const before = world.get(Jobs).all.length;
  await page.route('**/graphql', async route => {
    if (!/"create".*"Somebody kind"/.test(route.request().postData() ?? '')) return route.fallback();
    await route.fetch();
    await route.abort();
  });
  await press(page, 'Post the job');
  await expect(page.getByRole('alertdialog')).toContainText('It may have been posted. Look under your jobs');
  expect(world.get(Jobs).all.length).toBe(before + 1);
});

test('a client changes the texts of a posted job, and leaves another as it was', async ({
  page,
  sandbox: { world },
}) => {
  const job = world.get(Jobs).all.find(({ client, kind }) => client.email === email && kind === 'public')!;
  const address = `/post-jobs/edit-job/public/${job.id}/edit-details-preferences?mode=edit`;
  await open(page, address);
  const title = field(page, 'Give your job a title');
  await expect(title).toHaveValue(job.title);
  await title.fill('Not this');
  await pressPhoneBack(page);
  await press(page, 'Go back');
  await expect(title).toHaveValue('Not this');
  await press(page, 'Cancel');
  await expect(title).toHaveCount(0);
  await open(page, address);
  await expect(title).toHaveValue(job.title);
  await title.fill('');
  await press(page, 'Continue');
  await press(page, 'Ok');
  await title.fill('Walks and coffee');
  await press(page, 'Continue');
  await expect(page.getByText('2 of 2')).toBeVisible();
  await press(page, 'Save changes');
  await press(page, 'OK');
  await expect(page).toHaveURL(new RegExp(`/jobs/view/${job.id}`));
  expect(job).toMatchObject({ title: 'Walks and coffee', kind: 'public' });
  await page.goBack();
  await heading(page, 'Edit support details and preferences');
  await expect(title).toHaveValue('Walks and coffee');
});

test('a private job reaches the chat from which it came, although another was opened meanwhile', async ({
  page,
  sandbox: { world },
}) => {
  const [mara, ana] = [email, 'worker@example.com'].map(name => world.get(Users).named(name)) as [User, User];
  const chats = world.get(Conversations);
  const url = `/conversation/${chats.between(mara, ana)!.channelUrl}`;
  const other = chats.of(mara).find(chat => !chat.userIds.includes(ana.id))!;
  await open(page, `${url}?showConversationStarter=true&workerId=${ana.id}`);
  await press(page, 'Share a new job description');
  await expect(page.getByText('1 of 5')).toBeVisible();
  await tick(page, /^Nursing/);
  await press(page, 'Continue');
  await expect(page.getByRole('searchbox')).toHaveValue('Newtown NSW 2042');
  await press(page, 'Continue');
  await page.getByRole('radio', { name: 'One-off' }).click();
  await page.getByRole('spinbutton', { name: 'Estimated total hours' }).fill('2');
  await page.getByRole('radio', { name: "I'm flexible" }).click();
  await press(page, 'Continue');
  await field(page, 'Give your job a title').fill('Wound care');
  await field(page, 'What will the support worker do?').fill('Change the dressing on my foot.');
  await press(page, 'Preview');
  await heading(page, 'Review and share');
  await open(page, `/conversation/${other.channelUrl}`);
  await expect(page.getByRole('textbox', { name: 'Message' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Share the job' })).toHaveCount(0);
  await page.goBack();
  await heading(page, 'Review and share');
  const before = world.get(Jobs).all.length;
  world.failNext('sharePostedJob', new Error('Out of order'));
  await press(page, 'Share the job');
  await press(page, 'Retry');
  await expect(page).toHaveURL(new RegExp(url));
  await expect(page.locator('app-chat-bubble').last()).toContainText('I wanted to discuss a support need.');
  expect(world.get(Jobs).all.length).toBe(before + 1);
  expect(newestJob(world)).toMatchObject({ kind: 'private', title: 'Wound care' });
  expect(
    world
      .get(Jobs)
      .sharesOf(newestJob(world))
      .map(({ worker }) => worker.email),
  ).toEqual([ana.email]);
});

test('a private draft survives a failed read, loses what is unticked, and ends in the chat when it could not be shared', async ({
  page,
  sandbox: { world },
}) => {
  const [mara, ana] = [email, 'worker@example.com'].map(name => world.get(Users).named(name)) as [User, User];
  const url = `/conversation/${world.get(Conversations).between(mara, ana)!.channelUrl}`;
  const jobObj = {
    basicSocial: true,
    title: 'A lift to the pool',
    jobDescription: 'Drive me there and back, please.',
    frequency: 'once_off',
    scheduling: 'flexible',
    estimatedHoursPerWeek: 2,
    searchFilter: { basicSearch: ['basic_transport'], suburb: { idx: mara.postCodeGeoId, txt: 'Newtown NSW 2042' } },
  };
  const navigationTracker = { navigationValue: 'when', subNavigationValue: 'location' };
  const drafts = world.get(JobDrafts);
  drafts.add({ client: mara, kind: 'postedJobPrivate', content: JSON.stringify({ jobObj, navigationTracker }) });
  const kept = () => drafts.of(mara, 'postedJobPrivate').map(({ content }) => JSON.parse(content).jobObj.title);

  await open(page, `${url}?showConversationStarter=true&workerId=${ana.id}`);
  await press(page, 'Share a new job description');
  world.failNext('clientPostedJobsServiceCategories', new Error('Out of order'));
  await press(page, 'Resume');
  await press(page, 'Cancel');
  await expect(page).toHaveURL(new RegExp(url));
  await press(page, 'Share a new job description');
  world.failNext('clientPostedJobsServiceCategories', new Error('Out of order'));
  await press(page, 'Resume');
  await press(page, 'Retry');
  await heading(page, 'Location');
  expect(kept()).toEqual(['A lift to the pool']);

  await press(page, 'Back');
  await heading(page, 'Transport details');
  await press(page, 'Back');
  await press(page, 'Back');
  await tick(page, /^Daily living/);
  await tick(page, /^Nursing/);
  await press(page, 'Continue');
  await heading(page, 'Location');
  await press(page, 'Continue');
  await heading(page, 'Frequency, dates and times');
  await press(page, 'Continue');
  await heading(page, 'Support details');
  await press(page, 'Preview');
  await heading(page, 'Review and share');
  world.failNext('sharePostedJob', new Refusal('Restricted', { code: 'ACTOR_SUSPENDED' }));
  await press(page, 'Share the job');
  await expect(page.getByText('Account restriction notice')).toBeVisible();
  await press(page, 'Close');
  world.failNext('sharePostedJob', new Error('Out of order'));
  await press(page, 'Share the job');
  await press(page, 'Cancel');
  expect(newestJob(world)).toMatchObject({ title: 'A lift to the pool', services: ['basic_nurse'] });
  await page.goBack();
  await heading(page, 'Review and share');
  await press(page, 'Back');
  await expect(page).toHaveURL(new RegExp(url));
  await page
    .locator('app-private-job-list-item', { hasText: 'Nursing services' })
    .getByRole('button', { name: /^Send/ })
    .click();
  await expect.poll(() => world.get(Jobs).sharesOf(newestJob(world)).length).toBe(1);
});

test('several jobs in place of a session know which one they replace', async ({ page, sandbox: { world } }) => {
  await open(page, '/post-jobs/add-job/public/next-incomplete-step?scheduledEventDerivedUniqueId=e-7');
  await tick(page, /^Nursing/);
  await tick(page, /^Allied/);
  await press(page, 'Continue');
  await heading(page, 'Job recommendations');
  await press(page, 'Back');
  await heading(page, 'Support activities');
  await expect(page).toHaveURL(/\/support-activities\?scheduledEventDerivedUniqueId=e-7$/);
  await press(page, 'Continue');
  await press(page, 'Create drafts');
  await heading(page, 'Add details and post your jobs');
  const replaced = draftsIn(world).map(({ content }) => JSON.parse(content).jobObj.scheduledEventDerivedUniqueId);
  expect(replaced).toEqual(['e-7', 'e-7']);
  await expect(page).toHaveURL(/\/success\?scheduledEventDerivedUniqueId=e-7$/);
  await press(page, 'back');
  await expect(page).toHaveURL(/\/tabs\/jobs\/consumer$/);

  // Who comes back for other reasons replaces no session.
  await open(page, '/tabs/jobs/consumer?scheduledEventDerivedUniqueId=e-8');
  await page.getByRole('tab', { name: 'Home' }).click();
  await expect(page).toHaveURL(home);
  await page.getByRole('tab', { name: 'Jobs' }).click();
  await expect(page).toHaveURL(/e-8$/);
  await page.getByRole('tab', { name: 'Jobs' }).click();
  await expect(page).toHaveURL(/\/tabs\/jobs\/consumer$/);
  await page.getByRole('button', { name: 'Nursing' }).click();
  await heading(page, 'Location');
  await expect(page).toHaveURL(/\/location\?draftId=\d+$/);
});
