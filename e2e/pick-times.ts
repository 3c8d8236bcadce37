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

/**
 * Gives a field of a date or time its value, "2027-03-31" or "2027-03-30T09:00". Again while the wheels, which still come
 * to rest, take their own value back.
 */
export async function pick(page: Page, name: string, value: string, shown: string): Promise<void> {
  const picker = page.locator('ion-datetime.datetime-ready');
  const field = page.getByRole('textbox', { name });
  await expect(async () => {
    await field.click();
    await picker.evaluate((picker: HTMLElement & { value?: string }, value) => {
      picker.value = value;
      picker.dispatchEvent(new CustomEvent('ionChange', { detail: { value } }));
    }, value);
    await page.getByRole('button', { name: 'Done', exact: true }).last().click();
    await expect(picker).toHaveCount(0);
    await expect(field).toHaveValue(shown, { timeout: 1000 });
  }).toPass();
}
