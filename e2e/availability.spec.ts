/*
 * Drives the availability page and checks each journey twice, by what the page shows and by what
 * the sandbox's world has stored. The worker's profile in that world is the shared state: the
 * set-up empties it before signing in, the page changes it, and one test also writes to it behind
 * the page's back. Failures come in three kinds: a call the world is told to refuse, a route that
 * answers with errors, and a route that delivers the request but drops its answer.
 */
import type { Page } from '@playwright/test';
import type { World } from '../sandbox/world.ts';
import { WorkerProfiles } from '../sandbox/workers/profiles.ts';
import { Users } from '../sandbox/accounts/users.ts';
import { pickTimes } from './pick-times.ts';
import { expect, home, open, press, test } from './test.ts';

const email = 'worker@example.com';
const profileIn = (world: World) => world.get(WorkerProfiles).of(world.get(Users).named(email));
/**
 * Joins each stored range into one string such as 09:00-12:00, so a day compares as a list in
 * which order counts. The day must be a key of the stored hours, written in lower case.
 */
const hoursIn = (world: World, day: string) =>
  profileIn(world).hours[day]!.map(({ startTime, endTime }) => `${startTime}-${endTime}`);

/**
 * Matches the name anywhere in the text of a fieldset, so a name must occur in just one of them.
 */
const day = (page: Page, name: string) => page.locator('fieldset').filter({ hasText: name });
const openTimes = (page: Page) => press(page, /^update availability/);
const done = (page: Page) => page.locator('ion-footer').getByRole('button', { name: 'Done' }).click();

/**
 * Places count from 0 within a day. Two times set start and end; a single one replaces the start
 * and leaves the end alone.
 */
const fill = (page: Page, name: string, place: number, ...times: string[]) =>
  pickTimes(page, day(page, name), place, ...times);

async function dismissFailure(page: Page): Promise<void> {
  const alert = page.getByRole('alertdialog').filter({ hasText: 'Unable to perform action. Please try again later' });
  await alert.getByRole('button', { name: 'Ok' }).click();
  // Waiting until the alert is gone keeps a later failure from being mistaken for this one.
  await expect(alert).toHaveCount(0);
}

test.beforeEach(async ({ page, sandbox, signIn }) => {
  const profile = profileIn(sandbox.world);
  // Monday is chosen but gets no hours below, so the editor opens with one blank range to complain
  // about.
  profile.answers['availableDays'] = ['monday'];
  // The days are emptied rather than deleted, because hoursIn expects a list under each key.
  for (const name of Object.keys(profile.hours)) profile.hours[name] = [];
  // A date here means the Last Minute switch is on; turning it off leaves null. This has to be
  // stored before the sign-in, so that the app starts from it.
  sandbox.world.get(Users).named(email).flexEnabledAt = sandbox.world.now().toISOString();
  await signIn(email);
  await expect(page).toHaveURL(home);
});

test('a worker gives days and times, and cuts them again while the server fails now and then', async ({
  page,
  sandbox: { world },
  expectAccessible,
}) => {
  await open(page, '/availability');
  await expect(page.getByText('Monday', { exact: true })).toBeVisible();
  await openTimes(page);
  await done(page);
  // Two messages, one for the missing start and one for the missing end of Monday's blank range.
  await expect(day(page, 'Monday').getByText('Please select a time.')).toHaveCount(2);
  await day(page, 'Monday').getByRole('button', { name: 'add another time' }).click();
  await fill(page, 'Monday', 0, '09:00', '12:00');
  // A range that starts at 12:00, just when the one before ends, already counts as an overlap.
  // Moving the start to 12:30 clears it.
  await fill(page, 'Monday', 1, '12:00', '15:30');
  await done(page);
  await expect(page.getByText('Times can’t overlap. Please use different time.')).toBeInViewport();
  await expectAccessible();
  await fill(page, 'Monday', 1, '12:30');
  await day(page, 'Friday').getByRole('switch').click();
  await fill(page, 'Friday', 0, '11:30', '09:00');
  await expect(page.getByText('Enter start time earlier than end time.')).toBeVisible();
  await fill(page, 'Friday', 0, '08:00');
  // The first Done uses up this refusal. The second sends the same times and is stored, which
  // shows that the editor kept them.
  world.failNext('updateWorkerAvailability', new Error('Out of order'));
  await done(page);
  await dismissFailure(page);
  await done(page);
  await expect(page.getByText('12:30pm to 3:30pm')).toBeVisible();
  await expect(page.getByText('Mon', { exact: true })).toBeVisible();
  expect(hoursIn(world, 'monday')).toEqual(['09:00-12:00', '12:30-15:30']);
  expect(hoursIn(world, 'friday')).toEqual(['08:00-09:00']);

  await openTimes(page);
  // The locator is looked up anew at each use, and a click needs exactly one match: with two
  // ranges there is one such button, with one range there is none.
  const remove = day(page, 'Monday').getByRole('button', { name: 'remove time' });
  world.failNext('updateWorkerAvailability', new Error('Out of order'));
  await remove.click();
  await dismissFailure(page);
  // The boxes run start, end, start, end, so index 2 is the start of the second range, back in
  // place after the refused removal.
  await expect(day(page, 'Monday').getByRole('textbox').nth(2)).toHaveValue('12:30 PM');
  await remove.click();
  await expect(remove).toHaveCount(0);
  await press(page, 'close');
  await expect(page.getByText('12:30pm to 3:30pm')).toHaveCount(0);
  // Removing a range is stored at once: the editor was left with close, not Done.
  expect(hoursIn(world, 'monday')).toEqual(['09:00-12:00']);
  await openTimes(page);
  await day(page, 'Friday').getByRole('switch').click();
  await done(page);
  await expect(page.getByText('8:00am to 9:00am')).toHaveCount(0);
  expect(hoursIn(world, 'friday')).toEqual([]);
  // Emptying Friday must leave the other day's hours alone.
  expect(hoursIn(world, 'monday')).toEqual(['09:00-12:00']);
});

test('hours that could not be read are read again before they are changed', async ({ page, sandbox: { world } }) => {
  const profile = profileIn(world);
  profile.hours['monday'] = [{ id: '11', startTime: '08:15', endTime: '23:45' }];
  let isFailing = true;
  await page.route('**/graphql', route => {
    // The flag is read at each request, so setting it to false later lets the same query through
    // without taking the route away.
    const isRefused = isFailing && route.request().postData()?.includes('mondayTimes');
    return isRefused ? route.fulfill({ json: { errors: [{ message: 'Out of order' }] } }) : route.fallback();
  });
  const failure = page.getByRole('alertdialog').filter({ hasText: 'Unable to retrieve availability information' });
  await open(page, '/availability');
  await failure.getByRole('button', { name: 'Ok' }).click();
  await openTimes(page);
  // The second alert comes from trying to edit: the app reads again, fails again and must not open
  // an editor with blank hours that could overwrite the stored ones.
  await failure.getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByRole('heading', { name: 'Days and times', exact: true })).toHaveCount(0);
  isFailing = false;
  await openTimes(page);
  await expect(day(page, 'Monday').getByRole('textbox').first()).toHaveValue('08:15 AM');
  await done(page);
  await expect(page.getByText('8:15am to 11:45pm')).toBeVisible();
  // The same id shows that saving untouched times did not replace the stored range.
  expect(profile.hours['monday']).toEqual([{ id: '11', startTime: '08:15', endTime: '23:45' }]);

  await openTimes(page);
  await expect(day(page, 'Monday').getByRole('textbox').first()).toHaveValue('08:15 AM');
  // Meanwhile they are changed on the web.
  profile.hours['monday'] = [{ id: '12', startTime: '10:00', endTime: '11:00' }];
  // The editor still holds 08:15 while 10:00 is stored. Done must not overwrite the newer range;
  // it warns, and the editor then shows 10:00.
  await done(page);
  await page.getByRole('alertdialog', { name: 'Your availability has changed' }).getByText('Ok').click();
  await expect(day(page, 'Monday').getByRole('textbox').first()).toHaveValue('10:00 AM');
  await done(page);
  await expect(page.getByText('10:00am to 11:00am')).toBeVisible();

  await press(page, 'edit support hours goals');
  const goal = page.getByRole('spinbutton');
  await goal.fill('168');
  // From 168 this goes above the limit, which is checked only on Done; one step down is back at
  // 168 and accepted.
  await press(page, 'Increase the number');
  await done(page);
  await expect(page.getByText('Please enter a support hours goal between 0 and 168.')).toBeVisible();
  await press(page, 'Decrease the number');
  await done(page);
  await expect(page.getByText('168 hours')).toBeVisible();
});

test.describe('on a phone', () => {
  test.use({ phone: 'android' });

  test('switches hold what the server took, and go back otherwise', async ({ page, sandbox: { world } }) => {
    await open(page, '/availability');
    const lastMinute = page.getByRole('switch', { name: 'Tell me about Last Minute jobs' });
    await expect(lastMinute).toBeChecked();
    await lastMinute.click();
    await press(page, 'CANCEL');
    await expect(lastMinute).toBeChecked();
    // This switch is saved through a REST path, so the failure is a status, not an error as for
    // the named operations.
    world.failNext('/workers/flex_availabilities/enabled', { status: 500 });
    await lastMinute.click();
    await press(page, 'TURN OFF NOW');
    await dismissFailure(page);
    await expect(lastMinute).toBeChecked();
    await lastMinute.click();
    await press(page, 'TURN OFF NOW');
    await expect(lastMinute).not.toBeChecked();
    await expect.poll(() => world.get(Users).named(email).flexEnabledAt).toBeNull();

    // Without leave to notify, the switch stays off and the app opens the phone's settings
    // instead.
    await page.evaluate(() => (window.phone.mayNotify = false));
    await lastMinute.click();
    await page.getByRole('alertdialog', { name: 'Push notifications required' }).getByText('Ok').click();
    await expect(lastMinute).not.toBeChecked();
    expect(await page.evaluate(() => window.phone.opened)).toEqual(['settings: application_details']);

    const profile = page.getByRole('switch', { name: 'Show my profile in search results' });
    await profile.click();
    await press(page, 'Hide my profile');
    // The first update must have arrived before the next refusal is set up, or it would use up
    // that refusal itself.
    await expect.poll(() => world.calls.map(({ name }) => name)).toContain('updateWorkerAvailability');
    await expect(profile).not.toBeChecked();
    await expect(page.locator('ion-loading, ion-alert')).toHaveCount(0);
    world.failNext('updateWorkerAvailability', new Error('Out of order'));
    await profile.click();
    await press(page, 'Show my profile');
    await page.getByRole('alertdialog', { name: 'Error' }).getByText('Ok').click();
    await expect(profile).not.toBeChecked();

    // Both arrive, though nobody says so.
    await page.route('**/graphql', async route => {
      if (!route.request().postData()?.includes('updateWorkerAvailability')) return route.fallback();
      // The request really reaches the sandbox, and only then is the page told that the connection
      // broke. The app can learn the outcome only by reading the state again.
      await route.fetch();
      await route.abort();
    });
    await profile.click();
    await press(page, 'Show my profile');
    await expect(page.locator('ion-loading, ion-alert')).toHaveCount(0);
    await expect(profile).toBeChecked();
    await press(page, 'edit support hours goals');
    await page.getByRole('spinbutton').fill('33');
    await done(page);
    await dismissFailure(page);
    await press(page, 'close');
    // Done reported a failure, yet 33 was stored, so the page must show it once the editor closes.
    await expect(page.getByText('33 hours')).toBeVisible();
  });
});
