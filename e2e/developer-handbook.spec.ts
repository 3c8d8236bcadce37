import { expect, test } from './test.ts';

/** Stands in for the robot check, which comes from outside. */
const robotCheck = 'grecaptcha = { ready: run => run(), render: place => place.append("I am human") }';

/** A card of a private job asks with whom it was shared, which nobody tells a stranger. */
const expected = /Please sign in|Nobody knows with whom the job was shared/;

test('every section of the catalogue opens signed out and without a complaint', async ({ page, expectAccessible }) => {
  const complaints: string[] = [];
  page.on('console', message => {
    if (message.type() === 'error' && !expected.test(message.text())) complaints.push(message.text());
  });
  page.on('pageerror', error => complaints.push(error.message));
  await page.route('https://www.google.com/recaptcha/**', route =>
    route.fulfill({ contentType: 'text/javascript', body: robotCheck }),
  );

  await page.goto('/developer-handbook');
  const sections = page.locator('ion-content > button[aria-expanded]');
  await expect(sections).toHaveCount(60);
  await expect(page.locator('app-section-body')).toHaveCount(0);
  // One press after the other would take a minute.
  await sections.evaluateAll(bars => bars.forEach(bar => (bar as HTMLElement).click()));
  await expect(page.locator('app-section-body > *')).toHaveCount(60);
  await expectAccessible();
  expect(complaints).toEqual([]);
});

test('the examples answer, the second time as well', async ({ page }) => {
  await page.goto('/developer-handbook');
  const input = page.getByRole('button', { name: 'Input', exact: true });
  await input.click();
  const day = page.getByRole('textbox', { name: 'Label' }).first();
  let shown = new Date().toLocaleString('en-AU', { month: 'long', timeZone: 'Australia/Sydney' });
  for (const [month, date] of [
    ['March', /^05\/03/],
    ['August', /^05\/08/],
  ] as const) {
    await day.click();
    await page.getByRole('button', { name: shown, exact: true }).click();
    await page.getByRole('button', { name: month, exact: true }).click();
    await page.getByRole('button', { name: new RegExp(`day 5 ${month}`) }).click();
    await expect(page.getByRole('heading', { name: 'Select a Date' })).toBeHidden();
    await expect(day).toHaveValue(date);
    shown = month;
  }
  await input.click();

  const carousel = page.getByRole('button', { name: 'Carousel' });
  const arrows = page.locator('app-carousel button');
  for (const time of ['first', 'second']) {
    await carousel.click();
    await expect(arrows, `the ${time} time`).toHaveCount(1);
    await arrows.click();
    await expect(arrows).toHaveCount(2);
    await page.waitForTimeout(500); // a slide that still moves hears no key
    await page.getByRole('group', { name: 'Sample carousel' }).press('ArrowRight');
    await expect(arrows).toHaveCount(1);
    await expect(arrows).toHaveClass('previous');
    await carousel.click();
  }
});
