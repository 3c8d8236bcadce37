import type { Page } from '@playwright/test';
import { Users } from '../sandbox/accounts/users.ts';
import { Calendar } from '../sandbox/scheduling/calendar.ts';
import { enlargeText } from '../tools/steps.ts';
import { expect, home, open, test } from './test.ts';

// The smallest phone, with the largest text that people choose.
test.use({ viewport: { width: 320, height: 640 } });

test.beforeEach(({ page }) => enlargeText(page, 200));

/** Words that take two lines or leave the screen. Addresses may break at their signs. */
const brokenWords = (page: Page) =>
  page.evaluate(() => {
    const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
    const broken: string[] = [];
    while (texts.nextNode()) {
      const text = texts.currentNode as Text;
      const parent = text.parentElement;
      // Some words are there for screen readers alone.
      if (!parent?.checkVisibility() || parent.closest('.screen-reader-only') || parent.clientWidth === 1) continue;
      for (const { 0: word, index } of text.data.matchAll(/[^\s\-/@]+/g)) {
        const range = document.createRange();
        range.setStart(text, index);
        range.setEnd(text, index + word.length);
        const { right } = range.getBoundingClientRect();
        const lines = new Set(Array.from(range.getClientRects(), ({ top }) => Math.round(top)));
        if (lines.size > 1 || right > innerWidth) broken.push(word);
      }
    }
    return broken;
  });

const expectWholeWords = (page: Page) => expect.poll(() => brokenWords(page)).toEqual([]);

test('large text keeps its words whole on a small phone', async ({ page, sandbox, signIn }) => {
  await page.goto('/login');
  await page.getByRole('button', { name: 'Forgot password' }).click();
  await expect(page.getByRole('heading', { name: 'Reset Password' })).toBeVisible();
  await expectWholeWords(page);

  await signIn('restricted@example.com');
  await expect(page.getByRole('heading', { name: 'Account restriction notice' })).toBeVisible();
  await expectWholeWords(page);

  await signIn('new-client@example.com');
  await expect.poll(() => sandbox.world.outbox).toHaveLength(1);
  await page.getByRole('textbox').fill(sandbox.world.outbox[0]!.text.slice(0, 6));
  await page.getByRole('button', { name: 'Verify number' }).click();
  await expect(page.getByRole('heading', { name: /^Congratulations, Noor/ })).toBeVisible();
  await expectWholeWords(page);

  const users = sandbox.world.get(Users);
  users.update(users.named('new-worker@example.com'), { contactPhoneVerified: true });
  await signIn('new-worker@example.com');
  await expect(page).toHaveURL(home);
  await open(page, '/onboarding/profile-photo');
  await expect(page.getByRole('img', { name: 'photo example' })).toBeAttached();
  await expectWholeWords(page);
});

test('the calendar keeps its words whole beside large text', async ({ page, sandbox, signIn }) => {
  await signIn('worker@example.com');
  await page.waitForURL(home);
  await page.goto('/event-list');
  await expect(page.getByRole('heading', { name: 'Waiting for you to respond' })).toBeVisible();
  await expectWholeWords(page);
  await page.getByRole('button', { name: 'Close' }).last().click();
  await expect(page.getByRole('heading', { name: /^Today, / })).toBeVisible();
  await expectWholeWords(page);

  const { all } = sandbox.world.get(Calendar);
  const cancelled = all.find(({ attendees }) => attendees[0]!.rsvp === 'no')!;
  await page.goto(
    `/plan-session/plan-session-detail/${sandbox.world.get(Calendar).firstOf(cancelled).derivedUniqueId}`,
  );
  await expect(page.getByRole('heading', { name: 'Mara cancelled planned support session' })).toBeVisible();
  await expectWholeWords(page);
  await page.getByRole('button', { name: 'Close' }).last().click();
  await expect(page.getByText('Mara cancelled this session.')).toBeVisible();
  await expectWholeWords(page);
});

test('support hours keep their words whole beside large text', async ({ page, signIn }) => {
  await signIn('worker@example.com');
  await page.waitForURL(home);
  await page.goto('/timesheet/view/8003');
  await expect(page.getByRole('button', { name: 'view image 1' })).toBeAttached();
  await expectWholeWords(page);
  await page.getByRole('button', { name: 'Edit' }).click();
  await expect(page.getByRole('button', { name: 'Add photos' })).toBeAttached();
  await expectWholeWords(page);
  await page.getByRole('button', { name: 'view image 1' }).click();
  await expect(page.getByRole('heading', { name: 'Attachment 1 of 3' })).toBeVisible();
  await expectWholeWords(page);
  await page.getByRole('button', { name: 'Close', exact: true }).click();
  await page.getByRole('button', { name: 'Report Incident' }).click();
  await expect(page.getByRole('heading', { name: 'Incident Report' })).toBeVisible();
  await expectWholeWords(page);
});

test('jobs keep their words whole beside large text, and leave room to read', async ({ page, signIn }) => {
  await signIn('worker@example.com');
  await page.waitForURL(home);
  await open(page, '/tabs/manage-clients/applied-jobs');
  await expect(page.getByText(/^Waiting for \w+ to respond/).first()).toBeVisible();
  await expectWholeWords(page);
  await page.getByRole('button', { name: 'View job details' }).first().click();
  await expect(page.getByRole('button', { name: 'View Messages' })).toBeAttached();
  await expectWholeWords(page);
  await expect(page.getByRole('button', { name: 'View Messages' })).not.toBeInViewport();
});
