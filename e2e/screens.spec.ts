import type { Page, Request } from '@playwright/test';
import { World } from '../sandbox/world.ts';
import { findFlaws } from './layout.ts';
import { knownAddresses } from './routes.ts';
import { gates, handedOver, signposts, visits } from './screens.ts';
import { barriersOn, expect, open, test } from './test.ts';

test.use({ trace: 'off' });

const sizes = [
  { width: 390, text: 100 },
  { width: 320, text: 100 },
  { width: 390, text: 130 },
  { width: 390, text: 150 },
  { width: 390, text: 200 },
];

async function flawsOf(page: Page, textSize: string): Promise<string[]> {
  const flaws = await page.evaluate(findFlaws, textSize);
  if (flaws.length) await closeDialogs(page); // one may have come late: the next look is without it
  return flaws;
}

const isAt = (address: string, pattern: string) =>
  new RegExp(`^${pattern.replace(/:\w+/g, '[^/]+')}(\\?|$)`).test(address);

test('every screen that the app knows stands in the table', async () => {
  const listed = Object.values(visits).flatMap(({ addresses }) => [...addresses(new World())]);
  const isListed = (pattern: string) => signposts.includes(pattern) || listed.some(address => isAt(address, pattern));
  const missing = (await knownAddresses()).filter(addresses => !addresses.some(isListed));
  expect(missing).toEqual([]);
});

/** Waits until the screen has asked for all that it shows. */
function followRequests(page: Page): () => Promise<void> {
  const running = new Set<Request>();
  let last = 0;
  const note = (request: Request, isOver: boolean) => {
    last = Date.now();
    if (isOver) running.delete(request);
    else running.add(request);
  };
  page.on('request', request => note(request, false));
  page.on('requestfinished', request => note(request, true));
  page.on('requestfailed', request => note(request, true));
  return () => expect.poll(() => !running.size && Date.now() - last > 150, { intervals: [50] }).toBe(true);
}

/** What opens over a screen by itself is another journey's; but no screen may fail. */
async function closeDialogs(page: Page): Promise<void> {
  const dialogs = page.locator('ion-alert:visible, ion-modal:visible');
  if (!(await dialogs.count())) return;
  const failures = dialogs.filter({ has: page.getByRole('heading', { name: 'Error' }) });
  expect.soft(await failures.allInnerTexts(), new URL(page.url()).pathname).toEqual([]);
  await dialogs.evaluateAll(all => Promise.all(all.map(one => (one as unknown as { dismiss(): unknown }).dismiss())));
}

async function lookAt(page: Page, address: string): Promise<void> {
  const check = expect.configure({ soft: true, message: address });
  const heading = page.getByRole('heading', { level: 1, name: /\S/ });
  const wayBack = page.getByRole('button', { name: /\b(back|close)\b/i }).or(page.locator('ion-tab-bar:visible'));
  await check(async () => {
    await closeDialogs(page);
    await expect(heading.first()).toBeVisible({ timeout: 500 });
    if (!gates.includes(address)) await expect(wayBack.first()).toBeVisible({ timeout: 500 });
  }).toPass();
  await check.poll(() => barriersOn(page)).toEqual([]);
  for (const { width, text } of sizes) {
    await page.setViewportSize({ width, height: 844 });
    await check.poll(() => flawsOf(page, `${text}%`), `${address} at ${width} px with text at ${text} %`).toEqual([]);
  }
  await page.evaluate(() => (document.documentElement.style.fontSize = ''));
  await closeDialogs(page);
}

for (const [name, { as, begin, addresses }] of Object.entries(visits)) {
  test(`readable and within reach at every size: ${name}`, async ({ page, sandbox, signIn }) => {
    const settled = followRequests(page);
    if (as) {
      await signIn(`${as}@example.com`);
      await page.waitForURL(url => !url.pathname.endsWith('/login'));
    } else await page.goto('/login');
    await begin?.(page);
    for (const address of addresses(sandbox.world)) {
      await settled();
      await open(page, address, handedOver[address]);
      await settled();
      const isThere = ({ pathname }: URL) => pathname === address.replace(/\?.*/, '');
      if (signposts.some(signpost => isAt(address, signpost))) {
        await page.waitForURL(url => !isThere(url));
        continue;
      }
      expect.soft(isThere(new URL(page.url())), `${address} leads to ${page.url()}`).toBe(true);
      await lookAt(page, address);
    }
  });
}
