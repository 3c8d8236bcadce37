/*
 * Plays calendar journeys on one fixed Wednesday, with the clocks of the sandbox and the browser
 * set alike before each test. Each test empties the calendar and plans its own session as worker
 * or client, and the other side is the one asked to reply. Pages then learn of changes in
 * different ways: over a live channel, on coming back to the app, or by reading again after a
 * refusal. Times are checked both in the session's own zone and in that of the phone.
 */
import type { BrowserContext } from '@playwright/test';
import { Agreements } from '../sandbox/agreements/records.ts';
import { Jobs } from '../sandbox/jobs/records.ts';
import { LiveSubscriptions } from '../sandbox/live/cable.ts';
import { Calendar } from '../sandbox/scheduling/calendar.ts';
import type { Timing } from '../sandbox/scheduling/occurrences.ts';
import { expect, home, type Sandbox, takeBreath, test } from './test.ts';

/**
 * Anchored at the end, so the detail page of a session does not match.
 */
const week = /\/event-list$/;

/** Nothing but what a journey plans itself. */
function emptyCalendar({ world }: Sandbox) {
  // Only the sessions go; agreements stay, and the first one supplies both the worker and the
  // client.
  const calendar = world.get(Calendar);
  calendar.all = [];
  const agreement = world.get(Agreements).all[0]!;
  const plan = (by: 'worker' | 'client', timing: Pick<Timing, 'start'> & Partial<Timing>) => {
    // Unless told otherwise, a session lasts two hours in Sydney and happens once: a start of
    // 09:00 ends at 11:00. What a test passes in is spread last and wins.
    const defaults = { minutes: 120, timezone: 'Australia/Sydney', recurrenceType: 'one_off' } as const;
    return calendar.plan({ agreement, creator: agreement[by], timing: { ...defaults, ...timing } });
  };
  return { calendar, plan };
}

/**
 * Sydney is at +11:00 in February. Most sessions here are planned for the next day, Thursday 4
 * February.
 */
const wednesday = '2027-02-03T08:00:00+11:00';

test.beforeEach(async ({ context, sandbox }) => {
  // An offset rather than a fixed time, so the sandbox's clock keeps running from Wednesday on.
  sandbox.world.clockOffsetMs = Date.parse(wednesday) - Date.now();
  // 604,800 seconds, a week, well beyond the three hours by which one test moves the browser's
  // clock.
  sandbox.world.tokenLifeSeconds = 7 * 24 * 60 * 60;
  await itIsWednesday(context);
});

/**
 * Changes the date the pages see without firing timers. The hook above may use it although it is
 * declared later, since hooks run after the whole module has loaded.
 */
const itIsWednesday = ({ clock }: BrowserContext) => clock.setSystemTime(wednesday);

test('a session is declined with a reason, and the other side sees it at once', async ({
  page,
  join,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  const { plan } = emptyCalendar(sandbox);
  const { derivedUniqueId } = plan('worker', { start: '2027-02-04T09:00' });

  // Ana has a browser context of her own, which the hook has not touched, so her clock must be set
  // here.
  const ana = await join('worker@example.com', { prepare: itIsWednesday });
  await ana.goto('/event-list');
  await expect(ana.getByText('Waiting for Mara to reply.')).toBeVisible();
  // A second tab in the same context shares her sign-in; the list and the details are both open
  // when the answer comes.
  const details = await ana.context().newPage();
  await details.goto(`/plan-session/plan-session-detail/${derivedUniqueId}`);
  await expect(details.getByText('You added a planned session. Waiting for Mara to reply.')).toBeVisible();

  await signIn('client@example.com');
  await page.waitForURL(home);
  await page.goto('/event-list');
  await expect(page.getByRole('heading', { name: 'Waiting for you to respond' })).toBeVisible();
  await expectAccessible();
  await page
    .locator('app-calendar-updates')
    .getByRole('button', { name: /^Support session with Ana/ })
    .click();
  await expect(page.getByText('Ana added a planned session. Waiting for you to reply.')).toBeVisible();
  await expectAccessible();

  await page.getByRole('button', { name: 'Decline' }).click();
  await page.getByRole('button', { name: 'Next' }).click();
  const send = page.getByRole('button', { name: 'Decline session' });
  // Sent without a reason first: the page must ask for one and stay where it is.
  await send.click();
  await expect(page.getByText('Select why you are declining this session.')).toBeVisible();
  await page.getByRole('radio', { name: "My support worker can't make it" }).click();
  await page.getByRole('textbox', { name: 'Message to Ana (optional)' }).fill('  Your daughter has her concert.  ');
  await expectAccessible();
  // The first complete attempt fails; the second must still carry the reason and the message, as
  // neither is entered again.
  sandbox.world.failNext('updateScheduledEventRsvp', new Error('Out of order'));
  await takeBreath(page);
  await send.click();
  await expect(page.getByText("Can't decline the planned session. Please try again later.")).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).click();
  await takeBreath(page);
  await send.click();

  // Neither of Ana's tabs is reloaded, so these texts can only come from an update pushed to them.
  await expect(ana.getByText('Mara declined.')).toBeVisible();
  await expect(details.getByRole('heading', { name: 'Mara declined planned support session' })).toBeVisible();
  await expect(details.getByText('Your daughter has her concert.')).toBeVisible();

  // The page is gone before the client is offered a job in place of the session.
  await expect(page).toHaveURL(week);
  await expect(page.getByRole('heading', { name: /^Find support for your session/ })).toBeVisible();
  await page.getByRole('button', { name: 'No, thanks' }).click();
  // This entry shows that the list has loaded; only then does a count of zero sessions mean
  // anything.
  await expect(page.getByRole('button', { name: /^Local Show Day/ })).toBeVisible();
  await expect(page.getByRole('button', { name: /^Support session/ })).toHaveCount(0);

  await details.getByRole('button', { name: 'Delete session' }).last().click();
  await expect(details).toHaveURL(week);
  await expect(details.getByText('Mara declined.')).toBeHidden();
});

test('the first session reaches an open calendar; moved unheard, it is read again before it is accepted', async ({
  page,
  sandbox,
  signIn,
}) => {
  const { calendar, plan } = emptyCalendar(sandbox);
  await signIn('client@example.com');
  await page.waitForURL(home);
  await page.goto('/event-list');
  await expect(page.getByText('No sessions planned.')).toBeVisible();
  // A session planned before the page has subscribed would be announced to nobody, so the test
  // waits for the channel first.
  await expect
    .poll(() => [...sandbox.world.get(LiveSubscriptions).all].map(({ channel }) => channel))
    .toContain('UpdateEventChannel');
  const session = plan('worker', { start: '2027-02-04T09:00' });
  const status = (await page.getByText('Waiting for you to reply.').boundingBox())!;
  // A click at bare coordinates, 5 pixels inside the text, lands on whatever lies there. It shows
  // that the status is part of what opens the session.
  await page.mouse.click(status.x + 5, status.y + 5);
  await expect(page.getByText('On Thursday 4 February 2027, 9:00 am to 11:00 am')).toBeVisible();

  const timing = { ...session.series.timing, start: '2027-02-04T15:00' };
  // Moved straight in the sandbox from 9:00 to 15:00, while the page goes on showing 9:00. With
  // 120 minutes the new end is 5:00 pm.
  calendar.move(session, 'single_occurrence', { timing });
  const accept = async () => {
    await page.getByRole('button', { name: 'Accept', exact: true }).click();
    await page.getByRole('button', { name: 'Accept session' }).click();
  };
  // This acceptance is for the old time and must be refused. Only after the page has read the new
  // time does the same step succeed.
  await accept();
  await expect(page.getByRole('alertdialog', { name: 'This session has changed' })).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByText('On Thursday 4 February 2027, 3:00 pm to 5:00 pm')).toBeVisible();
  await accept();
  await expect(page.getByText('You accepted.')).toBeVisible();
});

test('a session that ended while the app was away offers to log its hours', async ({ page, sandbox, signIn }) => {
  const { derivedUniqueId } = emptyCalendar(sandbox).plan('client', { start: '2027-02-03T09:00' });
  await signIn('worker@example.com');
  await page.waitForURL(home);
  await page.goto(`/plan-session/plan-session-detail/${derivedUniqueId}`);
  await expect(page.getByRole('button', { name: 'Accept' })).toBeVisible();
  // The session ran from 9:00 to 11:00, so it is now over. Only the browser's clock jumps, and as
  // that fires no timers, the return to the app below has to bring the page up to date.
  await page.clock.setSystemTime('2027-02-03T11:05:00+11:00');
  await page.evaluate(() => window.phone.resume());
  await expect(page.getByRole('button', { name: 'Add support hours' })).toBeVisible();
});

test('a session late on Sunday in Perth stands under a day on a phone in Sydney', async ({ page, sandbox, signIn }) => {
  const { plan } = emptyCalendar(sandbox);
  // 23:00 on Sunday in Perth (+8) is 15:00 UTC and so 2:00 on Monday in Sydney (+11). The session
  // therefore stands in the following week, under Monday 8 February.
  plan('client', { start: '2027-02-07T23:00', minutes: 60, timezone: 'Australia/Perth' });
  await signIn('client@example.com');
  await page.waitForURL(home);
  await page.goto('/event-list');
  await expect(page.getByRole('button', { name: /^Local Show Day/ })).toBeVisible();
  await page.getByRole('button', { name: 'next' }).click();
  const monday = page.getByRole('region', { name: 'Monday, 08 February 2027' });
  await expect(monday.getByText('Planned Sunday 7 February 2027, 11:00 pm')).toBeVisible();
  await monday.getByRole('button', { name: 'Show my local time' }).click();
  await expect(monday.getByText('Time in Sydney: Monday 8 February 2027 2:00 am to 3:00 am')).toBeVisible();
});

test('quick taps on a slow line end at the week that was meant, and nine o’clock in Perth stays nine o’clock', async ({
  page,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  const { plan } = emptyCalendar(sandbox);
  const timezone = 'Australia/Perth';
  // The series starts on Tuesday 2 February, a day before the set date, so the week shown first
  // already has a session.
  plan('client', { start: '2027-02-02T09:00', timezone, recurrenceType: 'weekly', days: ['Tuesday'] });
  await signIn('client@example.com');
  await page.waitForURL(home);
  await page.goto('/event-list');
  const session = page.getByRole('button', { name: /^Support session with Ana/ });
  await expect(session).toBeVisible();

  // The clocks of Sydney change on 4 April, those of Perth never do.
  const next = page.getByRole('button', { name: 'next' });
  // Nine weeks after 2 February is 6 April.
  for (let tap = 0; tap < 9; tap++) {
    // The delays fall from 2000 to 400 milliseconds, so answers to early taps can arrive after
    // those to later ones and must not replace the week on screen.
    sandbox.world.delayNext('scheduledEventsByDateRange', 2000 - 200 * tap);
    await next.click();
  }
  const showLocalTime = page.getByRole('button', { name: 'Show my local time' });
  await expect(session).toHaveAccessibleName(/planned on 6 April 2027 9:00 am to 11:00 am/);
  await showLocalTime.click();
  // Sydney is back at +10 by now, two hours ahead of Perth, so 9:00 shows as 11:00.
  await expect(page.getByText('Tuesday 6 April 2027 11:00 am to 1:00 pm')).toBeVisible();
  // Outlasts the longest delay, so any late answer has come in before the heading is checked
  // again.
  await page.waitForTimeout(2000);
  await expect(page.getByRole('heading', { name: 'Tuesday, 06 April 2027' })).toBeVisible();
  await expectAccessible();

  await page.getByRole('button', { name: 'previews' }).click();
  await expect(session).toHaveAccessibleName(/planned on 30 March 2027 9:00 am to 11:00 am/);
  await showLocalTime.click();
  // A week earlier Sydney is still at +11, three hours ahead, so the same 9:00 shows as 12:00.
  await expect(page.getByText('Tuesday 30 March 2027 12:00 pm to 2:00 pm')).toBeVisible();
});

test('the focus comes back after a dialog from the menu of a session', async ({ page, sandbox, signIn }) => {
  const { plan } = emptyCalendar(sandbox);
  const { derivedUniqueId } = plan('client', { start: '2027-02-04T09:00' });
  await signIn('client@example.com');
  await page.waitForURL(home);
  await page.goto(`/plan-session/plan-session-detail/${derivedUniqueId}`);
  const menu = page.getByRole('button', { name: 'top menu' });
  await menu.click();
  await page.getByRole('button', { name: 'Set reminder' }).click();
  await page.getByRole('switch').click();
  await page.getByRole('button', { name: 'Set reminders' }).click();
  await expect(page.getByText('Reminder 24 hours before')).toBeVisible();
  // The menu entry that opened the dialog is no longer there to take the focus, so it must return
  // to the button that opened the menu.
  await expect(menu).toBeFocused();
});

test('a Last Minute job in a session’s place is filled from the session', async ({ page, sandbox, signIn }) => {
  const { derivedUniqueId } = emptyCalendar(sandbox).plan('client', { start: '2027-02-04T09:00' });
  await signIn('client@example.com');
  await page.waitForURL(home);
  // Set before the page opens, because the form asks for its pre-fill while loading.
  sandbox.world.failNext('prefillLastMinuteJobFromSession', new Error('down'));
  await page.goto(`/flex/jobs/create/form?derivedUniqueId=${derivedUniqueId}`);
  await page.getByRole('button', { name: 'Retry pre-fill' }).click();
  await expect(page.getByText("We've pre-filled this job to save you time")).toBeVisible();
  // The session is on 4 February and the clock stands at 3 February, hence Tomorrow.
  await expect(page.getByRole('radio', { name: 'Tomorrow' })).toBeChecked();
  await expect(page.locator('.select-text')).toHaveText('Female');
  await page.getByRole('textbox', { name: 'Describe the support required' }).fill('Help in the garden, please.');
  await page.getByRole('button', { name: 'Post Job' }).click();
  await expect(page.getByText('View your post under Jobs on the website or the Zelvo app.')).toBeVisible();
  // The newest job is the last in the list. Its times must be the session's own, 9:00 to 11:00 in
  // Sydney, and it must point back to the session it replaces.
  expect(sandbox.world.get(Jobs).all.at(-1)).toMatchObject({
    title: 'Support session in Newtown',
    startTime: new Date('2027-02-04T09:00:00+11:00'),
    endTime: new Date('2027-02-04T11:00:00+11:00'),
    gender: 'female',
    services: ['basic_transport'],
    replacementFor: derivedUniqueId,
  });
});
