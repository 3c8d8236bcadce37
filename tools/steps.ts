import type { Page } from '@playwright/test';

/** What journeys, pictures and measurements all do in the app. */

export const logInButton = (page: Page) => page.getByRole('button', { name: 'Login to the dashboard' });

/** In the login form that is open. */
export async function fillIn(page: Page, email: string, password = 'sandbox'): Promise<void> {
  await page.getByLabel('Email').fill(email);
  await page.getByLabel('Password', { exact: true }).fill(password);
}

export async function signIn(page: Page, email: string, password?: string): Promise<void> {
  await page.goto('/login');
  await fillIn(page, email, password);
  await logInButton(page).click();
}

/**
 * Moves within the running app, as a link or a push does; `page.goto` starts it anew. The state is what one screen hands
 * to the next.
 */
export async function open(page: Page, path: string, state?: object): Promise<void> {
  await page.evaluate(
    ([path, state]) => {
      history.pushState(state, '', path);
      dispatchEvent(new PopStateEvent('popstate', { state }));
    },
    [path, state && { ...state, navigationId: 1 }] as const,
  );
}

/** From the start, as on a phone whose owner reads large text: a later change doesn't reach the container queries. */
export const enlargeText = (page: Page, percent: string | number): Promise<unknown> =>
  page.addInitScript(size => {
    const watch = new MutationObserver(() => {
      document.documentElement.style.fontSize = size;
      watch.disconnect();
    });
    watch.observe(document, { childList: true });
  }, `${percent}%`);
