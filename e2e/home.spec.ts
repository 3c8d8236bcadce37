import type { Page } from '@playwright/test';
import { Users } from '../sandbox/accounts/users.ts';
import { Agreements } from '../sandbox/agreements/records.ts';
import { Conversations } from '../sandbox/chat/conversations.ts';
import { LiveSubscriptions } from '../sandbox/live/cable.ts';
import { Calendar } from '../sandbox/scheduling/calendar.ts';
import type { Sandbox } from '../sandbox/server.ts';
import { expect, home, listening, press, test } from './test.ts';

const wednesday = '2027-02-03T08:00:00+11:00';

test.beforeEach(async ({ page, sandbox }) => {
  sandbox.world.clockOffsetMs = Date.parse(wednesday) - Date.now();
  sandbox.world.tokenLifeSeconds = 7 * 24 * 60 * 60;
  await page.clock.setSystemTime(wednesday);
  await page.addInitScript(() => {
    const shifts = (window as unknown as { shift: number }) && Object.assign(window, { shift: 0 });
    new PerformanceObserver(list => {
      for (const entry of list.getEntries() as (PerformanceEntry & { value: number; hadRecentInput: boolean })[]) {
        if (!entry.hadRecentInput) shifts.shift += entry.value;
      }
    }).observe({ type: 'layout-shift', buffered: true });
  });
});

const layoutShift = (page: Page) => page.evaluate(() => (window as unknown as { shift: number }).shift);

/** The bar hears nothing while one tab gives way to another. */
async function tab(page: Page, name: string): Promise<void> {
  await page.getByRole('tab', { name }).click();
  await page.waitForTimeout(700);
}

const followingCalendar = ({ world }: Sandbox) =>
  expect
    .poll(() => [...world.get(LiveSubscriptions).all].map(({ channel }) => channel))
    .toContain('UpdateEventChannel');

test('a client sees who comes today, and what changes meanwhile', async ({
  page,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  await signIn('client@example.com');
  await page.waitForURL(home);
  for (const name of ['clientDashboard', 'scheduledEventsByDateRange', 'publicHolidays']) {
    sandbox.world.delayNext(name, 1200);
  }
  await page.reload();
  const session = page.getByRole('button', { name: /^Support session with/ });
  await expect(session).toHaveAccessibleName(
    /^Support session with Ana, planned on 3 February 2027 9:00 am to 11:00 am/,
  );
  await expect(page.getByText('+1 sessions planned for today.')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Find support' })).toBeVisible();
  expect(await layoutShift(page)).toBeLessThan(0.05);
  await expectAccessible();

  await page.getByRole('button', { name: '1 events, Thursday, 04 February' }).click();
  await expect(
    page.getByRole('button', { name: /Local Show Day \(regional holiday\), 4 February 2027/ }),
  ).toBeVisible();
  await expect(session).toHaveAccessibleName(/10:00 am to 12:00 pm. Ana proposed a new time.$/);

  await followingCalendar(sandbox);
  const { world } = sandbox;
  const ana = world.get(Users).named('worker@example.com');
  const mara = world.get(Agreements).all[0]!;
  const timing = {
    start: '2027-02-06T09:00',
    minutes: 60,
    timezone: 'Australia/Perth',
    recurrenceType: 'one_off' as const,
  };
  const planned = world.get(Calendar).plan({ agreement: mara, creator: ana, timing });
  await page.getByRole('button', { name: '1 events, Saturday, 06 February' }).click();
  await expect(page.getByText('(Perth time)')).toBeVisible();
  await page.getByRole('button', { name: 'Show my local time' }).click();
  await expect(page.getByText('Saturday 6 February 2027 12:00 pm to 1:00 pm')).toBeVisible();
  const calendar = world.get(Calendar);
  calendar.answer(planned, ana, { rsvp: 'no' });
  await expect(page.getByText('Ana cancelled session.')).toBeVisible();

  await session.click({ position: { x: 30, y: 30 } }); // the face
  await expect(page).toHaveURL(/\/plan-session\/plan-session-detail\/\d+_2027-02-06$/);
  await page.goBack();
  await page.getByRole('button', { name: 'Zelvo news' }).click();
  await expect(page.locator('app-news-updates h2')).toHaveText([
    'How Zelvo keeps you safe',
    'Plan sessions in the calendar',
  ]);
});

test('an offer that the greeting names waits behind the tile of agreements', async ({ page, signIn }) => {
  await signIn('client@example.com');
  await expect(page.getByText('Wei offers you an agreement.')).toBeVisible();
  await page.getByRole('button', { name: /new Agreements/ }).click();
  await expect(page).toHaveURL(/\/manage-workers.*tab=agreements$/);
  await page.getByRole('button', { name: 'OK, got it' }).click(); // about applications
  await expect(page.getByRole('heading', { name: 'Wei Zhang' })).toBeVisible();
});

test('the calendar catches up with what it could not read, and with a week that began meanwhile', async ({
  page,
  sandbox,
  signIn,
}) => {
  sandbox.world.failNext('/scheduled_events/exists', { status: 500 });
  await signIn('client@example.com');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Ok' }).click();
  await tab(page, 'Inbox');
  await tab(page, 'Home');
  await expect(page.getByText('+1 sessions planned for today.')).toBeVisible();

  await page.clock.setSystemTime('2027-02-08T08:00:00+11:00');
  await tab(page, 'Inbox');
  await tab(page, 'Home');
  await expect(page.getByRole('button', { name: '1 events, Wednesday, 10 February' })).toBeVisible();
});

test('Home shows what is there when something beside it hangs', async ({ page, sandbox, signIn }) => {
  const hanging = ['publicHolidays', 'scheduledEventsByDateRange', 'shortlistItems'];
  for (const name of hanging) sandbox.world.delayNext(name, 60_000);
  sandbox.world.failNext('workerDashboard', new Error('down'));
  await signIn('worker@example.com');
  await page.waitForURL(home);
  await press(page, 'Ok');
  await expect(page.getByText('Manage availability')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Calendar' })).toBeVisible();
  await expect(page.getByText(/^No sessions planned|^Plan ahead/)).toHaveCount(0);
  expect(sandbox.world.calls.map(({ name }) => name)).toEqual(expect.arrayContaining(hanging));

  await tab(page, 'Inbox');
  sandbox.world.delayNext('workerDashboard', 60_000);
  await tab(page, 'Home');
  await page.getByText('Manage availability').click();
  await expect(page).toHaveURL(/\/availability/);
});

test('a new client is asked once for a job, and told when no call can be booked', async ({ page, sandbox, signIn }) => {
  const users = sandbox.world.get(Users);
  const client = users.update(users.named('new-client@example.com'), { contactPhoneVerified: true });
  await signIn(client.email);
  const prompt = page.getByRole('heading', { name: 'Looking for more types of support?' });
  await expect(prompt).toBeVisible();
  sandbox.world.delayNext('clientUpdate', 1500);
  await page.getByRole('button', { name: 'No thanks' }).click();
  await expect(prompt).toBeHidden();
  await tab(page, 'Inbox');
  await tab(page, 'Home');
  await expect.poll(() => client.viewedPostNewJobPrompt).toBe(true);
  await page.waitForTimeout(1000); // the next dialog of the queue would be there by now
  await expect(prompt).toBeHidden();

  await expect(page.getByRole('button', { name: /Tell workers about yourself/ })).toHaveAttribute(
    'aria-expanded',
    'true',
  );
  client.client!.calendlyLink = undefined;
  await page.getByRole('button', { name: 'Book a call' }).click();
  await expect(page.getByText('Our booking system isn’t working right now.')).toBeVisible();
  client.client!.calendlyLink = 'https://calls.example/noor';
  await page.getByRole('button', { name: 'Book a call' }).click();
  await expect(page.getByText('Our booking system isn’t working right now.')).toBeHidden();
  await tab(page, 'Inbox');
  await tab(page, 'Home');
  await expect(page.getByRole('heading', { name: 'Talk to us' })).toBeVisible();
  await expect(prompt).toBeHidden();
});

test('a worker is reminded of due trainings once a day, on Home alone, and keeps the old cards when new ones fail', async ({
  page,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  await signIn('priya.nair@example.com');
  const reminder = page.getByRole('heading', { name: 'Action required' });
  await expect(page.getByRole('heading', { name: 'Code of conduct' })).toBeVisible();
  await expectAccessible();
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(reminder).toBeHidden();

  await page.clock.setSystemTime('2027-02-04T07:00:00+11:00');
  await tab(page, 'Inbox');
  await tab(page, 'Home');
  await expect(page.getByRole('button', { name: /2 new Documents due/ })).toBeVisible();
  await page.waitForTimeout(1000);
  await expect(reminder).toBeHidden();

  await page.clock.setSystemTime('2027-02-04T09:00:00+11:00');
  await tab(page, 'Inbox');
  sandbox.world.delayNext('workerDashboard', 5000);
  await tab(page, 'Home');
  await tab(page, 'Inbox'); // no cover keeps the worker on Home as long as the answer takes
  await page.waitForTimeout(4000);
  await expect(reminder).toBeHidden();
  await tab(page, 'Home');
  await page.getByRole('button', { name: 'Open Code of conduct' }).click();
  await expect(page).toHaveURL(/\/educate-support-worker\/wcc\/step1$/);
  await expect(reminder).toBeHidden();
  sandbox.world.failNext('workerDashboard', new Error('down'));
  await page.goBack();
  await expect(page.getByRole('button', { name: /2 new Documents due/ })).toBeVisible();
  await page.waitForTimeout(1000);
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

test('a new worker watches the welcome video, whose player comes with the press on play', async ({
  page,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  await signIn('jack.mulligan@example.com');
  await expect(page.getByRole('heading', { name: 'Congratulations Jack!' })).toBeVisible();
  await expectAccessible();
  const fetched = () => sandbox.world.calls.filter(({ name }) => name.startsWith('/videos/welcome/stream'));
  expect(fetched()).toEqual([]);
  await page.getByRole('button', { name: 'Play the video' }).click();
  const video = page.getByTitle('Getting Started Video');
  await expect.poll(() => video.evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(0.5);
  await tab(page, 'Inbox');
  await expect.poll(() => video.evaluate((video: HTMLVideoElement) => video.paused)).toBe(true);
  await expect
    .poll(() => sandbox.world.analytics.map(({ properties }) => properties))
    .toContainEqual(expect.objectContaining({ video: 'worker welcome video', percentage_watched: expect.any(Number) }));
});

test('a worker who is approved, renamed and has a photo meanwhile needs no new sign-in to see it', async ({
  page,
  sandbox,
  signIn,
}) => {
  const users = sandbox.world.get(Users);
  const worker = users.update(users.named('new-worker@example.com'), { contactPhoneVerified: true });
  await signIn(worker.email);
  await page.waitForURL(home);
  await listening(sandbox);
  await expect(page.getByText('25% complete')).toBeVisible();
  const { all: talks } = sandbox.world.get(Conversations);
  sandbox.world.get(Conversations).open(users.named('client@example.com'), worker);
  users.update(worker, { approved: true, firstName: 'Zoe' });
  await expect(page.getByRole('button', { name: /Zoe Mensah/ })).toBeVisible();
  await tab(page, 'Inbox');
  await tab(page, 'Home');
  await expect(page.getByRole('heading', { name: 'Calendar' })).toBeVisible();
  await expect(page.getByText('Manage availability')).toBeVisible();

  talks.pop(); // without one, a new worker is led to it
  await tab(page, 'Inbox');
  await tab(page, 'Home');
  await expect(page.getByRole('heading', { name: 'Congratulations Zoe!' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Incomplete checklist item Add a profile photo' })).toBeVisible();

  const { avatar } = users.named('worker@example.com');
  users.update(worker, { avatar });
  await expect(page.locator('app-account-avatar img')).toHaveAttribute('src', avatar!);
  await tab(page, 'Inbox');
  await tab(page, 'Home');
  await expect(page.getByRole('button', { name: /^Completed checklist item Add a profile photo/ })).toBeVisible();
  await press(page, /Zoe Mensah/);
  await expect(page.getByText('Zelvo Digital ID')).toBeVisible();
});
