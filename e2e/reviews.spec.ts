import type { Page } from '@playwright/test';
import { Users } from '../sandbox/accounts/users.ts';
import { Assessments } from '../sandbox/assessments/records.ts';
import { expect, home, open, press, test } from './test.ts';

const says = (page: Page, text: string) => expect(page.getByRole('alertdialog')).toContainText(text);
const evaluate = (page: Page, about: string) =>
  page.locator('zelvo-banner', { hasText: about }).getByRole('button', { name: 'Evaluate' }).click();

test('a client reviews a worker, whose profile shows it', async ({ page, sandbox, signIn, expectAccessible }) => {
  const { world } = sandbox;
  const tom = world.get(Users).named('tom.becker@example.com');
  await signIn('client@example.com');
  await expect(page).toHaveURL(home);
  await open(page, `/search/view/${tom.id}`);
  await expect(page.getByRole('button', { name: 'Review', exact: true })).toBeVisible();
  world.failNext('workerProfile', new Error('down'));
  await page.getByRole('button', { name: 'Review', exact: true }).click();
  await says(page, 'An error occurred.');
  await press(page, 'Ok');
  await expect(page.locator('app-feedback ion-progress-bar')).toHaveCount(0);
  await press(page, 'Submit');
  await expect(page.getByRole('heading', { name: 'Review Tom' })).toBeVisible();
  await press(page, 'Cancel');
  await page.getByRole('button', { name: 'Review', exact: true }).click();

  await expect(page.getByRole('heading', { name: 'Review Tom' })).toBeVisible();
  await expectAccessible();
  await press(page, 'Submit');
  await expect(page.getByText('Select an option.')).toHaveCount(2);
  await expect(page.getByText('100 characters minimum.')).toBeVisible();
  const text = page.getByLabel('Write your review').first();
  await text.fill(' '.repeat(100));
  await expect(page.getByText('100 characters minimum.')).toBeVisible();
  await text.fill('x'.repeat(5001));
  await expect(page.getByText('5000 characters maximum.')).toBeVisible();
  await text.fill('Came on time. '.repeat(8).slice(0, 99));
  await expect(page.getByText('100 characters minimum.')).toBeVisible();
  await text.press('End');
  await text.pressSequentially('!');
  await expect(page.getByText('100/5000')).toBeVisible();
  await press(page, /Select 4 of five/);
  await page.getByText('Yes, include my first name').click();
  await expect(page.locator('app-feedback .warn:visible')).toHaveCount(0);

  world.failNext('provideFeedback', new Error('down'));
  await press(page, 'Submit');
  await says(page, 'Unable to process.');
  await press(page, 'Ok');
  await page.getByRole('button', { name: 'Submit', exact: true }).dblclick();
  await says(page, "Nice one! Once checked by our trust and safety team, it’ll be visible on Tom's profile.");
  await press(page, 'close');
  await expect(page).toHaveURL(`/search/view/${tom.id}`);
  expect(tom.worker!.ratings.filter(({ description }) => description?.startsWith('Came on time.'))).toMatchObject([
    { value: 4, anonymous: false, sender: { firstName: 'Mara' } },
  ]);
});

test('a client evaluates a week with a worker, and the dashboard asks no more', async ({
  page,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  const { world } = sandbox;
  const sessions = page.getByLabel('How many support sessions did you schedule?');
  const noShows = page.getByLabel('Any no-shows?');
  await signIn('client@example.com');
  await evaluate(page, 'last week with Tom');
  await expect(page.getByRole('heading', { name: 'First week evaluation' })).toBeVisible();
  await expectAccessible();
  await press(page, 'Continue');
  await expect(page.getByText('Please enter a value')).toHaveCount(2);
  await sessions.fill('3');
  await noShows.fill('4');
  await expect(page.getByText("Value can't be more than number of sessions.")).toBeVisible();
  await expect(page.getByText("Value can't be less than number of no-shows.")).toBeVisible();
  await sessions.fill('0');
  await expect(page.getByText('No evaluation needed.')).toBeVisible();
  await expect(noShows).toHaveCount(0);
  await sessions.fill('3');
  await noShows.fill('1');
  await press(page, 'Continue');

  const details = page.locator('app-step2');
  await expect(details.getByText('Did Tom turn up on time for all 3 sessions?')).toBeVisible();
  await details.getByText('No', { exact: true }).click();
  const late = details.locator('zelvo-input', { hasText: 'How many sessions did they arrive late' });
  await expect(late.getByRole('radio')).toHaveCount(3);
  await expectAccessible();
  await late.getByRole('radio', { name: '2' }).click();
  world.failNext('updateCarerReliabilityAssessment', new Error('down'));
  await details.getByRole('button', { name: 'Submit' }).click();
  await says(page, 'Unable to perform action. Please try again later');
  await press(page, 'Ok');
  await press(page, 'Continue');
  await details.getByRole('button', { name: 'Submit' }).click();
  await says(page, 'Your evaluation has been submitted');
  await press(page, 'Ok');
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(page.getByText('How was last month with Ana?')).toBeVisible();
  await expect(page.getByText('How was last week with Tom?')).toHaveCount(0);
  expect(world.get(Assessments).all[0]!.answers).toMatchObject({
    scheduledSessions: 3,
    noShows: 1,
    isOnTime: true,
    lateArrivals: 0,
    incompleteTasks: 0,
  });
});

test('a client puts an evaluation off, and with the next one wants no more of them', async ({
  page,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  const { world } = sandbox;
  await signIn('client@example.com');
  await evaluate(page, 'last week with Tom');
  await expect(page.locator('ion-modal').getByText('Tom').first()).toBeVisible();
  await press(page, 'Cancel');
  await expect(page.getByText('You can evaluate Tom later from your dashboard.')).toBeVisible();
  await expectAccessible();
  world.failNext('userAccountUpdate', new Error('down'));
  await press(page, 'Opt-out');
  await says(page, 'Unable to perform action. Please try again later');
  await press(page, 'Ok');
  await press(page, 'Do it later');
  await expect(page.locator('ion-modal')).toHaveCount(0);

  await evaluate(page, 'last month with Ana');
  await expect(page.getByRole('heading', { name: 'How are you going with Ana?' })).toBeVisible();
  await expectAccessible();
  await press(page, 'Submit');
  await expect(page.getByText('Select an option.')).toHaveCount(2);
  await page
    .getByRole('button', { name: /Select 3 of five/ })
    .first()
    .click();
  await page
    .getByRole('button', { name: /Select 5 of five/ })
    .last()
    .click();
  await page.getByText('I would like to opt-out').click();
  await press(page, 'Submit');
  await says(page, 'Your evaluation has been submitted');
  await press(page, 'Ok');
  await expect(page.getByRole('button', { name: 'Evaluate' })).toHaveCount(0);
  expect(world.get(Assessments).all[1]!.answers).toMatchObject({ onTimeScore: 0.6, taskCompletionScore: 1 });
});

test.describe('on a phone', () => {
  test.use({ phone: 'android' });

  test('a push asks a client about one session', async ({ page, sandbox, signIn, expectAccessible }) => {
    await signIn('colin.frost@example.com');
    await page.waitForURL(/home/);
    await page.evaluate(() => {
      const payload = JSON.stringify({ kind: 'carer_reliability_assessment', item: { id: 63, type: 'once_off' } });
      window.phone.push({ title: 'How was Tom?', payload });
    });
    await press(page, 'View');
    await expect(page.getByRole('heading', { name: 'Evaluation for Tom?' })).toBeVisible();
    await expectAccessible();
    await press(page, 'Submit');
    await expect(page.getByText('Select an option.')).toHaveCount(3);
    for (const answer of await page.getByRole('radio', { name: 'Yes' }).all()) await answer.click();
    await press(page, 'Submit');
    await says(page, 'Your evaluation has been submitted');
    expect(sandbox.world.get(Assessments).all[2]!.answers).toMatchObject({ isShowedUp: true, isOnTime: true });
  });
});
