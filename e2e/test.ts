import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import {
  type BrowserContext,
  type BrowserContextOptions,
  expect,
  type Locator,
  type Page,
  test as base,
} from '@playwright/test';
import type axe from 'axe-core';
import { LiveSubscriptions } from '../sandbox/live/cable.ts';
import { type Sandbox, startSandbox } from '../sandbox/server.ts';
import type {} from '../src/app/core/device/phone-controls.ts';
import { openSignedIn } from './signed-in.ts';
import { fillIn, logInButton, open, signIn } from '../tools/steps.ts';

interface OtherPhone extends BrowserContextOptions {
  /** What has to be so before the app starts there. */
  prepare?: (phone: BrowserContext) => Promise<unknown>;
}

interface Fixtures {
  /** The phone that the browser pretends to be; `window.phone` plays it. */
  phone?: 'android' | 'ios';
  sandbox: Sandbox;
  expectAccessible: () => Promise<void>;
  signIn: (email: string) => Promise<void>;
  /** Somebody else comes home, on a phone of their own. */
  join: (email: string, phone?: OtherPhone) => Promise<Page>;
}

/**
 * Until a dialog has closed, the kit takes the focus back into it: what is filled into the page below meanwhile is lost. A
 * person's taps don't get there before.
 */
function letDialogsClose(phone: BrowserContext): void {
  phone.on('page', page => {
    const closing = page.locator('ion-app > [style*="pointer-events: none"]').first();
    void page.addLocatorHandler(closing, async () => {});
  });
}

/** Each journey has a back end of its own, so that journeys run side by side and can break theirs. */
export const test = base.extend<Fixtures, { server: Sandbox }>({
  phone: [undefined, { option: true }],
  context: async ({ context, phone }, use) => {
    if (phone) await context.addInitScript(name => localStorage.setItem('pretend-phone', name), phone);
    // Outside pages are out of reach here; `window.phone.opened` names them.
    await context.addInitScript(() => (window.open = () => null));
    // The kit scrolls fields above the keyboard behind a copy, which would be found beside the field.
    await context.addInitScript(config => {
      if (origin !== 'null') sessionStorage.setItem('ionic-persist-config', config);
    }, '{"scrollAssist":false}');
    letDialogsClose(context);
    await use(context);
    // Nothing of this journey may ask the next one's back end.
    await Promise.all(context.pages().map(page => page.goto('about:blank')));
  },
  // One address for all journeys that run one after the other: the browser then keeps the page's process, emptied.
  server: [
    // eslint-disable-next-line no-empty-pattern -- the runner reads the fixtures' names from the pattern
    async ({}, use) => {
      const server = await startSandbox();
      await use(server);
      server.stop();
    },
    { scope: 'worker' },
  ],
  sandbox: async ({ server }, use) => {
    server.reset();
    await use(server);
  },
  baseURL: async ({ sandbox }, use) => use(sandbox.url),
  expectAccessible: async ({ page }, use) =>
    // While a page fades in its colours are pale: what counts is what stays.
    use(() => expect(async () => expect(await barriersOn(page)).toEqual([])).toPass()),
  // Whoever comes first on a phone did so earlier; the next person has to do it, as a person does.
  signIn: async ({ page, sandbox }, use) =>
    use(email => (page.url() === 'about:blank' ? openSignedIn(page, sandbox, email) : signIn(page, email))),
  join: async ({ browser, baseURL, sandbox }, use) => {
    const phones: BrowserContext[] = [];
    await use(async (email, { prepare, ...options } = {}) => {
      const phone = await browser.newContext({ baseURL, ...options });
      phones.push(phone);
      letDialogsClose(phone);
      await prepare?.(phone);
      const page = await phone.newPage();
      await openSignedIn(page, sandbox, email);
      return page;
    });
    await Promise.all(phones.map(phone => phone.close()));
  },
});

const axeSource = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8');

/** What would keep people out. A page gets the rules once: reading them takes longer than going by them. */
export async function barriersOn(page: Page): Promise<axe.Result[]> {
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(axeSource);
  return page.evaluate(async () => {
    const { axe } = window as unknown as { axe: typeof import('axe-core') };
    return (await axe.run({ resultTypes: ['violations'] })).violations;
  });
}

/** The app listens for changes to the account of the person who is signed in. */
export const listening = ({ world }: Sandbox) =>
  expect.poll(() => [...world.get(LiveSubscriptions).all].map(({ channel }) => channel)).toContain('AccountChannel');

/**
 * While one page gives way to the next, both have their buttons, and the press is refused until one is left. One that may
 * have arrived is never made again, since a press waits as long as all its tries together.
 */
export async function press(within: Page | Locator, name: string | RegExp): Promise<void> {
  const button = within.getByRole('button', { name, exact: true });
  await expect(() => button.click()).toPass();
}

/** A person takes longer than a second to the next press. What comes sooner, some buttons take for a slip. */
export const takeBreath = (page: Page) => page.waitForTimeout(1000);

/** While the kit moves a field into view, a disabled copy stands in for it. */
export const field = (within: Page | Locator, name: string) => within.getByRole('textbox', { name, disabled: false });

/** As the kit hears of it: who asked with the highest priority answers. */
export const pressPhoneBack = (page: Page) =>
  page.evaluate(() => {
    const handlers: [priority: number, handle: (goOn: () => void) => unknown][] = [];
    const register = (...handler: (typeof handlers)[number]) => handlers.push(handler);
    document.dispatchEvent(new CustomEvent('ionBackButton', { detail: { register } }));
    handlers.sort(([one], [other]) => other - one)[0]?.[1](() => {});
  });

/** A visitor opens the login screen, and reads until it knows with which page a worker's sign-up begins. */
export async function openLogin(page: Page): Promise<void> {
  const flag = page.waitForResponse('**/feature_flags/check_enabled');
  await page.goto('/login');
  await (await flag).finished();
}

export const home = /\/tabs\/home$/;
export const login = /\/login$/;
export { expect, fillIn, logInButton, open, type Sandbox, signIn };
