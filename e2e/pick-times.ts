import type { Locator, Page } from '@playwright/test';
import { expect } from './test.ts';

/** On the wheels of a day: the slot at this place gets its start and end, "HH:mm". */
export async function pickTimes(page: Page, day: Locator, place: number, ...times: string[]): Promise<void> {
  for (const [index, time] of times.entries()) {
    await day
      .locator('zelvo-time')
      .nth(2 * place + index)
      .getByRole('textbox')
      .click();
    const picker = page.locator('ion-datetime.datetime-ready');
    await picker.evaluate((wheels: HTMLElement & { value?: string }, time) => {
      wheels.value = `${String(wheels.value).slice(0, 11)}${time}`;
    }, time);
    await page.locator('app-sheet').getByRole('button', { name: 'Done' }).click();
    await expect(picker).toHaveCount(0);
  }
}
