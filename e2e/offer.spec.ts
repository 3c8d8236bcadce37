import { Users } from '../sandbox/accounts/users.ts';
import { Agreements } from '../sandbox/agreements/records.ts';
import { Conversations } from '../sandbox/chat/conversations.ts';
import { DisplayError } from '../sandbox/domain.ts';
import { pickTimes } from './pick-times.ts';
import { expect, home, open, press, pressPhoneBack, test } from './test.ts';

test('an offer from a chat outlives two failed sends, and the client accepts it', async ({
  page,
  join,
  sandbox: { world },
  signIn,
  expectAccessible,
}) => {
  const users = world.get(Users);
  const [ana, colin] = [users.named('worker@example.com'), users.named('colin.frost@example.com')];
  const next = (step: number) => press(page, `Proceed to next step ${step}`);

  await signIn(ana.email);
  await page.waitForURL(home);
  await open(page, `/conversation/${world.get(Conversations).between(ana, colin)!.channelUrl}`);
  await expect(page.getByText('All done. See you soon.')).toBeVisible();
  await press(page, 'open message actions');
  await press(page, 'Create agreement');

  await expect(page.getByRole('heading', { name: 'Which job does this relate to?' })).toBeVisible();
  await expect(page.getByText(/Colin F. shared this job with you/)).toBeVisible();
  await expectAccessible();
  await next(2);
  const service = page.getByLabel('Service description');
  await expect(service).toHaveValue(/^I am looking for a reliable person/);
  await press(page, 'back');
  await expect(service).toHaveCount(0);
  await page.getByText('A job not listed here').click();
  await next(2);

  // What is missing shows, and what another job type hides is no hindrance.
  const chooseType = async (name: string) => {
    const option = page.getByRole('radio', { name });
    await expect(async () => {
      if (!(await option.isVisible())) await page.locator('ion-select').first().click();
      await option.click({ timeout: 3000 });
    }).toPass();
    await press(page, 'Done');
  };
  await next(3);
  await expect(page.getByText('Please enter agreed service details')).toBeVisible();
  await expect(service).toBeFocused();
  await service.fill('Lunch, then a walk to the harbour');
  const day = (name: string) => page.locator('fieldset').filter({ hasText: name });
  await chooseType('Ongoing');
  await day('Monday').getByRole('switch').click();
  await next(3);
  await expect(day('Monday').getByText('Please select a time.').filter({ visible: true })).toHaveCount(2);
  await chooseType('One-off');
  await expect(day('Monday')).toHaveCount(0);
  await chooseType('Ongoing');
  await day('Thursday').getByRole('switch').click();
  await pickTimes(page, day('Thursday'), 0, '10:00', '12:30');
  await expectAccessible();
  await next(3);

  const rate = page.getByLabel('Agreed hourly rate').first();
  await rate.fill('64.35');
  // Back to the very first step, and on again.
  for (const left of [rate, service]) {
    await pressPhoneBack(page);
    await expect(left).toHaveCount(0);
  }
  await next(2);
  await expect(service).toHaveValue('Lunch, then a walk to the harbour');
  await next(3);
  await expect(rate).toHaveValue('64.35');
  await next(4);
  const cancelling = page.getByLabel('Cancelling sessions (optional)');
  await expect(cancelling).toHaveValue(/Please tell me a day before/);
  await cancelling.fill('Call me before eight');
  await expectAccessible();

  world.failNext('sendOffer', new DisplayError('We are counting.'));
  await press(page, 'Offer');
  await expect(page.getByRole('alertdialog')).toContainText('Unable to process. We are counting.');
  await press(page, 'Ok');
  for (const isLast of [false, true]) {
    await expect(service).toHaveValue('Lunch, then a walk to the harbour');
    await next(3);
    await expect(rate).toHaveValue('64.35');
    await next(4);
    await expect(cancelling).toHaveValue('Call me before eight');
    if (!isLast) world.failNext('sendOffer', new Error('down'));
    await press(page, 'Offer');
    const outcome = isLast ? 'Agreement was sent successfully.' : 'Unable to process. An error occurred.';
    await expect(page.getByRole('alertdialog')).toContainText(outcome);
    await press(page, 'Ok');
  }
  await expect(page.getByRole('heading', { name: 'How are we doing?' })).toBeVisible();
  await press(page, 'close');
  await expect(page.locator('ion-modal')).toHaveCount(0);
  // The chat knows of it, and leads to no second offer.
  await press(page, 'open message actions');
  await expect(page.getByRole('button', { name: 'Plan session' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Create agreement' })).toHaveCount(0);
  await press(page, 'Cancel');
  const offer = world.get(Agreements).all.at(-1)!;
  expect(offer).toMatchObject({
    client: { id: colin.id },
    status: 'initiated',
    jobFrequency: 'ongoing',
    daysAndTimes: {
      monday: { expected: false, expectedSessions: [] },
      thursday: { expected: true, expectedSessions: [{ startAt: '10:00 am', endAt: '12:30 pm' }] },
    },
    supportCancel: 'Call me before eight',
  });
  expect(offer.agreementRates[0]).toMatchObject({ rateCents: 6435 });

  const client = await join(colin.email);
  await open(client, `/agreement/view/${offer.id}`);
  await expect(client.getByText('Lunch, then a walk to the harbour')).toBeVisible();
  await expect(client.getByText('$69.47')).toBeVisible();
  await client.getByRole('button', { name: 'Accept Agreement' }).click();
  await expect.poll(() => offer.status).toBe('accepted');

  await open(page, '/tabs/manage-clients?tab=agreements');
  await expect(page.locator('app-agreement-list ion-item', { hasText: 'Colin Frost' })).toContainText('Accepted');
});
