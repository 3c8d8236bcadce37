import type { BrowserContext, Locator, Page } from '@playwright/test';
import { Calendar } from '../sandbox/scheduling/calendar.ts';
import { pick } from './pick-times.ts';
import { expect, field, home, open, press, takeBreath, test } from './test.ts';

/** Some days before the clocks change in Sydney, and not in Perth. */
const tuesday = '2027-03-30T08:00:00+11:00';

async function choose(page: Page, select: Locator, option: string): Promise<void> {
  await select.press('Enter'); // the button lies under what it shows
  await page.getByRole('radio', { name: option }).click();
  await press(page, 'Done');
  await expect(page.getByRole('radio', { name: option })).toHaveCount(0);
}

test('a worker plans a weekly session, the client proposes another time, and the worker accepts', async ({
  page: ana,
  join,
  sandbox,
  signIn,
  expectAccessible,
}) => {
  sandbox.world.clockOffsetMs = Date.parse(tuesday) - Date.now();
  sandbox.world.get(Calendar).all = [];
  await ana.clock.setSystemTime(tuesday);
  await signIn('worker@example.com');
  await ana.waitForURL(home);
  await open(ana, '/plan-session');
  await press(ana, 'Plan a session');
  const plan = ana.locator('app-plan-session');
  await press(ana, 'Send');
  await expect(plan.getByText("Client can't be blank")).toBeVisible();
  await expectAccessible();

  await choose(ana, plan.getByRole('button', { name: /^select client/ }), 'Mara K.');
  await pick(ana, 'Start date', '2027-03-31', 'Mar 31, 2027');
  await pick(ana, 'Start time', '2027-03-30T09:00', '9:00 am');
  await pick(ana, 'End time', '2027-03-30T11:00', '11:00 am');
  await choose(ana, plan.getByRole('button', { name: /^How often/ }), 'Weekly');
  await press(ana, 'Send');
  await expect(plan.getByText('Please select preferred days.')).toBeVisible();
  await plan.getByRole('checkbox', { name: 'Wednesday' }).click();
  await expect(plan.getByText('Repeats weekly on Wednesday')).toBeVisible();
  await ana.route('**/graphql', async route => {
    if (!route.request().postData()?.includes('createScheduledEvent(')) return route.fallback();
    await route.fetch();
    await route.abort(); // it is planned, though nobody says so
  });
  await takeBreath(ana);
  await press(ana, 'Send');
  await expect(ana.getByText('Session shared in your chat for Mara to accept or decline.')).toBeVisible();
  expect(sandbox.world.get(Calendar).all).toHaveLength(1);
  await press(ana, 'View');
  await expect(ana.getByText('On Wednesday 31 March 2027, 9:00 am to 11:00 am')).toBeVisible();

  const prepare = ({ clock }: BrowserContext) => clock.setSystemTime(tuesday);
  const mara = await join('client@example.com', { timezoneId: 'Australia/Perth', prepare });
  const session = new URL(ana.url()).pathname;
  await open(mara, session);
  await press(mara, 'Show my local time');
  await expect(mara.getByText('Wednesday 31 March 2027 6:00 am to 8:00 am')).toBeVisible();
  await press(mara, 'Reschedule');
  await press(mara, 'Next');
  await expect(field(mara, 'Start time')).toHaveValue('9:00 am');
  await pick(mara, 'Start time', '2027-03-30T13:00', '1:00 pm');
  await expect(mara.getByText('End time should be greater than start time')).toBeVisible();
  await pick(mara, 'End time', '2027-03-30T15:00', '3:00 pm');
  await field(mara, 'Why do you want to reschedule?').fill('The plumber comes in the morning.');
  await press(mara, 'Send');
  await press(mara, 'OK, GOT IT');

  await expect(ana.getByText('Mara proposed a new time for this session.')).toBeVisible();
  await expect(ana.getByText('The plumber comes in the morning.')).toBeVisible();
  await press(ana, 'Accept');
  await ana.locator('app-session-reschedule-response').getByRole('button', { name: 'Accept' }).click();
  await expect(ana.getByText('On Wednesday 31 March 2027, 1:00 pm to 3:00 pm')).toBeVisible();
  await expect(ana.getByText('Mara accepted.')).toBeVisible();

  // The following ones stay at nine, also after the change of the clocks.
  await open(mara, session.replace('03-31', '04-07'));
  await expect(mara.getByText('On Wednesday 7 April 2027, 9:00 am to 11:00 am')).toBeVisible();
  await press(mara, 'Show my local time');
  await expect(mara.getByText('Wednesday 7 April 2027 7:00 am to 9:00 am')).toBeVisible();
});
