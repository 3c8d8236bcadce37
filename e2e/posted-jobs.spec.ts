/*
 * Sends GraphQL documents through asking(), which ties a request to one account, and checks the
 * answers without opening a page. Ids and cursors from one answer feed the next call, so the calls
 * within a test must keep their order. The tests also read the records in sandbox.world directly,
 * to pick input or to see what a mutation left behind.
 */
import { Users } from '../sandbox/accounts/users.ts';
import { Jobs } from '../sandbox/jobs/records.ts';
import { enumValuesDocument } from '../src/app/core/api/enum-values.ts';
import {
  clientPostedJobsDocument,
  searchDocument,
  type SearchQuery,
} from '../src/app/domains/jobs/job-lists.generated.ts';
import { recommendedWorkersDocument as jobMatchesDocument } from '../src/app/domains/jobs/job-matches.generated.ts';
import { updatePostedJobStatusDocument } from '../src/app/domains/jobs/job-status.generated.ts';
import { postedJobDocument } from '../src/app/domains/jobs/posted-job.generated.ts';
import { calculatedRateDocument } from '../src/app/domains/jobs/rates.generated.ts';
import { recommendedWorkersDocument } from '../src/app/domains/jobs/recommended-workers.generated.ts';
import { asking } from './ask.ts';
import { expect, test } from './test.ts';

test('a worker reads every job around page by page, and a search narrows them', async ({ request }) => {
  const ask = asking(request, 'worker@example.com');
  const ids = new Set<string>();
  let after: string | null = '';
  // These are the expected page sizes: 20 + 20 + 5 makes 45, and only the 5 expects hasNextPage to
  // be false. The endCursor of one page is the after of the next, and the set would end below 45
  // if two pages repeated a job.
  for (const length of [20, 20, 5]) {
    const { searchJobs }: SearchQuery = await ask(searchDocument, { task: 'recommended', first: 20, after: after! });
    expect(searchJobs).toMatchObject({ totalCount: 45, pageInfo: { hasNextPage: length === 20 } });
    expect(searchJobs.nodes).toHaveLength(length);
    for (const { id } of searchJobs.nodes) ids.add(id);
    after = searchJobs.pageInfo.endCursor;
  }
  expect(ids.size).toBe(45);

  const searchFilter = { services: ['basic_nurse'], availableDays: [], distance: true, order: 'distance' };
  const { searchJobs } = await ask(searchDocument, { task: 'search', searchFilter, first: 20, after: '' });
  expect(searchJobs.totalCount).toBeGreaterThan(0);
  expect(searchJobs.totalCount).toBeLessThan(45);
  const times = searchJobs.nodes.map(({ workerFields }) => workerFields!.travelTime!);
  // toSorted gives a sorted copy; sort() would reorder times in place and compare the array with
  // itself. The comparator is needed because the default order is textual and puts 10 before 9.
  expect(times).toEqual(times.toSorted((one, other) => one - other));
});

test('a client closes a job, and a worker sees it no more', async ({ request, sandbox }) => {
  const ask = asking(request, 'client@example.com');
  const { clientPostedJobs } = await ask(clientPostedJobsDocument, { filters: ['pending'], first: 20 });
  const { id } = clientPostedJobs.nodes.find(({ clientFields }) => clientFields!.repliedCount)!;

  const { __type } = await ask(enumValuesDocument, { name: 'PostedJobFulfilCancelReasonOptions' });
  const reason = __type!.enumValues.find(({ name }) => name.startsWith('fulfilled_'))!;
  expect(reason.description).not.toBe('');
  await ask(updatePostedJobStatusDocument, {
    postedJobAction: { postedJobId: id, action: 'fulfil', reason: 'fulfilled_elsewhere' },
  });

  const { postedJob } = await ask(postedJobDocument, { id });
  expect(postedJob!.status).toMatchObject({ clientStatus: 'fulfilled', clientStatusDescription: 'Filled' });
  // Asks for 50, more than the 45 jobs counted in the first test, so that the closed job isn't
  // absent merely because it fell on a later page.
  const { searchJobs } = await asking(request, 'worker@example.com')(searchDocument, {
    task: 'recommended',
    first: 50,
    after: '',
  });
  expect(searchJobs.nodes.map(job => job.id)).not.toContain(id);
  expect(sandbox.world.get(Jobs).byId(id)!.outcome).toBe('fulfilled');
});

test('one operation name asks for shared and for recommended workers', async ({ request, sandbox }) => {
  const ask = asking(request, 'client@example.com');
  // A request made by the client supplies a job and a worker known to belong together, against
  // which the answer can be checked.
  const shared = sandbox.world.get(Jobs).requests.find(({ by }) => by === 'client')!;
  const { postedJob } = await ask(jobMatchesDocument, { jobId: shared.job.id });
  const { id, fullName } = postedJob!.clientFields!.jobShares!.find(({ id }) => id === shared.worker.id)!;
  expect([id, fullName]).toEqual([shared.worker.id, `${shared.worker.firstName} ${shared.worker.lastName}`]);
  const { recommendedWorkers } = await ask(recommendedWorkersDocument, { jobId: shared.job.id });
  expect(recommendedWorkers.workers[0]).toMatchObject({
    user: { approved: true },
    combinedFeedback: expect.any(Number),
  });
});

test('a rate is worked out to the cent against the limit of its day', async ({ request, sandbox }) => {
  const ask = asking(request, 'worker@example.com');
  const users = sandbox.world.get(Users);
  const rate = async (email: string, baseRate: number, startTime: string, endTime: string) => {
    const variables = { baseRate, consumerId: users.named(email).id, timeAndPlace: { startTime, endTime } };
    return (await ask(calculatedRateDocument, variables)).calculatedRate;
  };
  // The offset matters for the day: Sunday 10:00 at +11:00 is still Saturday 23:00 in UTC. The
  // const pairs can be spread into startTime and endTime.
  const weekday = ['2027-02-03T10:00:00+11:00', '2027-02-03T12:00:00+11:00'] as const;
  const sunday = ['2027-02-07T10:00:00+11:00', '2027-02-07T12:00:00+11:00'] as const;
  // A rate equal to the cap passes, while 65.06, one cent more, exceeds it. On Sunday the same
  // 65.06 stays below 118.04, and with a null capRate even 500 exceeds nothing.
  expect(await rate('client@example.com', 65.05, ...weekday)).toEqual({
    rateWithFee: 58.55,
    exceedCapRate: false,
    capRate: 65.05,
    priceLimitAlertType: 'Weekday',
    priceLimitAlertToDType: 'daytime',
  });
  expect(await rate('client@example.com', 65.06, ...weekday)).toMatchObject({ exceedCapRate: true });
  expect(await rate('client@example.com', 65.06, ...sunday)).toMatchObject({ exceedCapRate: false, capRate: 118.04 });
  expect(await rate('joan.avery@example.com', 500, ...weekday)).toMatchObject({ exceedCapRate: false, capRate: null });
});
