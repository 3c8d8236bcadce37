import { expect, test } from './test.ts';

/** Stands in for the robot check, which comes from outside. */
const robotCheck = 'grecaptcha = { ready: run => run(), render: place => place.append("I am human") }';

// A picture holds no more than the screen, so that is tall.
test.use({ viewport: { width: 390, height: 6000 }, deviceScaleFactor: 1 });

test('every section of the catalogue opens signed out and without a complaint', async ({
  page,
  expectAccessible,
}, testInfo) => {
  test.slow();
  const complaints: string[] = [];
  page.on('console', message => void (message.type() === 'error' && complaints.push(message.text())));
  page.on('pageerror', error => complaints.push(error.message));
  await page.route('https://www.google.com/recaptcha/**', route =>
    route.fulfill({ contentType: 'text/javascript', body: robotCheck }),
  );

  await page.goto('/developer-handbook');
  const sections = page.locator('ion-content > button[aria-expanded]');
  await expect(sections.first()).toBeVisible();
  for (const [index, section] of (await sections.all()).entries()) {
    await section.press('Enter');
    const body = page.locator('app-section-body').nth(index);
    await body.locator(':scope > *').waitFor();
    const name = (await section.innerText()).replace(/\W+/g, '-');
    await body.screenshot({ path: testInfo.outputPath(`${name}.jpeg`) });
  }
  await expectAccessible();
  expect(complaints).toEqual([]);
});
