import { mkdirSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { chromium } from '@playwright/test';
import { startSandbox } from '../sandbox/server.ts';
import { findChromium } from './chromium.js';
import { enlargeText, signIn } from './steps.ts';

/**
 * Takes pictures of the built app as a phone shows it:
 *   npm run look -- login tabs/home --as worker@example.com --width 320 --text 200
 * They lie in test-results/look.
 */
const { positionals, values } = parseArgs({
  allowPositionals: true,
  options: {
    as: { type: 'string' },
    width: { type: 'string', default: '390' },
    text: { type: 'string', default: '100' },
    full: { type: 'boolean', default: false },
  },
});
const sandbox = await startSandbox();
const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage({
  viewport: { width: Number(values.width), height: 844 },
  baseURL: sandbox.url,
  locale: 'en-AU',
  timezoneId: 'Australia/Sydney',
});
page.on('console', message => {
  if (message.type() === 'error') console.log('console:', message.text());
});
page.on('pageerror', error => console.log('page error:', error.message));

// From the start, as a person's own setting: the browser measures no container anew when it changes later.
await page.addInitScript(text => {
  addEventListener('DOMContentLoaded', () => (document.documentElement.style.fontSize = `${text}%`));
}, values.text);

const folder = 'test-results/look';
mkdirSync(folder, { recursive: true });
if (values.text !== '100') await enlargeText(page, values.text);
if (values.as) {
  await signIn(page, values.as);
  await page.waitForURL(url => !url.pathname.endsWith('/login'));
}
for (const path of positionals) {
  await page.goto(`/${path}`);
  await page.waitForLoadState('networkidle');
  await page.waitForTimeout(600);
  const file = `${folder}/${path.replaceAll('/', '-') || 'root'}.png`;
  await page.screenshot({ path: file, fullPage: values.full });
  console.log(`${new URL(page.url()).pathname}  ${file}`);
}
await browser.close();
sandbox.stop();
