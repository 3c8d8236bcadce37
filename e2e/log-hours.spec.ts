/*
 * Walks through logging, editing and reviewing support hours in the browser, and compares what the
 * page says with the timesheets stored in the sandbox world. Trouble is arranged from outside:
 * `failNext` and `delayNext` have to be set before the request they are meant for, and
 * `page.route` can let a request take effect while its answer is lost. Sessions and expected dates
 * are worked out from the world's clock in Sydney time. Where a repeated request could do harm,
 * the tests count records or calls and don't rely on the success message.
 */
import type { Page } from '@playwright/test';
import { DateTime } from 'luxon';
import { Users } from '../sandbox/accounts/users.ts';
import { Calendar } from '../sandbox/scheduling/calendar.ts';
import { Timesheets } from '../sandbox/timesheets/records.ts';
import type { World } from '../sandbox/world.ts';
import { expect, field, home, login, open, press, pressPhoneBack, test } from './test.ts';

const dayMs = 24 * 60 * 60 * 1000;

const notes =
  'We repotted the seedlings and gave the tomatoes their water. Mara planned the order of the beds herself and asked for help only with the heavy pots. She was in good spirits all morning.';

/**
 * The day comes from the world's clock and a fixed zone, so the machine's own date and zone have
 * no say in which sessions and calendar days the tests look for.
 */
const today = (world: World) => DateTime.fromJSDate(world.now(), { zone: 'Australia/Sydney' }).startOf('day');

/** Of the day before yesterday, for which no hours were logged. */
function pastSession(world: World): string {
  // If today is 10 May in Sydney, this is 8 May, searched from its first to its last millisecond.
  const day = today(world).minus({ days: 2 });
  const worker = world.get(Users).named('worker@example.com');
  const sessions = world.get(Calendar).between(worker, day, day.endOf('day'));
  // The world must hold a session with this description on that day; otherwise `find` gives
  // undefined and the test stops here with a TypeError.
  return sessions.find(({ series }) => series.description === 'Help in the garden.')!.derivedUniqueId;
}

/** A small picture; the words in it tell the sandbox what it would show. */
async function addPhoto(page: Page, name: string, words = ''): Promise<void> {
  const photo = await page.evaluate(async () => {
    const canvas = new OffscreenCanvas(60, 40);
    canvas.getContext('2d')!.fillRect(0, 0, 30, 40);
    // The bytes leave the browser as a plain array of numbers, which survives the way to Node, and
    // are turned into a buffer again there.
    return [...new Uint8Array(await (await canvas.convertToBlob({ type: 'image/jpeg' })).arrayBuffer())];
  });
  // The words go behind the JPEG data, so the file still begins as a valid picture while its bytes
  // also contain the text.
  const buffer = Buffer.concat([Buffer.from(photo), Buffer.from(words)]);
  await page.locator('app-attachments input[type=file]').setInputFiles({ name, mimeType: 'image/jpeg', buffer });
}

const submit = (page: Page) => page.getByRole('button', { name: 'Submit' });
/**
 * `exact` makes the name case-sensitive as well, so this doesn't press the "OK" of the message
 * about a refused photo.
 */
const ok = (page: Page) => page.getByRole('button', { name: 'Ok', exact: true }).click();

test('hours are logged from a session, with photos and an incident, over a failing server', async ({
  page,
  sandbox: { world },
  signIn,
  expectAccessible,
}) => {
  await signIn('worker@example.com');
  await page.waitForURL(home);
  const session = pastSession(world);
  await page.goto(`/plan-session/plan-session-detail/${session}`);
  // The failure is used up by one request. The first press shows the error, and the same button
  // opens the form on the second press, once the message is closed.
  world.failNext('newTimesheet', new Error('Out of order'));
  await page.getByRole('button', { name: 'Add support hours' }).click();
  await expect(page.getByText('Unable to create support hours. Please try again later.')).toBeVisible();
  await ok(page);
  await page.getByRole('button', { name: 'Add support hours' }).click();
  await expect(page.getByRole('textbox', { name: 'Start time' })).toHaveValue('10:00 AM');
  await expectAccessible();

  // Sent while still empty on purpose: both required fields have to complain, and no hours may be
  // stored, which the count of records at the end confirms.
  await submit(page).click();
  await expect(page.getByText("Rate can't be blank")).toBeVisible();
  await expect(page.getByText("Support notes can't be blank")).toBeVisible();
  await page.getByText('Select a rate').click();
  await page.getByRole('radio', { name: /Weekday/ }).click();
  await page.getByRole('button', { name: 'Done' }).click();
  const kilometres = field(page, 'Kilometers travelled');
  // A decimal comma is refused and not quietly read as 125 or 12; only the point in the next value
  // is accepted.
  await kilometres.fill('12,5');
  await expect(page.getByText('Please enter a numeric value')).toBeVisible();
  await kilometres.fill('12.5');
  // The hours come to 73.035, the travel to 12.50 at a dollar a kilometre; together that is
  // 85.535, shown as 85.54.
  await expect(page.getByText('$85.54')).toBeVisible(); // 1.5 hours at $48.69, and the travel
  await page.getByRole('textbox', { name: 'Describe your support session' }).fill(notes);

  await page.getByRole('button', { name: 'Add photos' }).click();
  await expect(page.getByText('Please accept the guidelines to continue.')).toBeVisible();
  await expectAccessible();
  await page.getByRole('button', { name: 'Accept' }).click();
  // This refused photo must not be sent with the hours. Only garden.jpg and late.jpg make up the
  // two photos expected at the end.
  await addPhoto(page, 'stranger.jpg', 'NOT FOR SHARING');
  await expect(page.getByText('File not allowed under terms of use.')).toBeVisible();
  await expectAccessible();
  await page.getByRole('button', { name: 'OK' }).click();
  await addPhoto(page, 'garden.jpg');
  await expect(page.getByRole('button', { name: 'view image 1' })).toBeVisible();

  await page.getByRole('button', { name: 'Report Incident' }).click();
  await page.getByRole('textbox', { name: /details of the incident/ }).fill('Mara cut her finger on a pot.');
  // The first "Done" doesn't close the report: it brings up the demand for immediate actions, and
  // only the second one, after these are filled in, finishes it.
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(page.getByText('Immediate actions are required')).toBeVisible();
  await expectAccessible();
  await page.getByRole('textbox', { name: /immediate actions/ }).fill('I cleaned the cut and put a plaster on it.');
  await page.getByRole('radio', { name: 'YES' }).click();
  await page.getByRole('button', { name: 'Done' }).click();

  await page.waitForTimeout(4000); // so long, another press counts as a slip
  world.failNext('createTimesheet', new Error('Out of order'));
  await submit(page).click();
  await expect(page.getByText('An error occurred.')).toBeVisible();
  await ok(page);
  await page.waitForTimeout(4000);
  world.delayNext('userOrganisationTerm', 1000);
  // Has to be set before the photo is chosen. Without the two seconds, the check of late.jpg could
  // be over before "Submit" is pressed, and the case of a photo still being checked would go
  // untested.
  world.delayNext('/photo-checks/', 2000);
  await addPhoto(page, 'late.jpg'); // still looked at when the hours are sent
  await page.route('**/upload_assets.json', async route => {
    // `fetch` carries the request out on the server, and `abort` then makes it look like a network
    // failure to the page. If the app uploads again, the photos still must not be doubled.
    await route.fetch();
    await route.abort(); // the photos are there, though nobody says so
  });
  const timesheets = world.get(Timesheets);
  await page.route('**/graphql', async route => {
    // All GraphQL requests share one address, so the body decides. The others go on to the next
    // handler or the network untouched.
    if (!route.request().postData()?.includes('createTimesheet')) return route.fallback();
    await route.fetch();
    // `fetch` has finished by now, so the newest record is the one just created. Approving it
    // before the abort means the app finds hours that are no longer in the state it sent them in.
    const { id, agreement } = timesheets.all.at(-1)!;
    timesheets.decide(agreement.client, id!, 'approved');
    await route.abort(); // the hours are there, too, and approved already
  });
  // The handlers above stay in place, so no answer to `createTimesheet` ever reaches the page; the
  // success message has to rest on something else. The double press adds a second chance to create
  // the hours twice.
  await submit(page).dblclick();
  await expect(page.getByText('Support hours created successfully')).toBeVisible();
  await ok(page);
  // Filtering by session finds every record made for it, so a double press or a repeated request
  // would show up as a length of 2.
  const logged = timesheets.all.filter(({ sessionId }) => sessionId === session);
  expect(logged).toHaveLength(1);
  // No time was typed for the incident: "10:00 am" is the start time that the form offered.
  // `showIncidentToClient` follows from the answer "YES".
  expect(logged[0]).toMatchObject({
    state: 'approved',
    kmTravelled: 12.5,
    notes,
    showIncidentToClient: true,
    incident: { incidentTime: '10:00 am', incidentDetail: 'Mara cut her finger on a pot.' },
  });
  expect(logged[0]!.photos).toHaveLength(2);
});

test('what was typed is still there when the session expires', async ({ page, sandbox: { world }, signIn }) => {
  // Must come before the app is loaded, so that the app's `Date` is the one that `setSystemTime`
  // moves later.
  await page.clock.install();
  await signIn('worker@example.com');
  await page.waitForURL(home);
  const address = `/plan-session/plan-session-detail/${pastSession(world)}`;
  const openHours = async () => {
    await page.goto(address);
    await page.getByRole('button', { name: 'Add support hours' }).click();
    await expect(page.getByText('$0.00').last()).toBeVisible(); // the first answer is there
  };
  await openHours();
  // From here on `field` is this locator and hides the imported helper of the same name, so the
  // kilometres are looked up with `getByLabel` below.
  const field = page.getByRole('textbox', { name: 'Describe your support session' });
  await field.fill(notes);
  await expect(page.getByText('Nice one, you can keep going')).toBeVisible();
  // Gives the page time to keep the text before the session ends; nothing visible tells when that
  // has happened.
  await page.waitForTimeout(1000);

  await page.clock.setSystemTime(Date.now() + dayMs);
  // The world moves by the same day as the page's clock. If only one of them moved, browser and
  // server would disagree about what has expired.
  world.clockOffsetMs = dayMs;
  // With the token refused, the next change in the form ends at the login page and the session
  // isn't renewed unnoticed.
  world.failNext('/api/ionic_authentication/authentication_token', { status: 401 });
  await page.getByLabel('Kilometers travelled').fill('8');
  await page.waitForURL(login);
  await signIn('worker@example.com');
  await page.waitForURL(home);
  await openHours();
  await expect(field).toHaveValue(notes);

  // The phone's back button may be a slip, "Cancel" is none.
  await pressPhoneBack(page);
  await press(page, 'Add support hours');
  await expect(field).toHaveValue(notes);
  await press(page, 'Cancel');
  await press(page, 'Add support hours');
  await expect(field).toHaveValue('');

  // The notes are kept first and then emptied, with a second for each state. A page that stored
  // only filled fields would bring the old notes back.
  for (const text of [notes, '']) {
    await field.fill(text);
    await page.waitForTimeout(1000);
  }
  await pressPhoneBack(page);
  await press(page, 'Add support hours');
  // An empty field would pass at once, even if old text were put back a moment later, hence the
  // pause before looking.
  await page.waitForTimeout(1000);
  await expect(field).toHaveValue(''); // what was deleted doesn't come back
});

test('hours without a session ask whether there was an incident', async ({ page, sandbox: { world }, signIn }) => {
  world.flags.set('_workers__mandatory_incident_report', true);
  await signIn('worker@example.com');
  await page.waitForURL(home);
  await open(page, '/tabs/timesheets');
  await expect(page.getByRole('heading', { name: 'In this list' })).toBeAttached();
  await page.getByRole('button', { name: /add/i }).first().click();
  await page.getByRole('radio', { name: /Mara/ }).click();
  await ok(page);
  // Without a date, the value that the picker offers is accepted by pressing "Done" alone. The
  // locator for the day then contains "undefined", which does no harm because locators are looked
  // up only when used.
  const pick = async (field: string, date?: DateTime) => {
    await page.getByRole('textbox', { name: field }).click();
    const day = page.locator(`.calendar-day[data-month="${date?.month}"][data-day="${date?.day}"]`);
    // On 1 May, yesterday is 30 April and the picker has to go back. It goes back one month at
    // most, so dates further away than the previous month can't be picked with this.
    if (date?.month !== today(world).month && date) {
      await page.getByRole('button', { name: 'Previous month' }).click();
      await page.waitForTimeout(1000); // the months move
    }
    if (date) await day.click();
    await page.getByRole('button', { name: 'Done' }).click();
    // Without this wait the next `pick` could find the "Done" of the picker that is still closing.
    await expect(page.getByRole('button', { name: 'Done' })).toBeHidden();
  };
  const yesterday = today(world).minus({ days: 1 });
  await pick('Start date', yesterday);
  await pick('Start time');
  const start = page.getByRole('textbox', { name: 'Start time' });
  await expect(page.getByRole('textbox', { name: 'End time' })).toHaveValue(await start.inputValue());
  // The end time has just followed the start time, so from yesterday to today it is 24 hours by
  // the clock, twice the 12 that bring up the warning.
  await pick('End date', today(world));
  await expect(page.getByText('These support hours are longer than 12 hours.')).toBeVisible();
  await ok(page);
  await page.getByText('Select a rate').click();
  await page.getByRole('radio', { name: /flat rate/ }).click();
  await page.getByRole('button', { name: 'Done' }).click();
  await ok(page); // it is still as long
  await page.getByRole('textbox', { name: 'Describe your support session' }).fill(notes);
  await submit(page).click();
  await expect(page.getByText('Select an option')).toBeVisible();

  await page.getByRole('radio', { name: 'YES' }).click();
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByRole('textbox', { name: /details of the incident/ }).fill('Mara tripped over the cat.');
  await page.getByRole('textbox', { name: /immediate actions/ }).fill('I helped her up. Nobody was hurt.');
  // `last()` takes the "NO" that comes latest in the page, in case the first question, with its
  // own "NO", is still there.
  await page.getByRole('radio', { name: 'NO' }).last().click();
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(page.getByText('Incident reported')).toBeVisible();
  await submit(page).click();
  await expect(page.getByText(/We review incidents within 48 hours/)).toBeVisible();
  await ok(page);
  // The incident is dated by the day the hours started, not by today, although nobody entered a
  // date for it. The ninth of May would be "09/05/" and the year.
  expect(world.get(Timesheets).all.at(-1)).toMatchObject({
    sessionId: undefined,
    rate: { flatRate: true },
    showIncidentToClient: false,
    incident: { incidentDate: yesterday.toFormat('dd/MM/yyyy') },
  });
});

test.describe('on a phone in another zone', () => {
  // Perth is two hours behind Sydney, three during Sydney's daylight saving time. A page that used
  // the phone's zone would show 07:00 or 06:00 where 09:00 is expected.
  test.use({ timezoneId: 'Australia/Perth' });

  test('saved hours are opened and saved without moving', async ({ page, sandbox: { world }, signIn }) => {
    const hours = () => world.get(Timesheets).all.find(({ id }) => id === '8003')!;
    // Remembered before the page is opened. `hours` looks the record up anew on each call, so the
    // comparison at the end sees what the update stored.
    const { start, end } = hours();
    await signIn('worker@example.com');
    await page.waitForURL(home);
    await page.goto('/timesheet/view/8003');
    await expect(page.getByText('09:00')).toBeVisible();
    await expect(page.getByText('All times are Sydney time.')).toBeVisible();
    await page.getByRole('button', { name: 'Edit' }).click();
    await expect(page.getByRole('textbox', { name: 'Start time' })).toHaveValue('09:00 AM');
    await page.getByRole('button', { name: 'Update' }).click();
    await expect(page.getByText('Support hours updated successfully')).toBeVisible();
    // Shows that the hours really were sent; without it, unchanged times would prove nothing.
    expect(world.calls.some(({ name }) => name === 'updateTimesheet')).toBe(true);
    expect([hours().start, hours().end]).toEqual([start, end]);
  });
});

test('after a change the old hours don’t come back', async ({ page, sandbox: { world }, signIn }) => {
  await signIn('worker@example.com');
  await page.waitForURL(home);
  await page.goto('/timesheet/view/8003');
  await page.getByRole('button', { name: 'Edit' }).click();
  const field = page.getByRole('textbox', { name: 'Describe your support session' });
  await field.fill(notes);
  world.delayNext('eventDelivery', 3000);
  await page.getByRole('button', { name: 'Update' }).click();
  await expect(page.getByText('Support hours updated successfully')).toBeVisible();
  await expect(page.locator('p.notes')).toHaveText(notes);
  await ok(page);

  // What is typed in between is given up, and the hours of now are read before the next change begins.
  await page.getByRole('button', { name: 'Edit' }).click();
  await field.fill('Half a sentence');
  // Changed directly in the world and not through the page, so these added words can reach the
  // form only from the stored hours, not from anything the page remembers of its own edits.
  world.get(Timesheets).all.find(({ id }) => id === '8003')!.notes = `${notes} She slept well.`;
  // "Edit" follows "Cancel" at once, while this answer may still be on its way; the form must not
  // settle on the older text.
  world.delayNext('eventDelivery', 2000);
  await page.getByRole('button', { name: 'Cancel' }).click();
  await page.getByRole('button', { name: 'Edit' }).click();
  await expect(field).toHaveValue(`${notes} She slept well.`);
});

test('hours that are on the screen follow the other side, also when it was quicker than the live connection', async ({
  page,
  sandbox: { world },
  signIn,
}) => {
  await signIn('worker@example.com');
  await page.waitForURL(home);
  // The decision below falls while the token for the live connection is still held back, so no
  // live message can announce it and the page has to find out by reading again.
  world.delayNext('/api/v1/user/cable_token', 3000);
  await page.goto('/timesheet/view/8003');
  // The old state has to be on the screen first. Otherwise the page could load hours that are
  // already rejected, and the test would pass without any change being followed.
  await expect(page.getByText('Unapproved')).toBeVisible();
  const timesheets = world.get(Timesheets);
  const decided = timesheets.decide(world.get(Users).named('client@example.com'), '8003', 'rejected');
  // Their photos, which come after them, count as having read them.
  timesheets.seen(decided, world.get(Users).named('worker@example.com'));
  await expect(page.getByText('Rejected')).toBeVisible();
});

test('a client looks at the photos and has one deleted', async ({
  page,
  sandbox: { world },
  signIn,
  expectAccessible,
}) => {
  await signIn('client@example.com');
  await page.waitForURL(home);
  await page.goto('/timesheet/view/8003');
  await expect(page.getByRole('button', { name: /^view image/ })).toHaveCount(3);
  await expectAccessible();
  await page.getByRole('button', { name: 'view image 2' }).click();
  await expect(page.getByRole('heading', { name: 'Attachment 2 of 3' })).toBeVisible();
  await expectAccessible();
  await page.getByRole('button', { name: 'next' }).click();
  await expect(page.getByRole('heading', { name: 'Attachment 3 of 3' })).toBeVisible();

  // Set once, outside `remove`: the first round uses it up, the second goes through all the same
  // steps and succeeds.
  world.failNext('deleteShiftNoteAsset', new Error('Out of order'));
  const remove = async () => {
    // The two names differ only in case, and `exact` keeps them apart: "Delete" opens the dialog,
    // "DELETE" confirms it, but not before a reason is chosen.
    await page.getByRole('button', { name: 'Delete', exact: true }).click();
    await page.getByRole('button', { name: 'DELETE', exact: true }).click();
    await expect(page.getByText('Please select a reason for deletion.')).toBeVisible();
    await page.getByRole('radio', { name: "I didn't give my consent." }).click();
    await expect(page.getByText('Please select a reason for deletion.')).toBeHidden();
    await page.getByRole('button', { name: 'DELETE', exact: true }).click();
  };
  await remove();
  await expect(page.getByText('Unable to delete attachment. Please try again.')).toBeVisible();
  await ok(page);
  await remove();
  await expect(page.getByRole('button', { name: /^view image/ })).toHaveCount(2);
  const { photos } = world.get(Timesheets).all.find(({ id }) => id === '8003')!;
  // The page shows two photos, yet the record keeps three: a deleted photo stays stored and is
  // marked with its reason. It is the third one, reached with "next" from the second.
  expect(photos.map(({ deletionReason }) => deletionReason)).toEqual([
    undefined,
    undefined,
    'i_did_not_give_my_consent',
  ]);
});

test('notes on health that could not be saved are sent again, and the hours only once', async ({
  page,
  sandbox: { world },
  signIn,
}) => {
  const details = 'Joan was short of breath on the stairs and had to rest twice. Her knee has hurt since Sunday.';
  await signIn('worker@example.com');
  await page.waitForURL(home);
  await page.goto('/timesheet/view/8004');
  await page.getByRole('button', { name: 'Edit' }).click();
  await page.locator('app-health-or-mood-change').getByRole('textbox').fill(details);
  // The hours and the health notes travel in separate requests. Only the second kind fails, so
  // "Retry" has to send the notes alone, which the single `updateTimesheet` at the end confirms.
  world.failNext('updateSupportHealthChangeAnswers', new Error('Out of order'));
  await page.getByRole('button', { name: 'Update' }).click();
  await expect(page.getByText(/Your health and wellbeing notes are not saved yet/)).toBeVisible();
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(page.getByText('Support hours updated successfully')).toBeVisible();
  await ok(page);
  await expect(page.getByText(details)).toBeVisible();
  expect(world.calls.filter(({ name }) => name === 'updateTimesheet')).toHaveLength(1);
});
