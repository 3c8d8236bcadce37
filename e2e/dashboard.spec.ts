import { Users } from '../sandbox/accounts/users.ts';
import {
  clientDashboardDocument,
  workerDashboardDocument,
} from '../src/app/pages/home/dashboard/dashboard.generated.ts';
import { asking } from './ask.ts';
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
  await request.post('/app/api/v1/workers/invitations.json', {
    headers: { authorization: `Bearer ${client}` },
    data: { first_name: 'Priya', last_name: 'Nair', email: worker },
  });
  const [invitation] = (await invited()).dashboardTiles!.invitations!.data!;
  expect(invitation).toMatchObject({ senderFullName: 'Mara Kemp', status: 'sent' });
  expect((await sent()).dashboardTiles!.invitations!.data).toMatchObject([{ status: 'sent' }]);

  const answer = await request.get(`/app/api/v1/workers/invitations/${invitation!.uuid}/accept.json`, {
    headers: { authorization: `Bearer ${worker}` },
  });
  expect(answer.status()).toBe(200);
  expect((await invited()).dashboardTiles!.invitations).toMatchObject({ visible: false, data: [] });
  expect((await sent()).dashboardTiles!.invitations!.data).toMatchObject([{ status: 'accepted' }]);
});
