import type { Page } from '@playwright/test';
import { Channels } from '../sandbox/chat-service/channels.ts';
import { expect, open, takeBreath, test } from './test.ts';

const rows = (page: Page) => page.locator('app-inbox app-chat-list ion-item-sliding');
const row = (page: Page, text: string) => rows(page).filter({ hasText: text });

/** What the other person does, as at the sandbox's own page. */
const act = (page: Page, email: string, channel: string, deed: string, more = {}) =>
  page.request.post('/_sandbox/chat', { data: { email, channel, deed, ...more } });

async function openInbox(page: Page): Promise<void> {
  await page.getByRole('tab', { name: /Inbox/ }).click();
  await expect(rows(page).first()).toBeVisible();
}

test('a client brings two workers together, and what they write there reaches everybody at once', async ({
  page,
  join,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  await signIn('client@example.com');
  sandbox.world.delayNext('clientPostedJobs', 500);
  await openInbox(page);
  // What stands above the chats has come with them: nothing moves below a finger any more.
  expect(await page.getByRole('heading', { name: 'Last Minute job' }).isVisible()).toBe(true);
  await expectAccessible();

  const ana = await join('worker@example.com');
  await openInbox(ana);

  await page.getByRole('button', { name: 'new message' }).click();
  await page.getByRole('button', { name: 'Create group' }).last().click();
  await page.getByRole('checkbox', { name: /Ana Torres/ }).click();
  await page.getByRole('button', { name: 'Next' }).click();
  await expect(page.getByRole('alertdialog', { name: 'Select workers' })).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).click();
  await page.getByRole('checkbox', { name: /Tom Becker/ }).click();
  await expect(page.getByText('2 people selected')).toBeVisible();
  await expectAccessible();
  await takeBreath(page);
  await page.getByRole('button', { name: 'Next' }).click();
  await page.getByRole('textbox', { name: 'Group name' }).fill('<b>Night</b> & day');

  // The group is made once, also when the way there breaks off after it.
  await page.request.post('/_sandbox/faults', { data: { name: '/chat/channel', status: 500 } });
  await page.getByRole('button', { name: 'Create', exact: true }).click();
  await expect(page.getByText('Unable to initiate group chat, please try again')).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).click();
  await takeBreath(page);
  await page.getByRole('button', { name: 'Create', exact: true }).click();
  await expect(page).toHaveURL(/\/conversation\//);
  await expect(page.locator('ion-modal')).toHaveCount(0);

  const name = '<b>Night</b> & day';
  await act(page, 'tom.becker@example.com', name, 'write', { text: 'Hello both!' });
  await expect(row(ana, name)).toHaveCount(1);
  await expect(row(ana, name)).toContainText('Hello both!');
  await expect(row(ana, name)).toContainText('1 unread messages');
  await expect(rows(ana).first()).toContainText(name);
});

test('chats stay where they are when a job comes late', async ({ page, sandbox, signIn }) => {
  await signIn('client@example.com');
  sandbox.world.delayNext('clientPostedJobs', 5000);
  await openInbox(page);
  const answered = page.waitForResponse(answer => !!answer.request().postData()?.includes('clientPostedJobs'));
  const before = await rows(page).first().boundingBox();
  await answered;
  await page.waitForTimeout(300);
  expect(await rows(page).first().boundingBox()).toEqual(before);
  await page.getByRole('tab', { name: 'Home' }).click();
  await takeBreath(page);
  await openInbox(page);
  await expect(page.getByRole('heading', { name: 'Last Minute job' })).toBeVisible();
});

test('an archived chat stays away when somebody writes there, and comes back when it is wanted', async ({
  page,
  signIn,
}) => {
  await signIn('worker@example.com');
  await openInbox(page);
  const swipe = async (chat: ReturnType<typeof row>) => {
    const { x, y, width, height } = (await chat.boundingBox())!;
    await page.mouse.move(x + width - 20, y + height / 2);
    await page.mouse.down();
    await page.mouse.move(x + 40, y + height / 2, { steps: 8 });
    await page.mouse.up();
  };
  await swipe(row(page, 'Joan A.'));
  await row(page, 'Joan A.').getByRole('button', { name: 'Archive' }).click();
  await page.getByRole('alertdialog', { name: 'Archive chat?' }).getByRole('button', { name: 'Archive' }).click();
  await page.getByRole('alertdialog', { name: 'Chat archived' }).getByRole('button', { name: 'Ok' }).click();
  await expect(row(page, 'Joan A.')).toHaveCount(0);
  await act(page, 'joan.avery@example.com', 'worker@example.com', 'write', { text: 'The scones are ready' });
  await act(page, 'peter.lam@example.com', 'worker@example.com', 'write', { text: 'I have read it' });
  await expect(rows(page).first()).toContainText('I have read it');
  await expect(row(page, 'Joan A.')).toHaveCount(0);

  await page.getByRole('button', { name: 'menu' }).click();
  await page.getByRole('button', { name: 'View archived chats' }).click();
  const archived = page.locator('app-archived-chat ion-item-sliding');
  await expect(archived).toContainText('The scones are ready');
  await swipe(archived);
  await archived.getByRole('button', { name: 'Unarchive' }).click();
  await page.getByRole('alertdialog', { name: 'Chat unarchived' }).getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByRole('heading', { name: 'No archived chats' })).toBeVisible();
  await page.getByRole('button', { name: 'back', exact: true }).click();
  await expect(row(page, 'Joan A.')).toHaveCount(1);
});

test('a broken line is no empty inbox, and nothing that was written meanwhile is lost', async ({
  page,
  sandbox,
  signIn,
}) => {
  // The app tries again by itself too.
  await page.route('**/conversations/exist**', route => route.fulfill({ status: 500 }));
  await signIn('worker@example.com');
  await page.getByRole('tab', { name: /Inbox/ }).click();
  await expect(page.getByRole('heading', { name: "We can't reach your messages" })).toBeVisible();
  const refused = page.waitForResponse('**/conversations/exist**');
  await page.getByRole('button', { name: 'Try again' }).click();
  await refused; // the app now waits for seconds, so that the next press comes first
  await expect(page.getByRole('heading', { name: "We can't reach your messages" })).toBeVisible();
  await page.unroute('**/conversations/exist**');
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(row(page, 'Mara K.')).toBeVisible();

  const channels = sandbox.world.get(Channels);
  channels.breakLine(true);
  await act(page, 'client@example.com', 'worker@example.com', 'write', { text: 'Are you still there?' });
  await expect(row(page, 'Mara K.')).not.toContainText('Are you still there?');
  channels.breakLine(false);
  await expect(row(page, 'Mara K.')).toContainText('Are you still there?');
});

test('the next person on this phone finds their own chats alone', async ({ page, signIn }) => {
  await signIn('worker@example.com');
  await openInbox(page);
  await expect(row(page, 'Joan A.')).toBeVisible();
  // The chat keeps the last person connected.
  await page.request.post('/_sandbox/faults', { data: { name: '/chat/disconnect', status: 500 } });
  await open(page, '/logout');
  await signIn('client@example.com');
  await openInbox(page);
  await expect(row(page, 'Ana T.')).toBeVisible();
  await expect(row(page, 'Joan A.')).toHaveCount(0);
});

test('who waits for approval reads so, and is led to no list', async ({ page, signIn, expectAccessible }) => {
  await signIn('new-worker@example.com');
  await page.getByRole('tab', { name: /Inbox/ }).click();
  await expect(page.getByRole('heading', { name: 'Complete your account verification' })).toBeVisible();
  await expectAccessible();
  await page.getByRole('button', { name: 'new message' }).click();
  await expect(page.getByRole('alertdialog', { name: 'Complete your account verification' })).toBeVisible();
});
