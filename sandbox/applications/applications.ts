/*
 * Serves the requests that link a worker and a job, which either a worker's application or a
 * client's sharing of the job has started. The records belong to Jobs, and answering changes them
 * in place, while dismissals are kept here by uuid. Who asked and who has to answer is worked out
 * from the by field each time. Expiry is also worked out on reading, so the stored state of an
 * expired application stays pending.
 */
import type { User } from '../accounts/users.ts';
import { Conversations } from '../chat/conversations.ts';
import { pageOf } from '../common/paging.ts';
import { written } from '../common/times.ts';
import { type Caller, type Domain, NotFound, signedIn } from '../domain.ts';
import { type JobRequest, Jobs } from '../jobs/records.ts';
import type { World } from '../world.ts';

const openMs = 7 * 24 * 60 * 60 * 1000;

const unsuccessful =
  'Thank you for your response. Unfortunately, on this occasion, the client has chosen not to progress your application.';

/** Who doesn't want to see a request any more, by the request's uuid. */
class Dismissals {
  readonly all = new Map<string, Set<User>>();
}

/**
 * The client is reached through the job, as the request itself holds only the worker.
 */
const requesterOf = ({ by, worker, job }: JobRequest) => (by === 'worker' ? worker : job.client);
const responderOf = ({ by, worker, job }: JobRequest) => (by === 'worker' ? job.client : worker);
/**
 * Exactly 168 hours after creation. An application counts as expired from that very moment on.
 */
const endOf = ({ createdAt }: JobRequest) => new Date(createdAt.getTime() + openMs);

/** Nobody has to answer: an application closes by itself, a shared job waits. */
const stateOf = (request: JobRequest, world: World) =>
  request.state === 'pending' && request.by === 'worker' && endOf(request) <= world.now() ? 'expired' : request.state;

const hasDismissed = (user: User, { uuid }: JobRequest, world: World) =>
  !!world.get(Dismissals).all.get(uuid)?.has(user);

function ownRequest(caller: Caller, uuid: string): JobRequest {
  const user = signedIn(caller);
  const request = caller.world.get(Jobs).requests.find(request => request.uuid === uuid);
  // Both sides may pass. Anybody else gets the same error as for an unknown uuid.
  if (!request || ![requesterOf(request), responderOf(request)].includes(user)) throw new NotFound('application');
  return request;
}

/** Who was asked answers, and only once. */
function answer(caller: Caller, uuid: string, state: JobRequest['state']) {
  const request = ownRequest(caller, uuid);
  // Whoever made the request can't answer it themselves, and is told that there is none.
  if (responderOf(request) !== caller.user) throw new NotFound('application');
  // Asks stateOf and not the stored state, so an expired application is turned away with 422, just
  // like one that was answered before.
  if (stateOf(request, caller.world) !== 'pending') return { response: { status: 422 } };
  Object.assign(request, { state, answeredAt: caller.world.now() });
  // Only a worker's application gets the message. A worker who declines a shared job sends
  // nothing.
  if (state === 'declined' && request.by === 'worker') sayNo(request, caller.world);
  return { response: { status: 200 } };
}

function sayNo({ worker, job }: JobRequest, world: World): void {
  const conversations = world.get(Conversations);
  const conversation = conversations.between(worker, job.client);
  // Written in the client's name, and only if the two have a conversation already.
  if (conversation) conversations.write(conversation, job.client, { message: unsuccessful });
}

function dismiss(caller: Caller, uuid: string) {
  const { all: dismissals } = caller.world.get(Dismissals);
  // Called for its error alone, so that only the two sides can dismiss a request.
  ownRequest(caller, uuid);
  // A set, so dismissing twice changes nothing. It hides the request from this person's list and
  // leaves its state and the other side's list as they are.
  dismissals.set(uuid, new Set([...(dismissals.get(uuid) ?? []), signedIn(caller)]));
  return { response: { status: 200 } };
}

interface Asked {
  uuids?: string[];
  isResponder?: boolean;
  jobUuid?: string;
  first?: number;
  after?: string;
}

function requestsOf(caller: Caller, { uuids, isResponder, jobUuid, first, after }: Asked) {
  const user = signedIn(caller);
  const { world } = caller;
  // Filters narrow step by step, and one that wasn't asked for lets everything through. For
  // isResponder, null and undefined both mean either role, while false picks the requests that the
  // person made. The sort works on the filtered copy, so the order in Jobs stays, and the newest
  // come first.
  const requests = world
    .get(Jobs)
    .requests.filter(request => [requesterOf(request), responderOf(request)].includes(user))
    .filter(request => request.job.kind !== 'flex' && !hasDismissed(user, request, world))
    .filter(request => !uuids || uuids.includes(request.uuid))
    .filter(request => isResponder == null || isResponder === (responderOf(request) === user))
    .filter(({ job }) => !jobUuid || job.uuid === jobUuid)
    .sort((one, other) => other.createdAt.getTime() - one.createdAt.getTime());
  // Each request is wrapped in a row with its uuid as id. The ConnectionRequest resolvers below
  // expect this Row and not a bare request.
  return pageOf(
    requests.map(request => ({ id: request.uuid, request })),
    { first, after },
  );
}

interface Row {
  id: string;
  request: JobRequest;
}

export const domain: Domain = {
  resolvers: {
    Query: { connectionRequests: (_, asked, caller) => requestsOf(caller, asked) },
    Mutation: {
      acceptRequest: (_, { input }, caller) => answer(caller, input.requestUuid, 'accepted'),
      declineRequest: (_, { input }, caller) => answer(caller, input.requestUuid, 'declined'),
      dismissRequest: (_, { input }, caller) => dismiss(caller, input.requestUuid),
    },
    ConnectionRequest: {
      uuid: ({ id }: Row) => id,
      // Goes through stateOf, so a client of the API sees expired although that is never stored.
      state: ({ request }: Row, _, { world }) => stateOf(request, world),
      isResponder: ({ request }: Row, _, { user }) => responderOf(request) === user,
      requesterDismissed: ({ request }: Row, _, { world }) => hasDismissed(requesterOf(request), request, world),
      responderDismissed: ({ request }: Row, _, { world }) => hasDismissed(responderOf(request), request, world),
      createdAt: ({ request }: Row) => written(request.createdAt),
      updatedAt: ({ request }: Row, _, { world }) => {
        // An expired application was last updated when it closed. The time of an answer, where
        // there is one, comes before both.
        const end = stateOf(request, world) === 'expired' ? endOf(request) : request.createdAt;
        return written(request.answeredAt ?? end);
      },
      // Given for shared jobs as well, though these don't expire.
      willExpireAt: ({ request }: Row) => written(endOf(request)),
      message: ({ request }: Row) => request.message,
      requester: ({ request }: Row) => requesterOf(request),
      responder: ({ request }: Row) => responderOf(request),
      job: ({ request }: Row) => request.job,
    },
  },
};
