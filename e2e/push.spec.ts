/*
 * Plays an Android phone that receives pushes, and follows them from the message to the page they
 * open. Messages are injected in the browser through window.phone, while the sandbox's chat
 * connections and push devices show whose phone is registered. Registration follows sign-in with
 * some delay, so the tests poll for it. Signing out is checked from both sides: the tokens held by
 * the chat service and the dialogs left on the screen.
 */
import { Jobs } from '../sandbox/jobs/records.ts';
import { Users } from '../sandbox/accounts/users.ts';
import { ChatConnections } from '../sandbox/chat-service/connections.ts';
import { PushDevices } from '../sandbox/push/push.ts';
import { expect, fillIn, logInButton, open, test } from './test.ts';

test.use({ phone: 'android' });

test('a signed-in phone gets messages, and each leads to what it is about', async ({
  page,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  // The payload travels as a JSON string inside the message. Values are handed to evaluate as an
  // argument because the callback runs in the browser and can't see the test's variables.
  const push = (kind: string, item: object, title = '', body = '') =>
    page.evaluate(message => window.phone.push(message), {
      payload: JSON.stringify({ kind, item }),
      title,
      body,
    });
  await signIn('worker@example.com');
  // Gives the number of tokens per user, so [1] means one user with a single token.
  const chatTokens = () => [...sandbox.world.get(ChatConnections).pushTokens.values()].map(tokens => tokens.size);
  await expect.poll(chatTokens).toEqual([1]);
  const owners = [...sandbox.world.get(PushDevices).all.values()].map(({ user }) => user.email);
  expect(owners).toEqual(['worker@example.com']);

  const { id } = sandbox.world.get(Jobs).all.find(({ kind, outcome }) => kind === 'public' && !outcome)!;
  // This alert is left open while the job's alert arrives and is followed. It must still be there
  // after the page has changed, when Ignore is pressed.
  await push('timesheet', { id: 1 }, 'Support hours');
  const unread = page.getByRole('alertdialog', { name: 'Support hours' });
  await expect(unread).toBeVisible();
  await push('job', { id }, 'A job near you', 'Help at home <in Newtown>');
  const job = page.getByRole('alertdialog', { name: 'A job near you' });
  await expect(job).toContainText('Help at home <in Newtown>');
  await job.getByRole('button', { name: 'View' }).click();
  await expect(page).toHaveURL(new RegExp(`/jobs/view/${id}/`));
  await unread.getByRole('button', { name: 'Ignore' }).click();

  await push('generic', {
    title: 'New rates',
    message: '<p>The <a href="https://www.zelvo.example/limits"><b>price limits</b></a> change on 1 July.</p>',
    actions: [
      { title: 'Read more', color: 'purple-500', external_link: 'https://www.zelvo.example/rates' },
      { title: 'See my clients', color: 'orange-500', internal_link: '/tabs/manage-clients' },
    ],
  });
  await expect(page.getByRole('heading', { name: 'New rates' })).toBeVisible();
  await expectAccessible();
  // A finger's width, also inside a modal.
  expect((await page.getByRole('button', { name: 'close' }).boundingBox())!.width).toBeGreaterThanOrEqual(44);
  // The link is expected in the phone's list of opened addresses, and the modal must survive, as
  // its second button is pressed next.
  await page.getByText('price limits').click(); // which must not take the place of the app
  await expect.poll(() => page.evaluate(() => window.phone.opened)).toEqual(['https://www.zelvo.example/limits']);
  await page.getByRole('button', { name: 'See my clients' }).click();
  await expect(page).toHaveURL(/\/tabs\/manage-clients$/);
});

test("chat messages for somebody who signed out on a bad line don't come to the next person", async ({
  page,
  sandbox,
  signIn,
}) => {
  const chat = sandbox.world.get(ChatConnections);
  const users = sandbox.world.get(Users);
  // Lists the owners of at least one token; a user whose set has become empty drops out.
  const pushedTo = () => [...chat.pushTokens].flatMap(([id, tokens]) => (tokens.size ? users.byId(id)!.email : []));
  await signIn('worker@example.com');
  await expect.poll(pushedTo).toEqual(['worker@example.com']);
  chat.isBroken = true;
  await open(page, '/logout');
  await expect(page.getByLabel('Email')).toBeVisible();
  // Polling would pass at once here, because the worker's token is there from the start. The pause
  // gives a late removal time to show.
  await page.waitForTimeout(500);
  expect(pushedTo()).toEqual(['worker@example.com']);
  chat.isBroken = false;
  await fillIn(page, 'client@example.com');
  await logInButton(page).click();
  // An exact match: the client's token must have arrived and the worker's, left over from the
  // failed sign-out, must be gone.
  await expect.poll(pushedTo).toEqual(['client@example.com']);
});

test('nothing that one person was shown lies over the login screen', async ({ page, signIn }) => {
  await signIn('restricted@example.com');
  await expect(page.getByRole('heading', { name: 'Account restriction notice' })).toBeVisible();
  await page.evaluate(() => {
    for (const title of ['For Rob', 'Also for Rob'])
      window.phone.push({ title, payload: '{"kind":"job","item":{"id":1}}' });
  });
  await expect(page.locator('ion-alert:visible')).toHaveCount(2);
  // The pattern ignores case and fits both titles, so a count of 1 shows that just one of the two
  // visible alerts is exposed by role.
  await expect(page.getByRole('alertdialog', { name: /for Rob/i })).toHaveCount(1); // the topmost, for screen readers
  await open(page, '/logout');
  // Without :visible, this also counts dialogs that are hidden but still in the document.
  await expect(page.locator('ion-modal, ion-alert')).toHaveCount(0);
  await expect(page.getByLabel('Email')).toBeVisible();
});

test('what a push leads to is seen, and nothing that was typed goes unasked', async ({ page, sandbox, signIn }) => {
  const { id } = sandbox.world.get(Jobs).all.find(({ kind, outcome }) => kind === 'public' && !outcome)!;
  const view = async () => {
    const payload = JSON.stringify({ kind: 'job', item: { id } });
    await page.evaluate(payload => window.phone.push({ payload, title: 'A job near you' }), payload);
    await page.getByRole('button', { name: 'View' }).click();
  };
  await signIn('worker@example.com');
  await expect(page).toHaveURL(/home$/);
  await open(page, '/accounts');
  await page.getByRole('button', { name: 'Report a bug' }).click();
  const details = page.getByLabel('Bug details');
  await details.fill('The calendar is empty.');
  // With text in the form, following the push first raises a question. "Go back" keeps both text
  // and address; the second push is answered with "Discard", which opens the job and drops the
  // form.
  await view();
  await page.getByRole('button', { name: 'Go back' }).click();
  await expect(details).toHaveValue('The calendar is empty.');
  await expect(page).toHaveURL(/accounts$/);
  await view();
  await page.getByRole('button', { name: 'Discard' }).click();
  await expect(page).toHaveURL(new RegExp(`/jobs/view/${id}/`));
  await expect(details).toHaveCount(0);
});
