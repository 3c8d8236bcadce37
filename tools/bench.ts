import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { chromium, type Page } from '@playwright/test';
import { Users } from '../sandbox/accounts/users.ts';
import { Conversations } from '../sandbox/chat/conversations.ts';
import { Jobs } from '../sandbox/jobs/records.ts';
import { Calendar } from '../sandbox/scheduling/calendar.ts';
import { startSandbox } from '../sandbox/server.ts';
import { Timesheets } from '../sandbox/timesheets/records.ts';
import { Wallets } from '../sandbox/tax-and-super-sync/records.ts';
import { addLongHistory } from '../sandbox/tax-and-super-sync/wallets-at-start.ts';
import { addCrowd } from '../sandbox/workers/crowd.ts';
import { findChromium } from './chromium.js';
import { run } from './run.ts';
import { fillIn, logInButton, open, signIn } from './steps.ts';

/**
 * Measures the built app. Figures to read, not a test: another machine gives others. `npm run bench -- built` takes
 * the app that lies in www.
 */
if (process.argv[2] !== 'built') await run('node tools/build.ts');

const slowdown = 4;
const signIns = 20;
const cards = 500;
const sessions = 60;
const contributions = 1000;
const supportHours = 1000;
const messages = 500;
const chats = 300;
const sandbox = await startSandbox();
try {
  const { ready, home } = await measureStart();
  const growth = await measureMemory();
  const freeze = await measurePhoto();
  const arrivalInChat = await measureLongChat();
  addCrowd(sandbox.world.get(Users), 210, 1200);
  const arrivalInInbox = await measureFullInbox();
  const workers = await measureScrolling('client@example.com', '/search', 'app-worker-search-result-list-item');
  const week = await measureWeek();
  addJobs();
  const openings = await measureOpenings();
  const jobs = await measureScrolling('worker@example.com', '/tabs/jobs', 'app-worker-regular-job-list-item');
  const { world } = sandbox;
  addLongHistory(world, world.get(Wallets), world.get(Users).named('worker@example.com'), contributions);
  const history = await measureScrolling(
    'worker@example.com',
    '/accounts/billingpayment/tax-and-super-sync/landing',
    'app-tax-and-super-sync-wallet-transactions li',
  );
  addHours();
  const hours = await measureScrolling('worker@example.com', '/tabs/timesheets', 'app-timesheet-tile', supportHours);
  console.log(`
On a processor slowed ${slowdown} times:
  "Log in" can be pressed after          ${(ready / 1000).toFixed(1)} s
  from that press to the home tab        ${(home / 1000).toFixed(1)} s
  a photo of 10 MiB freezes the page for ${freeze.toFixed(0)} ms, at most 200
  a message freezes a chat of ${messages} for     ${arrivalInChat.toFixed(0)} ms, at most 200
  and an inbox of ${chats} chats for            ${arrivalInInbox.toFixed(0)} ms, at most 200
  a week with ${sessions} sessions opens after  ${week.toFixed(0)} ms, at most 100
  ${cards} workers scroll and drop            ${workers} frames, at most 0
  ${cards} jobs scroll and drop               ${jobs} frames, at most 0
  ${contributions} contributions scroll and drop     ${history} frames, at most 0
  ${supportHours} support hours scroll and drop     ${hours} frames, at most 0
It freezes while these open:
${openings}
Memory grows over ${signIns} sign-ins by       ${(growth * 100).toFixed(1)} %, at most 10`);
} finally {
  sandbox.stop();
}

async function measureStart() {
  const { page, close } = await launch();
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: slowdown });

  const start = performance.now();
  await page.goto('/', { waitUntil: 'commit' });
  await logInButton(page).click({ trial: true });
  const ready = performance.now() - start;
  await fillIn(page, 'client@example.com');
  const press = performance.now();
  await logInButton(page).click();
  await page.locator('app-tabs').waitFor();
  const home = performance.now() - press;
  await close();
  return { ready, home };
}

/** The engine's compiler is off: what it keeps for itself grows at first, and would hide what the app forgets to free. */
async function measureMemory(): Promise<number> {
  const { page, close } = await launch('--js-flags=--jitless --no-lazy-feedback-allocation');
  const devTools = await page.context().newCDPSession(page);
  const usedMemory = async () => {
    await devTools.send('HeapProfiler.collectGarbage');
    return (await devTools.send('Runtime.getHeapUsage')).usedSize;
  };
  await page.goto('/');
  await signIn(page, 'client@example.com');
  await whenAllScreensAreLoaded(page); // beside the first one, which is no leak
  await open(page, '/logout');
  await page.waitForURL('**/login');
  await signInAndOut(page);
  const before = await usedMemory();
  for (let time = 0; time < signIns; time++) await signInAndOut(page);
  const growth = (await usedMemory()) / before - 1;
  await close();
  return growth;
}

async function whenAllScreensAreLoaded(page: Page): Promise<void> {
  for (let isLoading = true; isLoading;) {
    const next = page.waitForRequest(/\.js$/, { timeout: 2000 });
    isLoading = await next.then(
      () => true,
      () => false,
    );
  }
}

/** The longest time without an answer to a touch, from the choice of a phone's photo until it is uploaded. */
async function measurePhoto(): Promise<number> {
  const { page, close } = await launch();
  const users = sandbox.world.get(Users);
  const worker = users.update(users.named('new-worker@example.com'), { contactPhoneVerified: true });
  await signIn(page, worker.email);
  await page.waitForURL('**/tabs/home');
  await page.goto('/onboarding/profile-photo');
  const photo = join(mkdtempSync(join(tmpdir(), 'bench-')), 'photo.jpg');
  writeFileSync(photo, Buffer.from(await page.evaluate(makePhoto), 'base64'));
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: slowdown });

  const longestFreeze = await watchFreezes(page);
  await page.locator('input[type=file]').setInputFiles(photo);
  await page.getByRole('button', { name: 'Zoom In' }).click();
  await page.getByRole('button', { name: 'Next' }).click();
  await page.getByText('Photo uploaded').waitFor();
  await page.waitForTimeout(1000);
  const longest = await longestFreeze();
  await close();
  rmSync(dirname(photo), { recursive: true });
  return longest;
}

interface Screen {
  email: string;
  /** The page before it. */
  from: string;
  /** What is drawn last. Found by its tag, since a search for names would itself freeze the page. */
  last: string;
  prepare?(page: Page): Promise<void>;
  enter(page: Page): Promise<void>;
  leave?(page: Page): Promise<void>;
}

/** The longest times without an answer to a touch while each screen opens, at first and again. The middle of three. */
async function measureOpenings(): Promise<string> {
  const profile = `/search/view/${sandbox.world.get(Users).named('worker@example.com').id}`;
  const screens: Record<string, Screen> = {
    'new support hours': {
      email: 'worker@example.com',
      from: '/tabs/timesheets',
      last: 'app-timesheets-new app-incident-section',
      async prepare(page) {
        await page.getByRole('button', { name: 'add new hours' }).click();
        await page.getByRole('radio').first().click();
      },
      enter: page => page.locator('ion-alert .alert-button').last().click(),
      leave: page => page.locator('app-timesheets-new').getByRole('button', { name: 'Cancel' }).click(),
    },
    "a worker's jobs": {
      email: 'worker@example.com',
      from: '/tabs/home',
      last: 'app-worker-regular-job-list-item:nth-child(20)',
      enter: page => open(page, '/tabs/jobs'),
    },
    'search for workers': {
      email: 'client@example.com',
      from: '/tabs/home',
      last: 'app-worker-cards > :nth-child(5)',
      enter: page => open(page, '/search'),
    },
    "a worker's profile": {
      email: 'client@example.com',
      from: '/tabs/home',
      last: 'app-search-view-worker app-worker-reviews',
      enter: page => open(page, profile),
    },
  };
  const lines: string[] = [];
  for (const [name, screen] of Object.entries(screens)) {
    const runs = [await openTwice(screen), await openTwice(screen), await openTwice(screen)];
    const [first, again] = [0, 1].map(turn => runs.map(run => run[turn]!).sort((one, other) => one - other)[1]!);
    lines.push(`  ${name.padEnd(36)} ${first!.toFixed(0)} ms, again ${again!.toFixed(0)} ms, at most 200`);
  }
  return lines.join('\n');
}

async function openTwice({ email, from, last, prepare, enter, leave }: Screen): Promise<number[]> {
  const { page, close } = await launch();
  await signIn(page, email);
  await page.waitForURL('**/tabs/home');
  await page.goto(from);
  await page.waitForLoadState('networkidle'); // the screens that are fetched beside the first one
  const devTools = await page.context().newCDPSession(page);
  const freezes: number[] = [];
  for (let time = 0; time < 2; time++) {
    await prepare?.(page);
    await page.waitForTimeout(1000);
    await devTools.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
    const longestFreeze = await watchFreezes(page);
    await enter(page);
    await page.locator(last).waitFor({ state: 'attached' });
    await page.waitForTimeout(1000);
    freezes.push(await longestFreeze());
    await devTools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
    await (leave?.(page) ?? open(page, from));
    await page.locator(last).waitFor({ state: 'hidden' });
  }
  await close();
  return freezes;
}

/**
 * The longest task from now on until the answer is asked for. It is counted in the page's own processor time: on a busy
 * machine the clock goes on while the page waits for its turn.
 */
async function watchFreezes(page: Page): Promise<() => Promise<number>> {
  const endTrace = await trace(page, ['toplevel', '__metadata']);
  return async () => {
    const events = await endTrace();
    const pages = events.filter(({ name, args }) => name === 'thread_name' && args?.name === 'CrRendererMain');
    const threads = new Set(pages.map(({ pid, tid }) => `${pid} ${tid}`));
    const tasks = events.filter(({ name, pid, tid }) => name.endsWith('RunTask') && threads.has(`${pid} ${tid}`));
    if (!tasks.length) throw new Error('The browser told of no tasks');
    return Math.max(...tasks.map(({ tdur = 0 }) => tdur / 1000));
  };
}

interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  /** In microseconds. */
  tdur?: number;
  args?: { name?: string; hasPartialUpdate?: boolean };
}

/** What the browser tells of itself from now on until it is asked for. */
async function trace(page: Page, includedCategories: string[]): Promise<() => Promise<TraceEvent[]>> {
  const devTools = await page.context().newCDPSession(page);
  const events: TraceEvent[] = [];
  devTools.on('Tracing.dataCollected', ({ value }) => void events.push(...(value as unknown as TraceEvent[])));
  await devTools.send('Tracing.start', { transferMode: 'ReportEvents', traceConfig: { includedCategories } });
  return async () => {
    const complete = new Promise(done => devTools.once('Tracing.tracingComplete', done));
    await devTools.send('Tracing.end');
    await complete;
    return events;
  };
}

async function measureLongChat(): Promise<number> {
  const { client, worker, conversation } = talk();
  const message = 'See you on Tuesday, and bring the photos.';
  for (let count = 0; count < messages; count++) {
    sandbox.world.get(Conversations).write(conversation, count % 2 ? client : worker, { message });
  }
  return measureArrival(`/conversation/${conversation.channelUrl}`, 'app-chat-bubble', messages, page =>
    page.getByRole('button', { name: 'Show older messages' }).click(),
  );
}

async function measureFullInbox(): Promise<number> {
  const { client } = talk();
  const [users, conversations] = [sandbox.world.get(Users), sandbox.world.get(Conversations)];
  const strangers = users.all.filter(user => user.worker && !conversations.between(client, user));
  for (const worker of strangers.slice(0, chats)) {
    conversations.write(conversations.open(client, worker), worker, { message: 'Hello!' });
  }
  const row = 'app-chat-list ion-item-sliding';
  return measureArrival('/tabs/inbox', row, chats, page => page.locator(row).last().scrollIntoViewIfNeeded());
}

/** The longest time without an answer to a touch while the worker writes to the client, who has so many rows there. */
async function measureArrival(path: string, row: string, rows: number, showMore: (page: Page) => Promise<void>) {
  const { client, worker, conversation } = talk();
  const { page, close } = await launch();
  await signIn(page, client.email);
  await page.waitForURL('**/tabs/home');
  await page.goto(path);
  await page.locator(row).first().waitFor();
  while ((await page.locator(row).count()) < rows) await showMore(page);
  await page.waitForTimeout(2000);
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
  const longestFreeze = await watchFreezes(page);
  for (const message of ['Are you there?', 'I am at the door.']) {
    sandbox.world.get(Conversations).write(conversation, worker, { message });
    await page.waitForTimeout(3000);
  }
  const longest = await longestFreeze();
  await page.getByText('I am at the door.').first().waitFor({ state: 'attached' });
  await close();
  return longest;
}

function talk() {
  const users = sandbox.world.get(Users);
  const [client, worker] = [users.named('client@example.com'), users.named('worker@example.com')];
  return { client, worker, conversation: sandbox.world.get(Conversations).between(client, worker)! };
}

/** From the moment at which the week's data has come until its sessions are there to see. The middle one of several. */
async function measureWeek(): Promise<number> {
  const calendar = sandbox.world.get(Calendar);
  const { agreement, creator } = calendar.all[0]!;
  calendar.all = [];
  const start = new Date(Date.now() - 1e9).toISOString().slice(0, 10);
  for (let count = 0; count < sessions / 5; count++) {
    const days = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday'];
    const at = `${start}T${String(8 + count).padStart(2, '0')}:00`;
    const timing = { start: at, minutes: 60, timezone: 'Australia/Sydney', recurrenceType: 'weekly', days } as const;
    calendar.add({ agreement, creator, timing: { ...timing, days } });
  }
  const { page, close } = await launch();
  await signIn(page, creator.email);
  await page.waitForURL('**/tabs/home');
  await page.goto('/event-list');
  await page.locator('app-event-card').last().waitFor();
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
  const times: number[] = [];
  for (let tap = 0; tap < 9; tap++) {
    times.push(await page.evaluate(turnWeek));
    await page.waitForTimeout(1000);
  }
  await close();
  return times.sort((one, other) => one - other)[4]!;
}

/** Runs in the browser. */
async function turnWeek(): Promise<number> {
  const frame = () => new Promise(requestAnimationFrame);
  const card = () => document.querySelector('app-event-list app-event-card');
  const old = card();
  performance.clearResourceTimings();
  document.querySelector('app-event-list ion-icon[name$=forward]')!.closest<HTMLElement>('ion-button')!.click();
  while (!card() || card() === old) await frame();
  await new Promise(painted => setTimeout(painted));
  const answers = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
  return performance.now() - Math.max(...answers.map(({ responseEnd }) => responseEnd));
}

/** Copies of those that are there. */
function addJobs(): void {
  const jobs = sandbox.world.get(Jobs);
  const open = jobs.all.filter(({ kind, client }) => kind === 'public' && client.email === 'client@example.com');
  for (let count = 0; count < cards; count++) {
    const { id: _, uuid: _uuid, ...job } = open[count % open.length]!;
    jobs.add({ ...job, approved: true, isArchived: false, outcome: undefined, closes: new Date(Date.now() + 1e9) });
  }
}

/** Copies of those that were approved, each a day older; without others, they are what the page opens with. */
function addHours(): void {
  const { all } = sandbox.world.get(Timesheets);
  const approved = all.filter(
    ({ state, agreement }) => state !== 'delivered' && agreement.worker.email === 'worker@example.com',
  );
  const copies = Array.from({ length: supportHours }, (_, count) => {
    const { start, end, ...hours } = approved[count % approved.length]!;
    const before = (time?: Date) => new Date(+time! - count * 24 * 60 * 60 * 1000);
    return { ...hours, id: String(20_000 + count), start: before(start), end: before(end) };
  });
  all.splice(0, all.length, ...copies);
}

/** How many frames the browser could not draw in time while a finger's flings move a list. */
async function measureScrolling(email: string, path: string, selector: string, least = cards): Promise<number> {
  const { page, close } = await launch();
  await signIn(page, email);
  await page.waitForURL('**/tabs/home');
  await page.goto(path);
  const card = page.locator(selector);
  await card.first().waitFor();
  while ((await card.count()) < least) await card.last().scrollIntoViewIfNeeded();

  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
  const endTrace = await trace(page, ['disabled-by-default-devtools.timeline.frame']);
  const fling = { x: 200, y: 500, speed: 3500, gestureSourceType: 'mouse' } as const;
  for (const yDistance of [15_000, -15_000])
    await devTools.send('Input.synthesizeScrollGesture', { ...fling, yDistance });
  const events = await endTrace();
  await close();
  // Frames with a partial update moved the list; what else was to change on the page came with the next one.
  return events.filter(({ name, args }) => name === 'DroppedFrame' && !args?.hasPartialUpdate).length;
}

/** Twelve megapixels with so much in them that they fill just under 10 MiB. Runs in the browser. */
async function makePhoto(): Promise<string> {
  const canvas = new OffscreenCanvas(4032, 3024);
  const context = canvas.getContext('2d')!;
  const picture = context.createImageData(canvas.width, canvas.height);
  for (let place = 0; place < picture.data.length; place++) picture.data[place] = 90 + Math.random() * 70;
  context.putImageData(picture, 0, 0);
  let photo: Blob;
  let quality = 1;
  do photo = await canvas.convertToBlob({ type: 'image/jpeg', quality: (quality -= 0.02) });
  while (photo.size > 10 * 1024 * 1024);
  const bytes = new Uint8Array(await photo.arrayBuffer());
  let text = '';
  for (let start = 0; start < bytes.length; start += 30_000) {
    text += btoa(String.fromCharCode(...bytes.subarray(start, start + 30_000)));
  }
  return text;
}

async function launch(...args: string[]) {
  const browser = await chromium.launch({ executablePath: findChromium(), args });
  const page = await browser.newPage({ viewport: { width: 390, height: 844 }, baseURL: sandbox.url });
  return { page, close: () => browser.close() };
}

/** Without starting the app again. */
async function signInAndOut(page: Page): Promise<void> {
  await fillIn(page, 'client@example.com');
  await logInButton(page).click();
  await page.waitForURL('**/tabs/home');
  await page.locator('app-login').waitFor({ state: 'detached' });
  await open(page, '/logout');
  await page.waitForURL('**/login');
  await page.locator('app-tabs').waitFor({ state: 'detached' });
}
