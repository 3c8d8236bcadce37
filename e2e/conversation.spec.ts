import type { Page } from '@playwright/test';
import { Users } from '../sandbox/accounts/users.ts';
import { Channels } from '../sandbox/chat-service/channels.ts';
import { Conversations } from '../sandbox/chat/conversations.ts';
import { Jobs } from '../sandbox/jobs/records.ts';
import { expect, home, open, pressPhoneBack, type Sandbox, takeBreath, test } from './test.ts';

const urlBetween = ({ world }: Sandbox, ...emails: string[]) => {
  const [one, other] = emails.map(email => world.get(Users).named(email));
  return `/conversation/${world.get(Conversations).between(one!, other!)!.channelUrl}`;
};
const box = (page: Page) => page.getByRole('textbox', { name: 'Message' });
const send = async (page: Page, text: string) => {
  await box(page).fill(text);
  await page.getByRole('button', { name: 'send message' }).click();
};

test('two people write to each other, and see it at once', async ({
  page,
  join,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  const url = urlBetween(sandbox, 'client@example.com', 'worker@example.com');
  await signIn('client@example.com');
  await page.waitForURL(home);
  const ana = await join('worker@example.com');
  await Promise.all([page.goto(url), ana.goto(url)]);
  await expect(page.getByText('Shall we plan the first session for Tuesday?')).toBeInViewport();
  await expectAccessible();

  await box(ana).fill('I can bring <b>soup</b>');
  await expect(page.getByText('is typing...')).toBeVisible();
  await ana.getByRole('button', { name: 'send message' }).click();
  await expect(page.getByText('I can bring <b>soup</b>')).toBeInViewport();
  await expect(page.getByText('is typing...')).toBeHidden();
  const mine = ana.locator('app-chat-bubble', { hasText: 'I can bring <b>soup</b>' });
  const readSigns = ana.getByRole('img', { name: 'message read' });
  await expect(mine.locator(readSigns)).toBeVisible();
  const drawings = await readSigns.locator('svg').evaluateAll(signs => signs.map(sign => sign.innerHTML));
  expect(new Set(drawings).size, 'the sign follows the message').toBe(1);
  await expect(mine).toHaveCount(1);
  await expect(box(ana)).toBeFocused();
  await expect(mine).toContainText(/^You/);
  await expect(page.getByRole('log').locator('app-chat-bubble').last()).toContainText(/^Ana T\./);

  await test.step('what the chat refuses stays in the box', async () => {
    await send(page, 'You idiot');
    await page.getByRole('button', { name: 'Ok' }).click();
    await expect(box(page)).toHaveValue('You idiot');
    await expect(page.locator('app-chat-bubble', { hasText: 'You idiot' })).toHaveCount(0);
  });

  await test.step('older messages come in front, and the view keeps its place', async () => {
    await page.getByRole('button', { name: 'Show older messages' }).scrollIntoViewIfNeeded();
    const oldest = page.locator('app-chat-bubble').first();
    const id = await oldest.getAttribute('id');
    await page.getByRole('button', { name: 'Show older messages' }).click();
    await expect(page.locator('app-chat-bubble').first()).not.toHaveAttribute('id', id!);
    await expect(page.locator(`#${id}`)).toBeInViewport();
    await send(ana, 'See you soon');
    await page.getByRole('button', { name: 'Show unread messages' }).click();
    await expect(page.getByText('See you soon')).toBeInViewport();
  });
});

test('a client sends a job to a new worker, who has an answer at hand', async ({ page, join, sandbox, signIn }) => {
  const dan = sandbox.world.get(Users).named('dan.petrov@example.com');
  await signIn('client@example.com');
  await page.waitForURL(home);
  await page.goto(`/search/view/${dan.id}`);
  await page.getByRole('button', { name: /contact/i }).click();
  await page.getByRole('button', { name: 'I understand' }).click();
  await expect(page.getByText('Conversation starter')).toBeVisible();
  await page.getByRole('button', { name: 'Send to Dan' }).first().click();
  await page.getByRole('button', { name: 'View message in inbox' }).click();
  await expect(page.getByText('Hi, I’m Mara. I wanted to discuss a support need.')).toBeVisible();
  await page.reload();
  await page.getByRole('button', { name: 'View recommended workers' }).click();
  await expect(page).toHaveURL(/\/private-jobs\/recommended-workers\//);
  await expect(page.getByText('Shared with')).toBeVisible();
  await expect(page.locator('app-recommended-workers').getByText('Privately shared')).toBeHidden(); // the job is public
  await page.goBack();

  const worker = await join('dan.petrov@example.com');
  await worker.goto(urlBetween(sandbox, 'client@example.com', 'dan.petrov@example.com'));
  await worker.getByRole('button', { name: 'I understand' }).click();
  await worker
    .getByRole('button', { name: /^Suggested reply/ })
    .first()
    .click();
  await expect(box(worker)).toHaveValue(/Mara/);
  await worker.getByRole('button', { name: 'send message' }).click();
  await expect(page.locator('app-chat-bubble').last()).toContainText('Mara');

  // Who takes a suggestion out of the box again answers in their own words.
  const { world } = sandbox;
  const client = world.get(Users).named('client@example.com');
  const channels = world.get(Channels);
  const { channelUrl } = world.get(Conversations).between(client, dan)!;
  const { id } = world.get(Jobs).all.find(job => job.client === client && !job.outcome)!;
  const data = JSON.stringify({ posted_job_id: id });
  channels.post(channels.byUrl(channelUrl)!, { message: '', customType: 'job', data }, client);
  await worker.getByRole('button', { name: /can’t help with this job/ }).click();
  await box(worker).fill('');
  await send(worker, 'Yes, that suits me well!');
  await expect(page.getByText('Yes, that suits me well!')).toBeVisible();
  await expect(box(worker)).toHaveValue('');
  await expect(worker.locator('ion-modal')).toHaveCount(0);
  expect(world.calls.filter(({ name }) => name === 'createConversationsQuickReply')).toHaveLength(1);
});

test('who blocks somebody hears nothing more, until they change their mind', async ({
  page,
  join,
  sandbox,
  signIn,
}) => {
  await signIn('client@example.com');
  await page.waitForURL(home);
  sandbox.world.delayNext('sendbirdChannelDetail', 20_000); // who opens the info before the record has come
  await page.goto(urlBetween(sandbox, 'client@example.com', 'worker@example.com'));
  await page.getByRole('button', { name: 'show info' }).click();
  await page.getByText('Block', { exact: true }).click();
  const block = page.locator('app-user-block-modal').getByRole('button', { name: 'Block' });
  // A last look at who it is.
  await page.locator('app-user-block-modal').getByRole('button', { name: 'Ana T.' }).click();
  await expect(page.getByRole('heading', { name: 'Ana T.', level: 2 })).toBeInViewport();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await page.goBack();
  await page.getByRole('button', { name: 'show info' }).click();
  await page.getByText('Block', { exact: true }).click();
  sandbox.world.failNext(
    '/api/v1/incidents/users/' + sandbox.world.get(Users).named('worker@example.com').id + '/blocks',
    {
      status: 500,
    },
  );
  await block.click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await takeBreath(page);
  await block.click();
  await expect(page.getByText('You have blocked Ana T.')).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.locator('app-user-block-modal')).toHaveCount(0);
  await pressPhoneBack(page);
  await expect(page.locator('app-chat-info')).toHaveCount(0);
  await expect(box(page)).toBeHidden();

  const worker = await join('worker@example.com');
  await open(worker, new URL(page.url()).pathname);
  await expect(worker.getByRole('heading', { name: 'Mara K. blocked you.' })).toBeVisible();
  await page.getByRole('button', { name: 'Unblock' }).click();
  await page.locator('app-user-block-modal').getByRole('button', { name: 'Unblock' }).click();
  await send(page, 'I pressed the wrong button');
  await expect(worker.getByText('I pressed the wrong button')).toBeVisible();
  await send(worker, 'No harm done');
  await expect(page.getByText('No harm done')).toBeVisible();
});

test('a broken line loses neither messages nor their order, nor what was typed', async ({ page, sandbox, signIn }) => {
  const url = urlBetween(sandbox, 'client@example.com', 'worker@example.com');
  const channels = sandbox.world.get(Channels);
  const channel = channels.byUrl(url.replace('/conversation/', ''))!;
  const ana = sandbox.world.get(Users).named('worker@example.com');
  const write = (message: string) => channels.post(channel, { message, customType: 'message' }, ana);
  await signIn('client@example.com');
  await page.waitForURL(home);
  await page.goto(url);
  await expect(page.getByText('Shall we plan the first session for Tuesday?')).toBeInViewport();
  await box(page).fill('Half a thought');
  channels.type(channel, ana, true);
  await expect(page.getByText('is typing...')).toBeVisible();

  channels.breakLine(true);
  channels.type(channel, ana, false);
  write('The first');
  write('The second');
  channels.breakLine(false);
  write('The third');
  const lastThree = async () => (await page.locator('app-chat-bubble .text').allTextContents()).slice(-3);
  await expect.poll(lastThree).toEqual(['The first', 'The second', 'The third']);
  await expect(page.getByText('is typing...')).toBeHidden();
  await expect(box(page)).toHaveValue('Half a thought');

  await page.reload();
  await expect(box(page)).toHaveValue('Half a thought');
  await page.getByRole('button', { name: 'back', exact: true }).click();
  await expect(box(page)).toHaveCount(0);
  await open(page, url);
  await expect(box(page)).toHaveValue('Half a thought');
  await send(page, 'A whole one');
  await expect(page.locator('app-chat-bubble').last()).toContainText('A whole one');
  await box(page).fill('  ');
  await expect(page.getByRole('button', { name: 'open message actions' })).toBeVisible();
  await open(page, '/tabs/inbox');
  await expect(box(page)).toHaveCount(0);
  await open(page, url);
  await expect(box(page)).toHaveValue('');
  await box(page).fill('For Ana alone');
  await page.goto('/logout');
  await expect(page).toHaveURL(/login$/);
  expect(await page.evaluate(() => JSON.stringify(sessionStorage))).not.toContain('For Ana alone');
  await signIn('worker@example.com');
  await page.waitForURL(home);
  await open(page, url);
  await expect(box(page)).toHaveValue('');
});

test('a message whose answer is lost stands there once', async ({ page, sandbox, signIn }) => {
  await signIn('client@example.com');
  await page.waitForURL(home);
  await page.goto(urlBetween(sandbox, 'client@example.com', 'worker@example.com'));
  await expect(page.getByText('Shall we plan the first session for Tuesday?')).toBeInViewport();
  const loseAnswer = () =>
    page.route('**/chat/send**', async route => (await route.fetch(), await route.abort()), { times: 1 });
  await loseAnswer();
  await send(page, 'I bring the cake');
  await expect(box(page)).toHaveValue('');

  await loseAnswer();
  await page.route('**/chat/messages**', route => route.abort());
  await takeBreath(page);
  await send(page, 'And the candles');
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(box(page)).toHaveValue('And the candles');
  await page.unroute('**/chat/messages**');
  await takeBreath(page);
  await page.getByRole('button', { name: 'send message' }).click();
  await expect(box(page)).toHaveValue('');
  const all = sandbox.world.get(Channels).all.flatMap(({ messages }) => messages);
  for (const text of ['I bring the cake', 'And the candles']) {
    await expect(page.locator('app-chat-bubble', { hasText: text })).toHaveCount(1);
    expect(all.filter(({ message }) => message === text)).toHaveLength(1);
  }

  await loseAnswer();
  await page.route('**/chat/messages**', route => route.abort());
  await takeBreath(page);
  await send(page, 'That suits me');
  await page.getByRole('button', { name: 'Ok' }).click();
  await page.unroute('**/chat/messages**');
  await box(page).fill('');
  await takeBreath(page);
  await send(page, 'That suits me'); // the next day, too
  await expect(page.locator('app-chat-bubble', { hasText: 'That suits me' })).toHaveCount(2);
});

test('what is written while an earlier message is still on its way stays in the box', async ({
  page,
  sandbox,
  signIn,
}) => {
  const url = urlBetween(sandbox, 'client@example.com', 'worker@example.com');
  const visit = async () => {
    await open(page, url);
    await expect(page.getByText('Shall we plan the first session for Tuesday?')).toBeInViewport();
  };
  const leave = async () => {
    await page.getByRole('button', { name: 'back', exact: true }).click();
    await expect(box(page)).toHaveCount(0);
  };
  await signIn('client@example.com');
  await page.waitForURL(home);
  await visit();
  sandbox.world.delayNext('/chat/send', 4000);
  const sent = page.waitForResponse('**/chat/send**');
  await send(page, 'I am off to the shop');
  await leave();
  await visit();
  await box(page).fill('Do you need');
  await (await sent).finished();
  await expect(page.getByText('I am off to the shop')).toBeVisible();
  await leave();
  await visit();
  await expect(box(page)).toHaveValue('Do you need');
});

test('a second job is shared into a chat that stayed in the stack', async ({ page, sandbox, signIn }) => {
  const url = urlBetween(sandbox, 'client@example.com', 'priya.nair@example.com');
  const client = sandbox.world.get(Users).named('client@example.com');
  const jobs = sandbox.world
    .get(Jobs)
    .all.filter(job => job.client === client && job.kind === 'public' && !job.outcome);
  await signIn('client@example.com');
  await page.waitForURL(home);
  for (const job of jobs.slice(0, 2)) {
    await open(page, `${url}?showConversationStarter=true&shareJob=${job.id}`);
    await expect(page.getByRole('heading', { name: job.title })).toBeVisible(); // not the last one any more
    await page.getByRole('button', { name: 'Share with Priya' }).click();
    await page.getByRole('button', { name: 'Ok' }).click();
    await page.waitForURL(`**/jobs/view/${job.id}/**`);
  }
  await page.goBack();
  await expect(page.getByRole('heading', { name: 'Priya N.', level: 1 })).toBeVisible();

  // One that was filled meanwhile gives way to the others.
  jobs[2]!.outcome = 'fulfilled';
  await open(page, `${url}?showConversationStarter=true&shareJob=${jobs[2]!.id}`);
  await expect(page.getByText('This job isn’t open any more.')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Share a new job description' })).toBeVisible();

  // Who goes on in a chat doesn't introduce herself once more.
  for (const name of [/^Review (?!\/)/, /^Review \/ Edit/]) {
    await open(page, url);
    await page.getByRole('button', { name: 'open message actions' }).click();
    await page.getByRole('button', { name: 'Attach job description' }).click();
    await page.getByRole('button', { name }).first().click();
    await page.getByRole('button', { name: /^Share (with|privately with) Priya$/ }).click();
    await expect(page.locator('app-chat-bubble').last()).toBeInViewport();
  }
  const shared = sandbox.world.calls.filter(({ name }) => name === 'sharePostedJob');
  expect(shared.slice(-2)).toMatchObject([{ input: { input: { body: '' } } }, { input: { input: { body: '' } } }]);
});

test('words about a session that could not be sent are there to send again', async ({ page, sandbox, signIn }) => {
  const words = 'The walk to the harbour was lovely, thank you.';
  await signIn('client@example.com');
  await page.waitForURL(home);
  await page.goto(urlBetween(sandbox, 'client@example.com', 'worker@example.com'));
  const feedback = page.getByRole('textbox', { name: 'Your feedback' });
  const share = page.getByRole('button', { name: 'Share', exact: true });
  await page.getByRole('button', { name: 'Share feedback' }).click();
  await feedback.fill(words);
  sandbox.world.failNext('updateSessionImpression', new Error('Out of order'));
  await share.click();
  await page.getByRole('button', { name: 'Ok', exact: true }).click();
  await page.getByRole('button', { name: 'Share feedback' }).click();
  await expect(feedback).toHaveValue(words);
  await share.click();
  await expect(page.getByText(`Your feedback: ${words}`)).toBeVisible();
});
