import { existsSync } from 'node:fs';
import { chromium, type Page } from '@playwright/test';
import { startSandbox } from '../sandbox/server.ts';
import { findChromium } from './chromium.js';
import { compressedSize } from './compressed-size.ts';
import { run } from './run.ts';

/**
 * Measures the built app on a slow phone. Figures to read, not a test: another machine gives others. Given the word
 * "built", it takes the app that lies in www.
 */
if (process.argv[2] !== 'built') await run('node tools/build.ts');

const slowdown = 4;
const signIns = 20;
const sandbox = await startSandbox();
const browser = await chromium.launch({ executablePath: findChromium() });
try {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 }, baseURL: sandbox.url });
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: slowdown });

  const start = performance.now();
  await page.addInitScript(noteFirstScreen);
  await page.goto('/', { waitUntil: 'commit' });
  await logInButton(page).click({ trial: true });
  const ready = performance.now() - start;
  await page.waitForLoadState('networkidle');
  const size = (await firstScreenFiles(page)).reduce((sum, file) => sum + compressedSize(file), 0);

  await fillIn(page);
  const press = performance.now();
  await logInButton(page).click();
  await page.waitForURL('**/tabs/home');
  await page.locator('ion-tab-bar').waitFor();
  const home = performance.now() - press;
  await signOut(page);

  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  const heap = async () => {
    await devTools.send('HeapProfiler.collectGarbage');
    return (await devTools.send('Runtime.getHeapUsage')).usedSize;
  };
  await signInAndOut(page);
  const before = await heap();
  for (let time = 0; time < signIns; time++) await signInAndOut(page);
  const growth = (await heap()) / before - 1;

  console.log(`
The first screen downloads                     ${(size / 1000).toFixed(0)} kB (at most 250)
"Log in" can be pressed after                  ${(ready / 1000).toFixed(1)} s
From that press to the home tab                ${(home / 1000).toFixed(1)} s
Memory grows over ${signIns} sign-ins and sign-outs by   ${(growth * 100).toFixed(1)} % (at most 10)
(a processor slowed ${slowdown} times)`);
} finally {
  await browser.close();
  sandbox.stop();
}

/** Runs in the page: the first screen stands when the placeholder goes. */
function noteFirstScreen(): void {
  const observer = new MutationObserver(() => {
    if (!document.querySelector('app-root') || document.querySelector('.loading-placeholder')) return;
    performance.mark('first screen');
    observer.disconnect();
  });
  observer.observe(document, { childList: true, subtree: true });
}

/** What was asked for before the first screen stood, and the font, which a browser asks for when it meets text. */
async function firstScreenFiles(page: Page): Promise<string[]> {
  const paths = await page.evaluate(() => {
    const shown = performance.getEntriesByName('first screen')[0]!.startTime;
    const files = performance.getEntriesByType('resource').map(({ name, startTime }) => ({ name, startTime }));
    return files
      .filter(({ name, startTime }) => startTime < shown || name.endsWith('.woff2'))
      .map(({ name }) => new URL(name).pathname);
  });
  return ['/index.html', ...new Set(paths)].map(path => `www${path}`).filter(existsSync);
}

function logInButton(page: Page) {
  return page.getByRole('button', { name: 'Login to the dashboard' });
}

async function fillIn(page: Page): Promise<void> {
  await page.getByLabel('Email').fill('client@example.com');
  await page.getByLabel('Password', { exact: true }).fill('sandbox');
}

async function signInAndOut(page: Page): Promise<void> {
  await fillIn(page);
  await logInButton(page).click();
  await page.waitForURL('**/tabs/home');
  await signOut(page);
}

/** Without starting the app again. */
async function signOut(page: Page): Promise<void> {
  await page.evaluate(() => {
    history.pushState(null, '', '/logout');
    dispatchEvent(new PopStateEvent('popstate'));
  });
  await page.waitForURL('**/login');
}
