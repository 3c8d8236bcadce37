import { expect, test } from './test.ts';

test('every section of the catalogue opens signed out, for everybody, and without a complaint', async ({
  page,
  expectAccessible,
}, testInfo) => {
  test.slow();
  const complaints: string[] = [];
  page.on('console', message => void (message.type() === 'error' && complaints.push(message.text())));
  page.on('pageerror', error => complaints.push(error.message));

  await page.goto('/developer-handbook');
  const sections = page.locator('ion-content > button[aria-expanded]');
  await expect(sections.first()).toBeVisible();
  for (const section of await sections.all()) {
    await section.click();
    const body = page.locator('app-section-body');
    await expect(body).not.toBeEmpty();
    await expectAccessible();
    await body.screenshot({ path: testInfo.outputPath(`${(await section.innerText()).replace(/\W+/g, '-')}.png`) });
    await section.click();
    await expect(body).toHaveCount(0);
  }
  expect(complaints).toEqual([]);
});
