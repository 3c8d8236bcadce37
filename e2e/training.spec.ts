import type { Page } from '@playwright/test';
import { Trainings } from '../sandbox/dashboard/trainings.ts';
import { Users } from '../sandbox/accounts/users.ts';
import { expect, home, press, pressPhoneBack, test } from './test.ts';

const email = 'priya.nair@example.com';
const reminder = (page: Page) => page.getByRole('heading', { name: 'Action required' });

test('a worker reads both trainings, acknowledges them, and is done', async ({
  page,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  const { world } = sandbox;
  const due = () => [...world.get(Trainings).due.get(world.get(Users).named(email).id)!];
  await signIn(email);
  await press(page, 'Open Serious Incident Response Scheme');
  await expect(page.getByText('Step 1 of 7')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Back', exact: true })).toHaveCount(0);
  for (const [place, step] of ['step1', 'step2', 'step3', 'step4', 'step5', 'step7'].entries()) {
    await expect(page).toHaveURL(new RegExp(`/sirs/${step}$`));
    await expect(page.getByText(`Step ${place + 1} of 7`)).toBeVisible();
    if (step === 'step3') await expectAccessible();
    await press(page, 'Next');
  }

  await expect(page).toHaveURL(/\/sirs\/step6$/);
  await expectAccessible();
  await press(page, 'Back');
  await expect(page.getByText('Priority 1 incidents')).toBeVisible();
  await press(page, 'Next');
  await press(page, 'back'); // the arrow in the header
  await page.getByRole('alertdialog', { name: 'Acknowledge obligations' }).getByRole('button', { name: 'OK' }).click();
  await press(page, 'Submit completed task');
  await expect(page.getByText('Select the acknowledgement checkbox')).toBeVisible();
  await page.getByRole('checkbox').click();
  world.failNext('updateEducateTrainingTaskCompleted', new Error('Out of order'));
  await press(page, 'Submit completed task');
  await expect(page.getByText('Error while completeing the task. Please try again later.')).toBeVisible();
  expect(due()).toEqual(['sirs', 'wcc']);
  await press(page, 'Ok');
  await press(page, 'Submit completed task');
  await expect(page.getByRole('heading', { name: 'Task complete!' })).toBeVisible();
  expect(due()).toEqual(['wcc']);
  await expectAccessible();

  await press(page, 'Continue');
  for (let step = 1; step < 6; step++) {
    await expect(page).toHaveURL(new RegExp(`/wcc/step${step}$`));
    await press(page, 'Next');
  }
  await page.getByRole('checkbox', { name: /Code of Conduct for Age Care\.$/ }).click();
  await press(page, 'Submit completed task');
  await expect(page).toHaveURL(/\/wcc\/task-completed$/);
  await expect(page.getByText('Loading...')).toBeHidden();
  await expect(page.getByRole('button', { name: 'Continue', exact: true })).toHaveCount(0);
  expect(due()).toEqual([]);
  await pressPhoneBack(page); // not into the training again
  await expect(page).toHaveURL(home);
  await expect(page.getByRole('heading', { name: /Priya/, level: 1 })).toBeVisible();
  await expect(page.getByText('Documents due')).toHaveCount(0);
  await page.waitForTimeout(1500); // a reminder would be there by now
  await expect(reminder(page)).toHaveCount(0);
});

test('who leaves midway is asked first, and reminded once', async ({ page, signIn }) => {
  await signIn(email);
  await press(page, 'Open Code of conduct');
  await press(page, 'Next');
  await expect(page.locator('app-step-1')).toBeHidden();
  await page.getByRole('button', { name: 'back', exact: true }).dblclick();
  await press(page, 'CANCEL');
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  await press(page, 'back');
  await press(page, 'EXIT');
  await expect(page).toHaveURL(home);
  await expect(reminder(page)).toBeVisible();
  await press(page, 'Close');
  await page.waitForTimeout(1500);
  await expect(reminder(page)).toHaveCount(0);
});
