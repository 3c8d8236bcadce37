import AxeBuilder from '@axe-core/playwright';
import { expect, type Page, test as base } from '@playwright/test';
import { type Sandbox, startSandbox } from '../sandbox/server.ts';
import type {} from '../src/app/core/device/phone-controls.ts';

interface Fixtures {
  /** The phone that the browser pretends to be; `window.phone` plays it. */
  phone?: 'android' | 'ios';
  sandbox: Sandbox;
  expectAccessible: () => Promise<void>;
  signIn: (email: string) => Promise<void>;
}

/** Each journey has a back end of its own, so that journeys run side by side and can break theirs. */
export const test = base.extend<Fixtures>({
  phone: [undefined, { option: true }],
  context: async ({ context, phone }, use) => {
    if (phone) await context.addInitScript(name => localStorage.setItem('pretend-phone', name), phone);
    await use(context);
  },
  // eslint-disable-next-line no-empty-pattern -- the runner reads the fixtures' names from the pattern
  sandbox: async ({}, use) => {
    const sandbox = await startSandbox();
    await use(sandbox);
    sandbox.stop();
  },
  baseURL: async ({ sandbox }, use) => use(sandbox.url),
  expectAccessible: async ({ page }, use) =>
    use(async () => expect((await accessibilityOf(page).analyze()).violations).toEqual([])),
  signIn: async ({ page }, use) => use(email => signIn(page, email)),
});

/** "Legacy" works in the page itself, which takes a third of the time and leaves out only frames of other origins. */
const accessibilityOf = (page: Page) =>
  new AxeBuilder({ page }).setLegacyMode().options({ resultTypes: ['violations'] });

async function signIn(page: Page, email: string, password = 'sandbox'): Promise<void> {
  await page.goto('/login');
  await page.getByLabel('Email').fill(email);
  await page.getByLabel('Password', { exact: true }).fill(password);
  await page.getByRole('button', { name: 'Login to the dashboard' }).click();
}

/** Moves within the running app, as a link or a push does; `page.goto` starts it anew. */
async function open(page: Page, path: string): Promise<void> {
  await page.evaluate(path => {
    history.pushState(null, '', path);
    dispatchEvent(new PopStateEvent('popstate'));
  }, path);
}

export { expect, open, signIn };
