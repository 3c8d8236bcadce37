import { DateTime } from 'luxon';
import { Users } from '../sandbox/accounts/users.ts';
import { daysBetween, startOn, type Timing } from '../sandbox/scheduling/occurrences.ts';
import { amountsOf } from '../sandbox/timesheets/amounts.ts';
import { Timesheets } from '../sandbox/timesheets/records.ts';
import { calling } from './ask.ts';
import { expect, test } from './test.ts';

test('the back end can be played from its own page', async ({ page, request, sandbox, expectAccessible }) => {
  await page.goto('/_sandbox');
  const form = (name: string) => page.locator('form', { has: page.getByRole('heading', { name }) });

  await expect(page.getByText('["staff@example.com"')).toBeVisible();

  const trouble = form('Trouble for the next call');
  await trouble.getByLabel('Root field or path').fill('user');
  await trouble.getByLabel('Fail with the message').fill('Out of order');
  await trouble.getByRole('button', { name: 'Plan it' }).click();
  await expect(page.getByRole('status')).toContainText('Done');

  const act = form('Act as somebody');
  await act.getByLabel('Who').fill('worker@example.com');
  await act.getByRole('button', { name: 'Send' }).click();
  await expect(act).toContainText('Out of order');
  await act.getByRole('button', { name: 'Send' }).click();
  await expect(act).toContainText('Ana');
  await expectAccessible();

  await request.patch('/_sandbox/world', { data: { isDown: true } });
  expect((await request.get('/app/api/anything')).status()).toBe(503);
  await form('Start again').getByRole('button', { name: 'Reset' }).click();
  await expect.poll(() => sandbox.world.isDown).toBe(false);
  expect(sandbox.world.calls).toEqual([]);
});

test('a feature can be on for everybody or for one person', async ({ request, sandbox }) => {
  const enabledFor = async (email: string) => {
    const { uid } = sandbox.world.get(Users).byEmail(email)!;
    const answer = await request.post('/service/featureflagproxy/api/feature_flags/check_enabled', {
      data: { feature_flags: ['one', 'all'], attributes: { uid } },
    });
    return (await answer.json()).enabled_status;
  };
  await request.put('/_sandbox/flags/one', { data: { on: ['worker@example.com'] } });
  await request.put('/_sandbox/flags/all', { data: { on: true } });
  const statuses = (one: boolean) => [
    { feature_key: 'one', status: one },
    { feature_key: 'all', status: true },
  ];
  expect(await enabledFor('worker@example.com')).toEqual(statuses(true));
  expect(await enabledFor('client@example.com')).toEqual(statuses(false));
});

test('a client may be restricted before anybody has asked for anything', async ({ request, sandbox }) => {
  sandbox.world.get(Users).named('client@example.com').hasActiveSoftBan = true;
  const answer = await calling(request, 'client@example.com')('GET', '/conversations/exist');
  expect(answer).toEqual({ status: 200, body: { conversation_exists: true } });
});

test('half a cent counts as a whole one', ({ sandbox: { world } }) => {
  const [logged] = world.get(Timesheets).all;
  const [start, end] = [0, 35].map(minutes => new Date(minutes * 60_000));
  const travel = { kmCents: 90, kmTravelled: 0.35 };
  const hours = { ...logged!, ...travel, start, end, rate: { ...logged!.rate!, rateCents: 2875 } };
  expect(amountsOf(hours, world.get(Users).named('client@example.com'))).toMatchObject({
    deliveredCost: '$16.68',
    totalTravelledInDollars: '$0.32',
  });
});

test('what was logged keeps its amounts when the agreement changes', ({ sandbox: { world } }) => {
  const ana = world.get(Users).named('worker@example.com');
  const hours = world.get(Timesheets).named(ana, '8002');
  expect(amountsOf(hours, ana).total).toBe('$133.73');
  Object.assign(hours.agreement, { perKmRateInDollars: 0.5, agreementRates: [] });
  expect(amountsOf(hours, ana).total).toBe('$133.73');
});

test('sessions repeat by their own clock, also when that changes', () => {
  const days = (timing: Partial<Timing>, timezone = 'Australia/Sydney') => {
    const own: Timing = { start: '2027-03-29T09:00', minutes: 60, timezone, recurrenceType: 'weekly', ...timing };
    const [from, to] = ['2027-03-01', '2027-05-01'].map(day => DateTime.fromISO(day, { zone: 'utc' }));
    return daysBetween(own, from!, to!).map(day =>
      [day.slice(5), startOn(own, day).toUTC().toFormat('HH:mm')].join(' '),
    );
  };
  expect(days({ days: ['Monday'], untilTime: '2027-04-12' })).toEqual(['03-29 22:00', '04-05 23:00', '04-12 23:00']);
  expect(days({ days: ['Sunday'], untilTime: '2027-04-12' }, 'Australia/Adelaide')).toEqual([
    '04-04 23:30',
    '04-11 23:30',
  ]);
  expect(days({ recurrenceType: 'fortnightly', days: ['Monday', 'Friday'] }, 'Australia/Perth')).toEqual(
    ['03-29', '04-02', '04-12', '04-16', '04-26', '04-30'].map(day => `${day} 01:00`),
  );
  const lastFriday = { monthlyDay: 'Friday', monthlyWeekOptions: 'last' };
  expect(days({ recurrenceType: 'monthly', ...lastFriday })).toEqual(['04-30 23:00']);
});
