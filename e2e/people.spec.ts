import { Users } from '../sandbox/accounts/users.ts';
import { userDocument } from '../src/app/core/account/user.generated.ts';
import {
  conversationClientsDocument,
  sharedOrRepliedJobsByClientDocument,
  userDocument as clientDocument,
} from '../src/app/domains/clients/consumers.generated.ts';
import {
  createMobileRatingPromptDocument,
  qualifiesForMobileRatingPromptDocument,
} from '../src/app/shared/experience-feedback/user-feedback.generated.ts';
import { updateProfileBuildingDetailsDocument } from '../src/app/domains/workers/profile-building.generated.ts';
import { asking } from './ask.ts';
import { expect, test } from './test.ts';

test('everybody reads their own record, whatever kind of account it is', async ({ request, sandbox }) => {
  const { all } = sandbox.world.get(Users);
  expect(new Set(all.map(({ id }) => id)).size).toBe(all.length);
  for (const { email, id, accountType } of all) {
    const { user } = await asking(request, email)(userDocument, {});
    expect(user).toMatchObject({ id, email, accountType });
  }
});

test('a worker finds clients to agree with, and the jobs that they share', async ({ request }) => {
  const ask = asking(request, 'worker@example.com');
  const { conversations } = await ask(conversationClientsDocument, {});
  const mara = conversations.nodes.find(({ otherUser }) => otherUser!.displayName === 'Mara K.')!.otherUser!;
  expect(mara).toMatchObject({ profile: { typeOfCare: 'Disability Support' }, ndisNonNdia: true });
  const { user } = await ask(clientDocument, { id: mara.id });
  expect(user).toMatchObject({ uuid: mara.uuid, ndisPlan: { ndisNumber: user!.profile!.ndisNumber } });
  const { sharedOrRepliedJobsByClient: jobs } = await ask(sharedOrRepliedJobsByClientDocument, { clientId: mara.id! });
  const ways = jobs.map(({ workerFields }) => workerFields!.jobShared!.type);
  expect(new Set(ways)).toEqual(new Set(['shared', 'replied']));
});

test('a person is asked once how they like the app, and a closed reminder stays closed', async ({
  request,
  sandbox,
}) => {
  const ask = asking(request, 'worker@example.com');
  const mayAsk = async () =>
    (await ask(qualifiesForMobileRatingPromptDocument, {})).qualifiesForMobileRatingPrompt.allowRating;
  expect(await mayAsk()).toBe(true);
  await ask(createMobileRatingPromptDocument, { input: { attributes: { response: 'positive' } } });
  expect(await mayAsk()).toBe(false);

  const profile = { boosterReminderDismissed: true, covidModalDismissedAt: '2027-01-05T00:00:00Z' };
  await ask(updateProfileBuildingDetailsDocument, { profileUpdateObject: { userAttributes: { profile } } });
  expect(sandbox.world.get(Users).named('worker@example.com').worker).toMatchObject(profile);
});
