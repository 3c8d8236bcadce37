import type { Page, Request } from '@playwright/test';
import { Users } from '../sandbox/accounts/users.ts';
import { Blocks } from '../sandbox/blocks/records.ts';
import { DisplayError, Refusal } from '../sandbox/domain.ts';
import { Jobs } from '../sandbox/jobs/records.ts';
import { tellOffers } from '../sandbox/last-minute/offers.ts';
import type { Sandbox } from '../sandbox/server.ts';
import { filterCatalogue } from '../sandbox/workers/filters.ts';
import { Shortlists } from '../sandbox/shortlist/records.ts';
import { searchWorkersDocument } from '../src/app/domains/workers/worker-search.generated.ts';
import { asking } from './ask.ts';
import { expect, home, listening, open, test } from './test.ts';

const button = (page: Page, name: string | RegExp) => shown(page).getByRole('button', { name, exact: true });
/** The page on top: those below it stay alive. */
const shown = (page: Page) => page.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden)').last();
const cards = (page: Page) => shown(page).locator('app-worker-search-result-list-item');
const matches = (page: Page) => shown(page).getByText(/^\d+ match(es)?$/);
const countIn = async (page: Page) => parseInt((await matches(page).textContent())!);
const searched = ({ world }: Sandbox) => world.calls.filter(({ name }) => name === 'clientSearchWorkers');

test('every filter narrows the search, and other people see other workers', async ({ request, sandbox }) => {
  const search = async (email: string, advanced: Record<string, string[]>) => {
    const suburb = { idx: sandbox.world.get(Users).named('client@example.com').postCodeGeoId };
    const answer = await asking(request, email)(searchWorkersDocument, { filters: { suburb, advanced }, first: 20 });
    return answer.clientSearchWorkers;
  };
  const { totalCount, nodes } = await search('client@example.com', {});
  expect(totalCount).toBeGreaterThan(100);
  expect(nodes.some(({ id, user }) => id === user.id)).toBe(false);
  const lists: Record<string, string> = { my_type: 'myType', available_days: 'availableDays', religions: 'religions' };
  for (const { code, filters } of filterCatalogue.flatMap(({ subcategories }) => subcategories)) {
    const list = lists[code] ?? (code.startsWith('services') ? 'services' : undefined);
    for (const { sortValue } of list ? filters : []) {
      const found = await search('client@example.com', { [list!]: [sortValue] });
      expect([sortValue, found.totalCount > 0 && found.totalCount < totalCount]).toEqual([sortValue, true]);
    }
  }
  const users = sandbox.world.get(Users);
  const nearest = users.byId(nodes[0]!.user.id)!;
  sandbox.world.get(Blocks).set(nearest, users.named('client@example.com'), true);
  expect((await search('client@example.com', {})).totalCount).toBe(totalCount - 1);
  expect((await search('joan.avery@example.com', {})).totalCount).toBe(totalCount);
});

test('a client answers, corrects an answer, narrows and widens, and finds the list again after a profile', async ({
  page,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  await signIn('client@example.com');
  await page.waitForURL(home);
  await open(page, '/search/triage');
  await expect(shown(page).getByRole('searchbox', { name: 'Suburb' })).toHaveValue('Newtown NSW 2042');
  await expectAccessible();
  await button(page, 'Search').click();

  // One answer too many is taken back, also by the browser's own way back.
  await shown(page).getByRole('checkbox', { name: 'Personal care' }).check();
  await expect(page.getByText('Step 1 of 3')).toBeVisible();
  await expect(matches(page)).toBeVisible();
  await expectAccessible();
  const all = await countIn(page);
  await button(page, 'Next').click();
  await expect(page.getByRole('heading', { name: 'What personal care activities would they support?' })).toBeVisible();
  await expectAccessible();
  await shown(page).getByText('Toileting').click();
  await expect.poll(() => countIn(page)).toBeLessThan(all);
  await button(page, 'Next').click();
  await shown(page).getByRole('radio', { name: 'Male', exact: true }).click();
  await page.goBack();
  await expect(page.getByRole('heading', { name: /personal care activities/ })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('heading', { name: /^What types of support/ })).toBeVisible();
  await expect.poll(() => countIn(page)).toBe(all);
  await button(page, 'Skip to results').click();

  await expect(page.getByText('are open to work in Newtown NSW 2042')).toBeVisible();
  expect(searched(sandbox).at(-1)!.input).toMatchObject({
    filters: { advanced: { myType: ['Personal'], services: [], gender: [] } },
  });
  await expectAccessible();

  await button(page, /^Filters/).click();
  const filters = page.locator('ion-modal');
  const show = (name: string | RegExp) => filters.getByRole('button', { name, exact: true });
  await expect(show(`Show ${all} matches`)).toBeVisible();
  await filters.getByRole('checkbox', { name: 'Hoist & Transfer' }).click();
  await expect(show(`Show ${all} matches`)).toBeHidden();
  await expect(filters.getByRole('checkbox', { name: 'Toileting' })).toBeHidden();
  await expectAccessible();
  await filters.getByRole('button', { name: 'Clear all' }).click();
  await show(/^Show 1\d\d matches$/).click();
  await expect(filters).toBeHidden();
  await expect(button(page, 'Filters')).toBeVisible(); // without a number
  await expect.poll(() => countIn(page)).toBeGreaterThan(all); // until then the list of before stands there

  // Further down, into a profile, and back to the same place.
  await expect(cards(page)).toHaveCount(20);
  await cards(page).last().scrollIntoViewIfNeeded();
  await expect(cards(page)).toHaveCount(40);
  const worker = cards(page).nth(25);
  await worker.scrollIntoViewIfNeeded();
  const name = (await worker.getByRole('heading').textContent())!;
  const calls = searched(sandbox).length;
  await worker.getByRole('button', { name: /^View/ }).click();
  await expect(page.getByRole('heading', { name, level: 2 })).toBeVisible();
  await button(page, 'Add to shortlist').click();
  await expect(button(page, 'Shortlisted')).toBeVisible();
  expect(sandbox.world.get(Shortlists).all).toHaveLength(1);
  await page.goBack();
  await expect(worker.getByRole('heading')).toBeInViewport();
  await expect(worker.getByRole('button', { name: /Remove .* from shortlist$/ })).toBeVisible();
  expect(searched(sandbox)).toHaveLength(calls);
});

test('who contacts a worker is led into their chat', async ({ page, sandbox, signIn, expectAccessible }) => {
  const worker = sandbox.world.get(Users).named('grace.okafor@example.com');
  await signIn('client@example.com');
  await page.waitForURL(home);
  await open(page, `/search/view/${worker.permalink}`);
  await expect(page.getByRole('heading', { name: 'Grace O.' })).toBeVisible();
  await expectAccessible();
  sandbox.world.failNext('createSendbirdChannel', new Error('Out of order'));
  await button(page, 'Contact').click();
  const alert = page.getByRole('alertdialog');
  await expect(alert).toContainText('Unable to perform action');
  await alert.getByRole('button', { name: 'Ok' }).click();
  await expect(alert).toHaveCount(0);
  sandbox.world.failNext('sendbirdChannelDetail', new Error('Out of order'));
  await button(page, 'Contact').click();
  await expect(page).toHaveURL(/\/conversation\/.*showConversationStarter=true/);
  await expect(page).toHaveURL(new RegExp(`workerId=${worker.id}`));
  await alert.getByRole('button', { name: 'Ok' }).click();
  await expect(alert).toHaveCount(0);
  await page.getByRole('button', { name: 'Try again' }).click();
  await page.getByRole('button', { name: 'I understand' }).click();

  // Who comes back while the connection fails keeps the profile.
  const asksForProfile = (request: Request) => !!request.postData()?.includes('workerProfile(');
  await page.route('**/graphql', route => (asksForProfile(route.request()) ? route.abort() : route.continue()));
  await page.goBack();
  await expect(page.getByRole('heading', { name: 'Grace O.', level: 2 })).toBeVisible();

  // A first look without a connection can be tried again.
  await open(page, '/search/view/priya-nair');
  await expect(button(page, 'Try again')).toBeVisible();
  await expect(alert).toHaveCount(0);
  await page.unroute('**/graphql');
  await button(page, 'Try again').click();
  await expect(page.getByRole('heading', { name: 'Priya N.', level: 2 })).toBeVisible();
});

test('of two quick searches the newer one counts, whichever answer comes first', async ({ page, sandbox, signIn }) => {
  await signIn('client@example.com');
  await page.waitForURL(home);
  await open(page, '/search/worker-search-name');
  await button(page, 'Search').click();
  await expect(page.getByText('Enter first name.')).toBeVisible();
  const name = page.getByLabel('First name');
  await name.fill(' Priya ');
  sandbox.world.delayNext('searchWorkersByName', 1500);
  await button(page, 'Search').click();
  await name.fill('Grace');
  await button(page, 'Search').click();
  await expect(cards(page).getByRole('heading')).toHaveText(['Grace O.']);
  await page.waitForTimeout(1700);
  await expect(cards(page).getByRole('heading')).toHaveText(['Grace O.']);
});

test('a new suburb whose search fails stays out of the line about the list', async ({ page, sandbox, signIn }) => {
  await signIn('client@example.com');
  await page.waitForURL(home);
  await open(page, '/search');
  await expect(page.getByText('are open to work in Newtown NSW 2042')).toBeVisible();
  sandbox.world.failNext('clientSearchWorkers', new Refusal('Too busy right now', { display_message: true }));
  await button(page, /^Suburb/).click();
  await page.getByRole('searchbox').fill('Fitzroy');
  await page.getByRole('button', { name: 'Fitzroy VIC 3065' }).click();
  await expect(page.getByRole('alertdialog')).toContainText('Too busy right now');
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(button(page, /^Suburb/)).toContainText('Fitzroy VIC 3065');
  await expect(page.getByText('are open to work in Newtown NSW 2042')).toBeVisible();
});

test('a page that fails waits for the client, and an old list makes way for a new search', async ({
  page,
  sandbox,
  signIn,
}) => {
  await signIn('client@example.com');
  await page.waitForURL(home);
  await open(page, '/search');
  await expect(cards(page)).toHaveCount(20);
  const alert = page.getByRole('alertdialog');
  const tryAgain = async () => {
    await alert.getByRole('button', { name: 'Ok' }).click();
    await expect(alert).toHaveCount(0);
    await button(page, 'Try again').click();
  };
  sandbox.world.failNext('clientSearchWorkers', new Error('Out of order'));
  sandbox.world.failNext('clientSearchWorkers', new Error('Still out of order'));
  await cards(page).last().scrollIntoViewIfNeeded();
  await tryAgain();
  await tryAgain();
  await expect(cards(page)).toHaveCount(40);
  expect(searched(sandbox)).toHaveLength(4);

  // The list stays alive under the next pages, on which another search begins.
  await button(page, 'Shortlist').click();
  await expect(page.getByRole('heading', { name: 'Shortlist', exact: true })).toBeVisible();
  await open(page, '/search/careType');
  await shown(page).getByRole('checkbox', { name: 'Nursing' }).check();
  await expect.poll(() => countIn(page)).toBeLessThan(100);
  const nurses = await countIn(page);
  await button(page, 'Skip to results').click();
  await expect(page.getByText(`${nurses} matches are open to work in`)).toBeVisible();
});

test('a restricted client finds nobody, by whatever way', async ({ page, sandbox, signIn }) => {
  await signIn('restricted@example.com');
  await page.waitForURL(home);
  for (const path of ['/search/triage', '/search', '/search/view/priya-nair']) {
    await open(page, path);
    await page.waitForURL(home);
  }
  // A client whose account becomes restricted during a search leaves it.
  const users = sandbox.world.get(Users);
  users.update(users.named('restricted@example.com'), { hasActiveSoftBan: false });
  await page.goto('/search');
  await cards(page).first().waitFor();
  await listening(sandbox);
  users.update(users.named('restricted@example.com'), { hasActiveSoftBan: true });
  await page.waitForURL(home);
});

test('a worker sees another worker as clients do, and more on their own profile', async ({ page, sandbox, signIn }) => {
  sandbox.world.flags.set('sp_first_jobs_references_in_profile', true);
  await signIn('worker@example.com');
  await page.waitForURL(home);
  await open(page, '/search/view/mei-tanaka');
  await expect(page.getByText(/The total cost of support is 7.95% higher/)).toBeVisible();
  await expect(page.getByText('Only visible to you')).toBeHidden();
  await expect(page.locator('ion-footer')).toBeHidden();

  await open(page, '/search/view/ana-torres');
  await expect(page.getByText('Your references are hidden.')).toBeVisible();
  await expect(page.getByText(/will be 10% lower than the agreed rate/)).toBeVisible();
  await expect(button(page, 'Edit Profile')).toBeVisible();
  await expect(button(page, 'Contact')).toBeHidden();
});

test('a client books a Last Minute offer from the worker’s profile', async ({ page, sandbox, signIn }) => {
  const { world } = sandbox;
  const worker = world.get(Users).named('priya.nair@example.com');
  const offer = world.get(Jobs).requests.find(({ amount, worker: by }) => amount && by === worker)!;
  await signIn('client@example.com');
  await page.waitForURL(home);
  await open(page, `/search/view/${worker.id};job_id=${offer.job.id}`);
  await expect(page.getByRole('heading', { name: 'Indicative rates' })).toBeHidden();
  world.failNext('clientFlexJobs', new DisplayError('This worker has taken the offer back.'));
  const confirm = async () => {
    await button(page, 'Instant book').click();
    await page.locator('ion-modal').getByRole('button', { name: 'Confirm' }).click();
  };
  await confirm();
  const alert = page.getByRole('alertdialog');
  await expect(alert).toContainText('This worker has taken the offer back.');
  await alert.getByRole('button', { name: 'Ok' }).click();
  await expect(alert).toHaveCount(0);

  // Whoever has read one price doesn't agree to another.
  await button(page, 'Instant book').click();
  await expect(page.locator('ion-modal')).toContainText('$62.50 per hour');
  offer.amount = 90;
  tellOffers(world, offer.job);
  await page.locator('ion-modal').getByRole('button', { name: 'Confirm' }).click();
  await alert.getByRole('button', { name: 'Ok' }).click();
  await expect(alert).toHaveCount(0);
  expect(offer.job.outcome).toBeUndefined();
  await confirm();
  await expect(page.getByText('Priya N. has been booked for your job')).toBeVisible();
  await page.goBack();
  await expect(button(page, 'Message')).toBeVisible();
  await expect(button(page, 'Instant book')).toBeHidden();
});

test('a client answers a worker’s application, and a block ends all offers', async ({ page, sandbox, signIn }) => {
  const { world } = sandbox;
  const client = world.get(Users).named('client@example.com');
  const application = world.get(Jobs).requests.find(({ by, job }) => by === 'worker' && job.client === client)!;
  const address = `/search/view/${application.worker.id}?eoiuuid=${application.uuid}`;
  await signIn(client.email);
  await page.waitForURL(home);
  await open(page, address);
  await button(page, 'Decline application').click();
  const alert = page.getByRole('alertdialog');
  await expect(alert).toContainText(`${application.worker.firstName}'s application will be removed from this list.`);
  await alert.getByRole('button', { name: 'Cancel' }).click();
  await expect(alert).toHaveCount(0);
  expect(application.state).toBe('pending');
  await button(page, 'Start a conversation').click();
  await expect(page).toHaveURL(/\/conversation\//);
  expect(application.state).toBe('accepted');
  await page.goBack();
  await page.waitForURL(home);

  world.get(Blocks).set(client, application.worker, true);
  await open(page, address);
  await expect(page.getByText(`You have Blocked ${application.worker.firstName}`)).toBeVisible();
  await expect(button(page, 'Decline application')).toBeHidden();
});
