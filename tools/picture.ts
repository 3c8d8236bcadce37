import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { type Browser, chromium, type Page } from '@playwright/test';
import { Users } from '../sandbox/accounts/users.ts';
import { Conversations } from '../sandbox/chat/conversations.ts';
import { type Sandbox, startSandbox } from '../sandbox/server.ts';
import { findChromium } from './chromium.js';
import { open, signIn } from './steps.ts';

/** Draws the picture at the head of the README: some screens of the built app, side by side. */
const file = join(import.meta.dirname, '../docs/screens.jpg');

const client = 'client@example.com';
const worker = 'worker@example.com';

/** Who looks at what. */
const screens = ({ world }: Sandbox) => {
  const [mara, ana, lucia] = [client, worker, 'lucia.romano@example.com'].map(name => world.get(Users).named(name));
  const chat = world.get(Conversations).between(mara!, ana!)!.channelUrl;
  return [
    { as: client, path: '/tabs/home' },
    { as: client, path: `/search/view/${lucia!.permalink}` },
    { as: worker, path: `/conversation/${chat}` },
    { as: worker, path: '/tabs/timesheets' },
    { as: worker, path: '/accounts/billingpayment/tax-and-super-sync/landing' },
  ];
};

async function photograph(page: Page, { as, path }: ReturnType<typeof screens>[number]): Promise<string> {
  await signIn(page, as);
  await page.waitForURL(url => url.pathname === '/tabs/home');
  if (path !== '/tabs/home') await open(page, path);
  await page.waitForLoadState('networkidle');
  await page.waitForTimeout(2000); // pictures fade in
  return (await page.screenshot()).toString('base64');
}

async function compose(browser: Browser, pictures: string[]): Promise<void> {
  const page = await browser.newPage({ viewport: { width: 1600, height: 720 } });
  await page.setContent(`<!doctype html>
    <style>
      body { display: flex; gap: 24px; margin: 0; padding: 32px; background: #e6e0f5 }
      img { width: 100%; border-radius: 20px; box-shadow: 0 4px 16px #3b2a3d40 }
      div { flex: 1 }
    </style>
    ${pictures.map(picture => `<div><img src="data:image/png;base64,${picture}"></div>`).join('')}`);
  await page.locator('body').screenshot({ path: file, type: 'jpeg', quality: 82 });
}

const sandbox = await startSandbox();
const browser = await chromium.launch({ executablePath: findChromium() });
const pictures: string[] = [];
for (const screen of screens(sandbox)) {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 2,
    baseURL: sandbox.url,
    locale: 'en-AU',
    timezoneId: 'Australia/Sydney',
  });
  pictures.push(await photograph(await context.newPage(), screen));
  await context.close();
}
mkdirSync(join(file, '..'), { recursive: true });
await compose(browser, pictures);
await browser.close();
sandbox.stop();
console.log('docs/screens.jpg');
