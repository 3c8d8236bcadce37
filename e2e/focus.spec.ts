import type { Locator, Page } from '@playwright/test';
import { expect, open, test } from './test.ts';

/** The next button of that name after the place that has the focus. */
async function press(page: Page, name: string | RegExp): Promise<void> {
  const button = page.getByRole('button', { name, exact: true }).first();
  await reach(page, button);
  await page.keyboard.press('Enter');
}

async function reach(page: Page, control: Locator): Promise<void> {
  await control.waitFor();
  const hasFocus = () =>
    control.evaluate(element => (element.getRootNode() as Document | ShadowRoot).activeElement === element);
  for (let steps = 0; !(await hasFocus()); steps++) {
    expect(steps, 'Tab comes by everything').toBeLessThan(60);
    await page.keyboard.press('Tab');
  }
}

const heading = (page: Page, name: string | RegExp) => page.getByRole('heading', { name, exact: true });

test('by keyboard, a page begins with its heading, and goes on where it was left', async ({ page, signIn }) => {
  await signIn('client@example.com');
  await expect(heading(page, /Mara$/)).toBeFocused(); // it comes later than its page
  await press(page, 'Search workers');
  await expect(heading(page, 'Search workers')).toBeFocused();
  await press(page, 'Search');
  await expect(heading(page, 'What types of support would this worker provide?')).toBeFocused();
  await press(page, 'Skip to results');
  await expect(heading(page, 'Support workers')).toBeFocused();
  await press(page, 'View profile of Nina');
  await expect(heading(page, 'Support profile')).toBeFocused();
  await press(page, 'back');
  await expect(page.getByRole('button', { name: 'View profile of Nina' }).first()).toBeFocused();
  await press(page, 'View profile of Nina');
  await press(page, 'Contact');
  await press(page, 'I understand');
  await press(page, /^Send to Nina/);
  await expect(heading(page, 'Your job has been shared with Nina')).toBeFocused();

  await open(page, '/tabs/timesheets');
  await expect(heading(page, 'Support hours')).toBeFocused();
  await press(page, /Ana/);
  await press(page, 'Approve');
  await expect(page.getByText('You have no support hours to approve')).toBeVisible();
  await expect(heading(page, 'Support hours')).toBeFocused(); // the row that led away is gone
});

test('by keyboard, a dialog leads back to what opened it', async ({ page, signIn }) => {
  await signIn('worker@example.com');
  await open(page, '/availability');
  const profile = page.getByRole('switch', { name: 'Show my profile in search results' });
  await reach(page, profile);
  await page.keyboard.press('Space');
  await press(page, 'Hide my profile');
  await expect(profile).not.toBeChecked();
  await expect(profile).toBeFocused();

  await open(page, '/tabs/inbox');
  await press(page, /Mara/);
  await expect(page.getByRole('heading', { name: 'Mara K.', level: 1 })).toBeFocused();
  await press(page, 'open message actions');
  await press(page, 'Plan session');
  await expect(page.getByRole('dialog', { name: 'Plan a session' })).toBeFocused(); // the menu closes later than it opens
  const start = page.getByRole('textbox', { name: 'Start date' });
  await reach(page, start);
  await page.keyboard.press('Enter');
  await reach(page, page.getByRole('button', { name: 'Done' }));
  await reach(page, page.getByRole('button', { name: 'Next month' }));
  await press(page, 'Cancel');
  await expect(start).toBeFocused();
  await press(page, 'back');
  await expect(page.getByRole('button', { name: 'open message actions' })).toBeFocused();
});
