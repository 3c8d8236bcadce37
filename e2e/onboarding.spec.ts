import type { Page } from '@playwright/test';
import { Users } from '../sandbox/accounts/users.ts';
import type { World } from '../sandbox/world.ts';
import { expect, home, open, test } from './test.ts';

const email = 'new-worker@example.com';
const workerIn = (world: World) => world.get(Users).named(email);
const next = (page: Page) => page.getByRole('button', { name: 'Next', exact: true }).click();
const uploaded = (page: Page) => page.getByText('Photo uploaded');

/** Within the running app: on a phone every start leads home. */
async function openStep(page: Page, step: string): Promise<void> {
  await expect(page).toHaveURL(home);
  await open(page, `/onboarding/${step}`);
}

/** A wide picture, blue on the left and red on the right. */
async function choosePhoto(page: Page, name: string, isAwaited = true): Promise<void> {
  const photo = await page.evaluate(async () => {
    const canvas = new OffscreenCanvas(6000, 3000);
    const context = canvas.getContext('2d')!;
    for (const [place, colour] of ['blue', 'red'].entries()) {
      context.fillStyle = colour;
      context.fillRect(place * 3000, 0, 3000, 3000);
    }
    return [...new Uint8Array(await (await canvas.convertToBlob({ type: 'image/jpeg' })).arrayBuffer())];
  });
  const file = { name, mimeType: 'image/jpeg', buffer: Buffer.from(photo) };
  await page.locator('input[type=file]').setInputFiles(file);
  if (isAwaited) await expect(page.getByRole('button', { name: 'Zoom In' })).toBeVisible();
}

test('a new worker verifies the number, gives the names and adds a photo', async ({
  page,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  await signIn(email);
  sandbox.world.failNext('/sms_verification/new', { status: 500 });
  await openStep(page, 'your-name');
  await expect(page).toHaveURL(/\/onboarding\/verify-mobile$/);
  await expect(page.getByText('We couldn’t send a verification code to 04 1234 5678')).toBeVisible();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByText('We’ve sent a verification code to 04 1234 5678')).toBeVisible();
  await page.reload();
  await page.getByRole('button', { name: 'back', exact: true }).click(); // there is no page before
  await openStep(page, 'your-name');
  await expect(page.getByText('sent a verification code to 04 1234 5678')).toBeVisible();
  await expectAccessible();
  const code = page.getByRole('textbox', { name: 'Enter 6-digit verification code' });
  const proceed = page.getByRole('button', { name: 'Continue' });
  await code.fill('12345');
  await proceed.click();
  await expect(page.getByText('Provide a 6-digit verification code')).toBeVisible();
  await code.fill('no-way');
  await proceed.click();
  await page.getByRole('alertdialog', { name: 'Verification code not correct' }).getByText('Ok').click();
  await expect(code).toHaveValue('');

  await page.getByRole('button', { name: 'Change your number here' }).click();
  await page.getByRole('textbox', { name: /Enter the mobile number/ }).fill('0491570110');
  sandbox.world.delayNext('workerUpdate', 1000);
  await page.getByRole('button', { name: 'Update' }).click();
  await expect(page.getByText('Loading...')).toBeVisible(); // over "Cancel", which could not stop it any more
  await expect(page.getByText('sent a verification code to 04 9157 0110')).toBeVisible();
  await expect.poll(() => sandbox.world.outbox.at(-1)?.to).toBe('0491570110');
  await code.fill(sandbox.world.outbox.at(-1)!.text.slice(0, 6));
  await proceed.click();

  await expect(page).toHaveURL(/\/onboarding\/your-name$/);
  await expect(page.getByRole('textbox', { name: 'First name', exact: true })).toHaveValue('Kofi');
  await page.goBack(); // not to the code, which has been used up
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  await expect(page.getByRole('textbox', { name: 'First name', exact: true })).toBeHidden();
  await openStep(page, 'your-name');
  await expect(page.getByRole('textbox', { name: 'First name', exact: true })).toHaveValue('Kofi');
  await expect(page.getByRole('contentinfo').getByText('25% complete')).toBeVisible();
  await expectAccessible();
  await page.getByRole('textbox', { name: 'First name', exact: true }).fill('Zoë');
  await next(page);
  await expect(page.getByText("Can't contain numeric or special characters")).toBeVisible();
  await expect(page.getByText('Please select an option')).toBeVisible();
  await page.getByRole('textbox', { name: 'First name', exact: true }).fill('Zoe');
  await page.getByRole('radio', { name: 'No' }).click();
  await page.getByRole('textbox', { name: 'Legal first name' }).fill('Kofi');
  await next(page);
  await expect(page.getByText('Provide a legal last name')).toBeVisible();
  await page.getByRole('textbox', { name: 'Legal last name' }).fill('O’Mensah');
  await next(page);

  await expect(page).toHaveURL(/\/onboarding\/profile-photo$/);
  expect(workerIn(sandbox.world)).toMatchObject({
    firstName: 'Zoe',
    legalFirstName: 'Kofi',
    legalLastName: "O'Mensah",
  });
  await expectAccessible();
  await next(page);
  await expect(page.getByText('Provide a profile photo.')).toBeVisible();
  await choosePhoto(page, "Kofi's sunglasses.jpg");
  await expectAccessible();
  await next(page);
  await expect(uploaded(page)).toBeVisible();
  const { avatar } = workerIn(sandbox.world);
  expect(avatar).toMatch(/Kofis%20sunglasses\.jpg$/);
  const size = await page.evaluate(async address => {
    const { width, height } = await createImageBitmap(await (await fetch(address)).blob());
    return [width, height];
  }, avatar!);
  expect(size).toEqual([2000, 2000]);
  await expect(page.getByText('Your eyes are hidden. Choose a photo without sunglasses.')).toBeVisible();
  await expectAccessible();

  await next(page);
  await expect(page).toHaveURL(home);
  const opened = () => page.evaluate(() => window.phone.opened);
  await expect.poll(opened).toEqual([expect.stringMatching(/^http:\/\/web\..*\/onboarding\/your-bio$/)]);
});

test.describe('on the photo step', () => {
  test.beforeEach(async ({ page, sandbox, signIn }) => {
    sandbox.world.get(Users).update(workerIn(sandbox.world), { contactPhoneVerified: true });
    await signIn(email);
    await openStep(page, 'profile-photo');
  });

  test('a file that is no photo, or too large, is refused before anything is sent', async ({ page, sandbox }) => {
    const choose = (name: string, mimeType: string, size: number) =>
      page.locator('input[type=file]').setInputFiles({ name, mimeType, buffer: Buffer.alloc(size) });
    await choose('cv.pdf', 'application/pdf', 10);
    await expect(page.getByText('You need to upload files in format:jpg | png')).toBeVisible();
    await choose('huge.jpg', 'image/jpeg', 10 * 1024 * 1024 + 1);
    await expect(page.getByText('The image size is too large. Please select image size up to 10MB.')).toBeVisible();
    await choose('broken.jpg', 'image/jpeg', 10 * 1024 * 1024);
    await expect(page.getByText('You need to upload files in format:jpg | png')).toBeVisible();
    await expect(page.getByRole('img', { name: 'photo example' })).toBeVisible();
    expect(sandbox.world.calls.map(({ name }) => name)).not.toContain('/users/avatar');
  });

  test('a refused, a failing and a slow upload leave the photo ready for another try', async ({ page, sandbox }) => {
    await page.setViewportSize({ width: 320, height: 480 });
    await choosePhoto(page, 'me.jpg');
    sandbox.world.failNext('/users/avatar', { status: 422, body: { error: 'Please choose another photo.' } });
    await next(page);
    await expect(page.getByText('Please choose another photo.')).toBeInViewport();
    sandbox.world.failNext('/users/avatar', { status: 500 });
    await next(page);
    await expect(page.getByText('An error ocurred. Please try again later.')).toBeVisible();
    sandbox.world.delayNext('/users/avatar', 1500);
    await next(page);
    await expect(page.getByText('Uploading photo...')).toBeVisible();
    await expect(uploaded(page)).toBeVisible();
    await expect(page.getByText('An error ocurred')).toBeHidden();
    await expect(page.getByRole('img', { name: 'uploaded photo' })).toBeVisible();
  });

  test('a new photo is not left behind by who presses Next at once', async ({ page, sandbox }) => {
    await choosePhoto(page, 'me.jpg');
    await next(page);
    await expect(uploaded(page)).toBeVisible();
    await choosePhoto(page, 'better.jpg', false);
    await next(page);
    await expect.poll(() => workerIn(sandbox.world).avatar).toMatch(/better\.jpg$/);
    await expect(page).toHaveURL(/profile-photo$/);
  });

  test('a sign-out during the upload leaves nothing for the next person', async ({ page, sandbox }) => {
    const errors: Error[] = [];
    page.on('pageerror', error => errors.push(error));
    await choosePhoto(page, 'me.jpg');
    sandbox.world.delayNext('/users/avatar', 4000);
    const late = page.waitForResponse(/users\/avatar/);
    await next(page);
    await expect(page.getByText('Uploading photo...')).toBeVisible();
    await open(page, '/logout');
    await expect(page.getByLabel('Email')).toBeVisible();
    await expect(page.locator('ion-loading')).toHaveCount(0, { timeout: 2000 });
    await late;
    await page.waitForTimeout(300);
    expect(errors).toEqual([]);
  });

  test('two quick presses on Skip open the web app once', async ({ page }) => {
    await page.getByRole('button', { name: 'Skip' }).dblclick();
    await expect(page).toHaveURL(/\/tabs\/home$/);
    await expect.poll(() => page.evaluate(() => window.phone.opened)).toHaveLength(1);
  });

  test.describe('of an Android phone', () => {
    test.use({ phone: 'android' });

    test('the worker takes a photo, once the app may use the camera', async ({ page }) => {
      const takePhoto = async () => {
        await page.getByRole('button', { name: 'Upload profile photo' }).click();
        await page.getByRole('button', { name: 'Take a photo' }).click();
      };
      await page.evaluate(() => (window.phone.camera = 'refused'));
      await takePhoto();
      await page.getByRole('alertdialog', { name: 'Access to camera is currently denied' }).getByText('Ok').click();
      await page.evaluate(() => (window.phone.camera = 'assets/img/zelvo/logo.png'));
      await takePhoto();
      await expect(page.getByRole('button', { name: 'Zoom In' })).toBeVisible();
      await next(page);
      await expect(uploaded(page)).toBeVisible();
      expect(await page.evaluate(() => window.phone.requests)).toContainEqual(
        expect.objectContaining({ method: 'post', serializer: 'multipart' }),
      );
    });
  });
});
