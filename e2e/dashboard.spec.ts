import { Users } from '../sandbox/accounts/users.ts';
import {
  clientDashboardDocument,
  workerDashboardDocument,
} from '../src/app/pages/home/dashboard/dashboard.generated.ts';
import { asking, calling } from './ask.ts';
import { expect, test } from './test.ts';

test('everybody has the dashboard of their kind of account', async ({ request, sandbox }) => {
  for (const { email, worker, client } of sandbox.world.get(Users).all) {
    const ask = asking(request, email);
    const { workerDashboard } = await ask(workerDashboardDocument, {});
    const { clientDashboard } = await ask(clientDashboardDocument, {});
    expect([!!workerDashboard, !!clientDashboard]).toEqual([!!worker, !!client]);
  }
});

test('an invitation is on the dashboards of both, and its answer too', async ({ request }) => {
  const [client, worker] = ['client@example.com', 'priya.nair@example.com'];
  const invited = async () => (await asking(request, worker)(workerDashboardDocument, {})).workerDashboard!;
  const sent = async () => (await asking(request, client)(clientDashboardDocument, {})).clientDashboard!;
  const invite = { first_name: 'Priya', last_name: 'Nair', email: worker };
  await calling(request, client)('POST', '/api/v1/workers/invitations', invite);
  const [invitation] = (await invited()).dashboardTiles!.invitations!.data!;
  expect(invitation).toMatchObject({ senderFullName: 'Mara Kemp', status: 'sent' });
  expect((await sent()).dashboardTiles!.invitations!.data).toMatchObject([{ status: 'sent' }]);

  const answer = await calling(request, worker)('GET', `/api/v1/workers/invitations/${invitation!.uuid}/accept`);
  expect(answer.status).toBe(200);
  expect((await invited()).dashboardTiles!.invitations).toMatchObject({ visible: false, data: [] });
  expect((await sent()).dashboardTiles!.invitations!.data).toMatchObject([{ status: 'accepted' }]);
});
