/*
 * Checks REST resources by calling them directly: saved search alerts, and the blocking of a
 * client, whose effect is measured through the GraphQL job search. Both tests undo what they did
 * and check that the earlier state is back.
 */
import { Users } from '../sandbox/accounts/users.ts';
import { searchDocument } from '../src/app/domains/jobs/job-lists.generated.ts';
import { asking, calling } from './ask.ts';
import { expect, test } from './test.ts';

test('a worker keeps a search as an alert, once', async ({ request }) => {
  const call = calling(request, 'priya.nair@example.com');
  const path = '/workers/job_notification_filters';
  const search_jobs = {
    services: ['basic_transport'],
    available_days: ['Monday', 'Friday'],
    suburb: 'Newtown NSW 2042',
  };
  // Asking for the key stores nothing: the first POST to the collection still succeeds, and it
  // must return this same key. An identical second POST gets 422 and leaves one entry in the list.
  const key = await call('POST', `${path}/get_key`, { search_jobs });
  const created = await call('POST', path, { search_jobs });
  const data = created.body['data'] as { attributes: { id: string } };
  expect(data).toMatchObject({
    attributes: { filter_key: key.body['filter_key'], applied_filters_count: 2, services: 'Provide transport' },
  });
  expect((await call('POST', path, { search_jobs })).status).toBe(422);
  expect((await call('GET', path)).body['data']).toHaveLength(1);
  expect((await call('DELETE', `${path}/${data.attributes.id}`)).status).toBe(200);
  expect((await call('GET', path)).body['data']).toHaveLength(0);
});

test('nobody sees the jobs of a client whom they have blocked', async ({ request, sandbox }) => {
  const ask = asking(request, 'worker@example.com');
  const call = calling(request, 'worker@example.com');
  const countJobs = async () =>
    (await ask(searchDocument, { task: 'recommended', first: 1, after: '' })).searchJobs.totalCount;
  const { id } = sandbox.world.get(Users).named('client@example.com');
  // The count is compared with this starting value rather than a fixed number. One node per
  // request is enough, since totalCount covers the whole result.
  const before = await countJobs();
  const blocked = await call('POST', `/api/v1/incidents/users/${id}/blocks`, { incident_user: { reason: '' } });
  expect(blocked.status).toBe(200);
  expect(await countJobs()).toBeLessThan(before);
  await call('POST', `/api/v1/incidents/users/${id}/unblocks`, { incident_user: { reason: '' } });
  expect(await countJobs()).toBe(before);
});
