/*
 * Plays both sides of the lists for managing workers and clients: agreements, the shortlist,
 * applications and the worker's job lists. The page is driven as a person would, while the sandbox
 * world supplies failures, changed records and the log of calls. A failing request is mostly
 * followed by the same step again, which shows that the app recovers. `cardOf`, `says` and
 * `openApplications` carry the steps that the application tests share.
 */
import type { BrowserContext, Page } from '@playwright/test';
import { DateTime } from 'luxon';
import { Users } from '../sandbox/accounts/users.ts';
import { Jobs } from '../sandbox/jobs/records.ts';
import { Unread } from '../sandbox/unread/unread.ts';
import { Shortlists } from '../sandbox/shortlist/records.ts';
import { expect, fillIn, home, logInButton, open, press, test } from './test.ts';

/**
 * A card is known by its heading, which may be a worker's name or, for a closed request, the job's
 * title. A string matches any part of the heading, regardless of case.
 */
const cardOf = (page: Page, name: string) =>
  page.locator('app-worker-profile-tile, app-closed-request').filter({ has: page.getByRole('heading', { name }) });
const says = (page: Page, text: string) => expect(page.getByRole('alertdialog')).toContainText(text);

/**
 * Works only on a client's first visit: it relies on the "new" mark in the navigation and on the
 * notice about the seven days, which has to be closed before the list can be used.
 */
async function openApplications(page: Page): Promise<void> {
  await page.getByRole('navigation', { name: 'Manage workers, new' }).click();
  await press(page, 'OK, got it');
  await press(page, "Workers who've applied");
}

test('a client hears once of the seven days, and each side finds its agreements', async ({
  page,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  const mara = sandbox.world.get(Users).named('client@example.com');
  const agreements = page.locator('ion-segment-button', { hasText: 'Agreements' });
  const rows = page.locator('app-agreement-list ion-item');
  await signIn('client@example.com');
  await page.getByRole('navigation', { name: 'Manage workers, new' }).click();
  await expect(page.getByRole('heading', { name: 'New: Respond to job applications within 7 days' })).toBeVisible();
  await expectAccessible();
  await page.getByRole('button', { name: 'OK, got it' }).click();
  // `exact` is what proves the mark is gone, since "Manage workers" alone would also match "Manage
  // workers, new".
  await expect(page.getByRole('navigation', { name: 'Manage workers', exact: true })).toBeVisible();
  await expectAccessible();

  await agreements.click();
  await expect(page).toHaveURL(/manage-workers\?tab=agreements$/);
  await expect(rows.first()).toContainText('Disability Support');
  await expectAccessible();
  // The count changes in the world while the page stays open, so the badge has to follow without a
  // reload.
  sandbox.world.get(Unread).set(mara, { agreements: 2 });
  await expect(agreements).toContainText('2 new');
  await rows.filter({ hasText: 'Ana Torres' }).click();
  await expect(page).toHaveURL(/\/agreement\/view\/3001$/);
  await page.goBack();
  await expect(rows.first()).toBeVisible();

  await open(page, '/logout');
  await fillIn(page, 'worker@example.com');
  await logInButton(page).click();
  await page.getByRole('navigation', { name: 'Manage clients' }).click();
  await expect(page.getByRole('button', { name: /^Received - Jobs shared with you/ })).toBeVisible();
  sandbox.world.failNext('myClients', new Error('down'));
  await agreements.click();
  await expect(page.getByRole('alertdialog')).toContainText('Unable to retrieve agreement information');
  await page.getByRole('button', { name: 'Ok' }).click();
  // Leaving the tab and coming back makes the app ask again; the failure was used up by the first
  // attempt.
  await page.locator('ion-segment-button', { hasText: 'Enquiries' }).click();
  await agreements.click();
  await expect(rows.filter({ hasText: 'Mara Kemp' })).toBeVisible();
  // Checked after Mara's row is visible, because an empty list that is still loading would also
  // have no row for Tom.
  await expect(rows.filter({ hasText: 'Tom Becker' })).toHaveCount(0);
});

test('the shortlist follows what the client does on a profile', async ({ page, sandbox, signIn, expectAccessible }) => {
  const [mara, hannah] = ['client', 'hannah.doyle'].map(name => sandbox.world.get(Users).named(`${name}@example.com`));
  sandbox.world.get(Shortlists).add(mara!, hannah!, null);
  await signIn('client@example.com');
  await expect(page).toHaveURL(home);
  sandbox.world.failNext('myShortlist', new Error('down'));
  await open(page, '/shortlist');
  await expect(page.getByRole('alertdialog')).toContainText('Unable to perform action. Please try again later');
  await page.getByRole('button', { name: 'Ok' }).click();
  // A failed request must not pass for an empty shortlist: Hannah was added above.
  await expect(page.getByText('No shortlisted workers yet')).toHaveCount(0);

  await page.reload();
  const card = page.getByRole('button', { name: /Hannah D\./ });
  await expect(card).toBeVisible();
  await expectAccessible();
  await card.click();
  await page.getByRole('button', { name: 'Shortlisted' }).click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByRole('button', { name: 'Add to shortlist' })).toBeVisible();
  // Going back has to show the list without Hannah, not the one that was on the screen when her
  // profile was opened.
  await page.goBack();
  await expect(page.getByRole('heading', { name: 'No shortlisted workers yet' })).toBeVisible();
  await expectAccessible();
});

test('a client accepts one application, declines another and dismisses a third, and the worker hears at once', async ({
  page,
  join,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  const { world } = sandbox;
  // Counts calls of the whole sandbox, whoever made them, since the beginning of the test. Tom's
  // phone counts too, so some checks compare with an earlier count.
  const asked = (name: string) => world.calls.filter(call => call.name === name).length;
  // The init script runs before the page's own scripts, so the app finds the setting at its very
  // start. Tom's page needs the pretended phone for the notifications pushed at the end.
  const prepare = (phone: BrowserContext) =>
    phone.addInitScript(() => localStorage.setItem('pretend-phone', 'android'));
  const tom = await join('tom.becker@example.com', { prepare });
  await tom.getByRole('navigation', { name: 'Manage clients' }).click();
  await press(tom, /^Sent - Jobs you’ve applied for/);
  await expect(tom.getByText('Waiting for Mara to respond')).toBeVisible();

  await signIn('client@example.com');
  // Read after signing in and before the list is opened, so the check below proves that opening it
  // asks exactly once more.
  const earlier = asked('connectionRequests');
  await openApplications(page);
  await expect(cardOf(page, 'Priya N.')).toContainText('7 days left to respond');
  await expectAccessible();
  expect(asked('connectionRequests')).toBe(earlier + 1);
  const start = cardOf(page, 'Priya N.').getByRole('button', { name: 'Start a conversation' });
  await page.route('**/graphql', async route => {
    // Evaluated before the request is let through, so the count is still 0 for the first
    // acceptance. That one succeeds on the server and loses its answer; later ones find a count of
    // 1 or more and pass normally.
    const isFirst = route.request().postData()?.includes('acceptRequest') && !asked('acceptRequest');
    if (!isFirst) return route.fallback();
    await route.fetch();
    await route.abort(); // it has begun, though nobody says so
  });
  await start.dblclick();
  await says(page, 'An error occurred.');
  // The double press led to a single request, although the page reported an error.
  expect(asked('acceptRequest')).toBe(1);
  await press(page, 'Ok');
  // The request is already accepted on the server by now, so this second attempt has to end in the
  // conversation and not in another error.
  await start.click();
  await expect(page).toHaveURL(/\/conversation\//);
  await page.goBack();
  await expect(cardOf(page, 'Priya N.')).toContainText('You started a conversation with Priya.');

  await press(cardOf(page, 'Tom B.'), 'Decline application');
  await says(page, "Tom's application will be removed from this list.");
  await press(page, 'Cancel');
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  expect(asked('declineRequest')).toBe(0);
  await press(cardOf(page, 'Tom B.'), 'Decline application');
  // The button in the dialog has the same name as the one on the card, so it is looked for inside
  // the dialog only.
  await page.getByRole('alertdialog').getByRole('button', { name: 'Decline application' }).click();
  await expect(cardOf(page, 'Tom B.')).toContainText('You declined Tom’s application.');
  // The fixed locale and zone make the text independent of the machine, for example "Responded 09
  // May" with the Sydney date.
  const today = DateTime.fromJSDate(world.now(), { zone: 'Australia/Sydney' }).setLocale('en-US');
  await expect(cardOf(page, 'Tom B.')).toContainText(`Responded ${today.toFormat('dd MMM')}`);

  world.failNext('dismissRequest', new Error('down'));
  await press(cardOf(page, 'Wei Z.'), 'Dismiss notification');
  await says(page, 'An error occurred.');
  await press(page, 'Ok');
  await press(cardOf(page, 'Wei Z.'), 'Dismiss notification');
  await expect(cardOf(page, 'Wei Z.')).toHaveCount(0);

  // The answer given on a worker's profile stands in the list, too.
  await press(cardOf(page, 'Lucia R.'), "View Lucia's profile");
  await press(page.locator('app-worker-actions'), 'Decline application');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Decline application' }).click();
  await expect(cardOf(page, 'Lucia R.')).toContainText('You declined Lucia’s application.');

  // Also confirms that the decline was stored; without such a request the destructuring throws.
  // The id is needed for a notification that points to a real application.
  const { uuid } = world
    .get(Jobs)
    .requests.find(({ worker, state }) => worker.firstName === 'Tom' && state === 'declined')!;
  const tell = async (uuid: string) => {
    // The function runs in Tom's browser and can't see variables of the test, so the id is handed
    // over as an argument.
    await tom.evaluate(uuid => {
      const payload = JSON.stringify({ kind: 'expression_of_interest_declined', item: { uuid } });
      window.phone.push({ title: 'Your application', payload });
    }, uuid);
    await press(tom.getByRole('alertdialog'), 'View');
  };
  // No application has this id. The notification must still open a usable page, before the same is
  // tried with the real one.
  await tell('gone');
  await expect(tom.getByRole('heading', { name: 'Apply for more jobs' })).toBeVisible();
  await tell(uuid);
  await expect(tom.getByText('the client has chosen not to progress your application')).toBeVisible();
  await press(tom, 'Dismiss notification');
  await expect(tom.getByRole('heading', { name: 'Apply for more jobs' })).toBeVisible();
  await tom.getByRole('navigation', { name: /Inbox, new/ }).click();
  await expect(tom.locator('app-inbox')).toContainText('Thank you for your response.');
});

test('applications are narrowed to a job, shortlisted from, and close by themselves', async ({
  page,
  sandbox,
  signIn,
}) => {
  const { world } = sandbox;
  world.flags.set('cf1_manage_workers_job_filtering_mobile', true);
  const choose = async (job: string) => {
    await page.locator('ion-select').click();
    await page.getByRole('radio', { name: job }).click();
    await press(page, 'Done');
  };
  await signIn('client@example.com');
  await openApplications(page);
  await choose('Support at the swimming pool');
  await expect(cardOf(page, 'Priya N.')).toHaveCount(0);
  await expect(cardOf(page, 'Ana T.')).toBeVisible();
  world.failNext('connectionRequests', new Error('down'));
  await choose('All jobs');
  await says(page, 'An error occurred.');
  await press(page, 'Ok');
  // The list for all jobs never came, so the choice has to fall back to the job whose applications
  // are still shown.
  await expect(page.locator('ion-select')).toContainText('Support at the swimming pool');

  // Its time runs out while the client reads it.
  const anas = world.get(Jobs).requests.find(({ worker, by }) => worker.firstName === 'Ana' && by === 'worker')!;
  // Exactly seven days before the world's now, which is enough to count as expired. The page isn't
  // told, so the button is still there and the refusal comes only when it is pressed.
  anas.createdAt = new Date(world.now().getTime() - 7 * 24 * 60 * 60 * 1000);
  await press(cardOf(page, 'Ana T.'), 'Start a conversation with Ana');
  await says(page, 'An error occurred while starting a conversation. Please try again later.');
  await press(page, 'Ok');
  // The open card stays after the refusal. It gives way to a closed one only when the list is
  // loaded again by the next choice.
  await expect(cardOf(page, 'Ana T.').getByRole('button', { name: 'Start a conversation' })).toBeVisible();
  await choose('All jobs');
  // Once closed, the request is found under the job's title and no longer under Ana's name.
  const closed = cardOf(page, 'Support at the swimming pool');
  await expect(closed).toContainText('We’ve automatically closed Ana T.’s application');
  await press(closed, 'Add to shortlist');
  await says(page, 'Ana T. added to shortlist');
  await press(page, 'Ok');
  await press(closed, 'Remove from shortlist');
  await says(page, 'Ana T. removed from shortlist');
});

test('a worker keeps the lists of jobs in order', async ({ page, sandbox, signIn, expectAccessible }) => {
  const { world } = sandbox;
  const tiles = page.locator('app-shared-jobs app-job-tile');
  await signIn('worker@example.com');
  await expect(page).toHaveURL(home);
  await open(page, '/tabs/manage-clients/shared-jobs?from=inbox');
  // The `$` makes sure that the query has been dropped from the address.
  await expect(page).toHaveURL(/\/shared-jobs$/);
  await expect(tiles.first()).toBeVisible();
  await expectAccessible();
  await press(tiles.filter({ hasText: 'for an adult' }), 'View job details');
  await expect(page).toHaveURL(/\/private-jobs\/view\//);
  await page.goBack();
  const count = await tiles.count();
  // Pressed twice in quick succession, yet one tile may go and one `dismissRequest` may be sent,
  // as the two counts below check.
  await tiles.first().getByRole('button', { name: 'Remove job from list' }).dblclick();
  await says(page, 'The job has been removed from this list.');
  await press(page, 'Ok');
  await expect(tiles).toHaveCount(count - 1);
  expect(world.calls.filter(({ name }) => name === 'dismissRequest')).toHaveLength(1);
  await press(tiles.first(), 'View conversation with client');
  await expect(page).toHaveURL(/\/conversation\//);
  await page.goBack();
  // Ionic can keep earlier pages in the DOM, so the button is looked for within this page's
  // element.
  await press(page.locator('app-shared-jobs'), 'back');
  await expect(page).toHaveURL(home);

  await open(page, '/tabs/manage-clients/applied-jobs');
  const applications = page.locator('app-applied-jobs app-job-tile');
  await expect(applications.filter({ hasText: 'Waiting for Mara to respond' })).toContainText('Sent');
  await expect(applications.filter({ hasText: 'Conversation started' })).toContainText('Responded');
  await expect(applications).toHaveCount(2);

  await open(page, '/jobs/saved-jobs');
  await press(page.locator('app-saved-jobs'), 'Unsave');
  await press(page.getByRole('alertdialog'), 'CANCEL');
  world.failNext('removeSavedJob', new Error('down'));
  // The failure set above belongs to the first round and is used up there; the second round
  // removes the job. That the button is there at all shows that "CANCEL" kept the job saved.
  for (const answer of ['An error occurred.', 'Removed from saved jobs']) {
    await press(page.locator('app-saved-jobs'), 'Unsave');
    await press(page.getByRole('alertdialog'), 'UNSAVE');
    await expect(page.getByText(answer)).toBeVisible();
    // Only the error has to be closed with "Ok" before the next round can reach the list.
    if (answer.startsWith('An')) await press(page, 'Ok');
  }
  await expect(page.getByRole('heading', { name: 'You haven’t saved any jobs yet' })).toBeVisible();
  await expectAccessible();
});
