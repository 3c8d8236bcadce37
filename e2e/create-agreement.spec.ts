import { Users } from '../sandbox/accounts/users.ts';
import { Conversations } from '../sandbox/chat/conversations.ts';
import { expect, home, test } from './test.ts';

test('an agreement is prepared step by step', async ({ page, sandbox: { world }, signIn, expectAccessible }) => {
  const users = world.get(Users);
  const conversationWith = (client: string) =>
    world.get(Conversations).between(users.named('worker@example.com'), users.named(client))!.id;
  await signIn('worker@example.com');
  await page.waitForURL(home);
  await page.goto(`/agreement/create/${conversationWith('rosa.silva@example.com')}`);
  await expect(page.getByText("To send an agreement to a client you'll need to start conversation")).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByRole('heading', { name: 'Agreements' })).toBeVisible();

  await page.goto(`/agreement/create/${conversationWith('colin.frost@example.com')}`);
  const next = page.getByRole('button', { name: 'Next' });
  const service = page.getByLabel('Service description');
  await expect(service).not.toHaveValue('');
  await page.getByText('A job not listed here').click();
  await expect(service).toHaveValue('');
  await next.click();
  await expect(page.getByText('Please enter agreed service details')).toBeVisible();
  await expect(page.getByRole('tab', { name: 'My terms' })).toBeDisabled();
  await expectAccessible();
  await service.fill('Gardening');
  await next.click();
  await expect(page.getByLabel('Cancelling sessions (optional)')).toHaveValue(/a day before/);
  await expectAccessible();
  await next.click();
  await expect(page.getByText('What times will the sessions occur?')).toBeVisible();
  await expectAccessible();
  await expect(next).toBeHidden();
  await page.getByRole('tab', { name: 'Services and rates' }).click();
  await expect(service).toHaveValue('Gardening');

  await page.getByRole('button', { name: 'exit agreement creation' }).click();
  await page.getByRole('button', { name: 'EXIT' }).click();
  await expect(service).toBeHidden();
});
