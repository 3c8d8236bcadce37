import { Users } from '../sandbox/accounts/users.ts';
import { Agreements } from '../sandbox/agreements/records.ts';
import { Conversations } from '../sandbox/chat/conversations.ts';
import { DisplayError } from '../sandbox/domain.ts';
import { ServiceCategories } from '../sandbox/rates/service-categories.ts';
import { expect, home, test } from './test.ts';

test('a rate above the price limit needs its reason, and outlives a failed send', async ({
  page,
  sandbox: { world },
  signIn,
  expectAccessible,
}) => {
  const users = world.get(Users);
  const [ana, colin] = [users.named('worker@example.com'), users.named('colin.frost@example.com')];
  colin.client!.fundingSourceCode = 'ndis_plan_managed';
  world.get(ServiceCategories).clients.set(colin.email, 'new');

  await signIn(ana.email);
  await page.waitForURL(home);
  await page.goto(`/conversation/${world.get(Conversations).between(ana, colin)!.channelUrl}`);
  await expect(page.getByText('All done. See you soon.')).toBeVisible();
  await page.getByRole('button', { name: 'open message actions' }).click();
  await page.getByRole('button', { name: 'Create agreement' }).click();
  const next = (step: number) => page.getByRole('button', { name: `Proceed to next step ${step}` });
  await next(2).or(next(3)).waitFor();
  if (await next(2).isVisible()) {
    await page.getByText('A job not listed here').click();
    await next(2).click();
  }
  await page.getByLabel('Service description').fill('Cooking together on Sundays');
  await next(3).click();

  // The profile's rates are taken away, and one is made anew.
  const rates = page.locator('app-agreement-rates-form');
  await expect(rates.getByText('We’ve added your indicative rates')).toBeVisible();
  const remove = rates.getByRole('button', { name: /^Delete rate/ });
  for (let left = await remove.count(); left; left--) await remove.first().click();
  await next(4).click();
  await expect(rates.getByText('Add a rate. All agreements must include at least one rate.')).toBeVisible();
  await rates.getByRole('button', { name: 'Add rate' }).click();
  const editor = page.locator('app-rate-details');
  await editor.getByRole('button', { name: 'Save rate details' }).click();
  await expect(editor.getByText('Select the days this rate applies to.')).toBeVisible();
  await editor.getByLabel('Rate name').fill('Sunday lunch');
  await editor.getByRole('checkbox', { name: 'Sunday' }).click();
  await editor.getByLabel('Agreed hourly rate').fill('154.15');
  await expect(editor.getByText('Rate exceeds NDIS price limit')).toBeVisible();
  await expect(editor.getByText('$138.74')).toBeVisible();
  await expectAccessible();
  await editor.getByRole('button', { name: 'Save rate details' }).click();
  await expect(rates.getByText('Rate exceeds NDIS price limit')).toBeVisible();
  await page.getByText('Include a rate for travel').click();
  await page.getByLabel('Per kilometre rate').fill('0.85');
  await expectAccessible();
  await next(4).click();

  const reason = page.locator('app-agreement-interruptive-modal');
  await expect(reason.getByText('$118.04/hr')).toBeVisible();
  await reason.getByRole('button', { name: 'Continue with current rates' }).click();
  await expect(reason.getByText('Select a reason to continue with current rates, or edit your rates.')).toBeVisible();
  await expectAccessible();
  await reason.getByRole('radio', { name: 'Other' }).click();
  // Typed at a person's pace: a second press within a second counts as a slip.
  await reason
    .getByLabel('Explain your reason')
    .pressSequentially('Colin needs two people at the table', { delay: 30 });
  await reason.getByRole('button', { name: 'Continue with current rates' }).click();
  world.failNext('sendOffer', new DisplayError('We are counting.'));
  await page.getByRole('button', { name: 'Offer', exact: true }).click();
  await expect(page.getByText('Unable to process. We are counting.')).toBeVisible();
  expect(world.get(ServiceCategories).reasons).toEqual([
    { reason: 'other', carerId: ana.id, consumerId: colin.id, reasonOtherText: 'Colin needs two people at the table' },
  ]);

  await page.getByRole('button', { name: 'Ok' }).click();
  await next(3).click();
  await expect(rates.getByText('Sunday lunch')).toBeVisible();
  await expect(page.getByLabel('Per kilometre rate')).toHaveValue('0.85');
  await rates.getByLabel('Agreed hourly rate').fill('64.35');
  await next(4).click();
  await page.getByRole('button', { name: 'Offer', exact: true }).click();
  await expect(page.getByText('Agreement was sent successfully.')).toBeVisible();
  expect(world.get(Agreements).all.at(-1)).toMatchObject({
    client: { id: colin.id },
    status: 'initiated',
    agreementRates: [{ rateName: 'Sunday lunch', rateCents: 6435, flatRate: false, categoryIds: ['41'] }],
    travelExpenseFlag: true,
    perKmRateInDollars: 0.85,
  });
});
