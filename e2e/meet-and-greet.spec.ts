import { Users } from '../sandbox/accounts/users.ts';
import { Agreements } from '../sandbox/agreements/records.ts';
import { Conversations } from '../sandbox/chat/conversations.ts';
import { inSydney } from '../sandbox/common/times.ts';
import { MeetAndGreets } from '../sandbox/meet-and-greets/records.ts';
import { expect, home, open, press, test } from './test.ts';

test('an invitation is declined, and another time proposed', async ({ page, sandbox, signIn, expectAccessible }) => {
  // Who has an offer to answer needs no first meeting.
  const agreements = sandbox.world.get(Agreements);
  agreements.remove(agreements.all.find(({ worker }) => worker.email === 'wei.zhang@example.com')!);
  await signIn('client@example.com');
  await page.waitForURL(home);
  await page.goto('/tabs/inbox');
  await page.getByText('Wei Z.').click();
  await expect(page.getByText('Wei sent you a meet and greet invite')).toBeVisible();
  await expectAccessible();

  sandbox.world.failNext('meetAndGreet', new Error('Out of order'));
  await page.reload();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByText('Wei sent you a meet and greet invite')).toBeVisible();

  sandbox.world.failNext('respondToMeetAndGreet', new Error('Out of order'));
  await page.getByRole('button', { name: 'Decline' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await page.route('**/graphql', async route => {
    if (!/respondToMeetAndGreet\(|createMeetAndGreet\(/.test(route.request().postData() ?? '')) return route.fallback();
    await route.fetch();
    await route.abort(); // it is done, though nobody says so
  });
  await page.getByRole('button', { name: 'Decline' }).click();
  await expect(page.getByText('You have declined the meet and greet.')).toBeVisible();

  await page.getByRole('button', { name: 'Set up', exact: true }).click();
  await page.getByRole('button', { name: 'Set up a meet and greet' }).click();
  await page.getByRole('button', { name: 'Send Invite' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByText('Please select a meeting type.')).toBeVisible();

  // Tomorrow at whatever time the wheels show: only today needs notice.
  await page.getByRole('textbox', { name: 'Date' }).click();
  const tomorrow = inSydney(sandbox.world.now()).plus({ days: 1 });
  const day = page.locator(`ion-datetime [data-month="${tomorrow.month}"][data-day="${tomorrow.day}"]:enabled`).first();
  // The months stand side by side, and may still be moving into their places.
  await expect(async () => {
    await day.click();
    await expect(day).toHaveAttribute('aria-selected', 'true', { timeout: 500 });
  }).toPass();
  await page.getByRole('button', { name: 'Done' }).click();
  await page.getByRole('textbox', { name: 'Time' }).click();
  await page.getByRole('button', { name: 'Done' }).click();
  await page.getByText('Select', { exact: true }).click();
  await expect(page.getByText('In person').last()).toBeVisible();
  await page.mouse.click(5, 5); // answers nothing, and closes nothing
  await page.getByText('In person').last().click();
  const done = page.getByRole('button', { name: 'Done' });
  if (await done.isVisible()) await done.click();
  await page.getByRole('button', { name: 'Send Invite' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByText('Please enter meeting place.')).toBeVisible();
  await page.locator('app-create-event textarea').first().fill('Café at the library');
  await page.getByRole('button', { name: 'Send Invite' }).click();
  await expect(page.getByText(/You have invited Wei to a meet and greet on/)).toBeVisible();
  const mara = sandbox.world.get(Users).named('client@example.com');
  expect(sandbox.world.get(MeetAndGreets).all.at(-1)).toMatchObject({
    requestor: { id: mara.id },
    meetingType: 'physical',
    location: 'Café at the library',
  });
});

test('who accepts an invitation that was cancelled meanwhile reads so', async ({ page, sandbox, signIn }) => {
  await signIn('client@example.com');
  await page.waitForURL(home);
  sandbox.world.get(Conversations); // in which people have invited one another
  const invite = sandbox.world.get(MeetAndGreets).all.find(({ status }) => status === 'pending')!;
  await open(page, `/meet-and-greet/invite/${invite.id}`);
  await expect(page.getByText('Wei sent you a meet and greet invite')).toBeVisible();
  invite.status = 'cancelled';
  await page.getByRole('button', { name: 'Accept' }).click();
  await expect(page.getByRole('alertdialog', { name: 'This meet and greet was cancelled' })).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page).toHaveURL(/\/conversation\//);
  // Also who comes too late to read the invitation at all.
  await open(page, `/meet-and-greet/invite/${invite.id}`);
  await press(page, 'Accept');
  await expect(page.getByRole('alertdialog', { name: 'This meet and greet was cancelled' })).toBeVisible();
});

test('a suggestion to meet that was closed stays away', async ({ page, sandbox, signIn }) => {
  const agreements = sandbox.world.get(Agreements);
  agreements.remove(agreements.all.find(({ worker }) => worker.email === 'wei.zhang@example.com')!);
  await signIn('client@example.com');
  await page.waitForURL(home);
  await page.goto('/tabs/inbox');
  const chat = page.getByText('Wei Z.');
  await expect(chat).toBeVisible();
  for (const meeting of sandbox.world.get(MeetAndGreets).all) meeting.status = 'declined';
  await chat.click();
  const suggestion = page.getByRole('heading', { name: 'Set up a meet and greet' });
  await expect(suggestion).toBeVisible();
  await page.locator('app-conversation-banners').getByRole('button', { name: 'close' }).click();
  await expect(suggestion).toBeHidden();
  await expect.poll(() => sandbox.world.calls.map(({ name }) => name)).toContain('dismissMeetAndGreet');
  // Where a job is shared, nobody suggests to meet.
  await open(page, `${new URL(page.url()).pathname}?attachJobDescriptionMode=true`);
  await expect(page.getByText('Share a new job description')).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('heading', { name: 'Wei Z.' })).toBeVisible();
  await expect(suggestion).toBeHidden();
});
