/*
 * Carries out each step that a worker or client takes on an agreement, from offer to amendment,
 * answer and end. A step first finds the agreement through own, which checks the side and the
 * status, and then builds the new terms, which may be refused. Only after that does change write
 * to the shared record, mark it unread for the other side and put a line in their chat.
 * Withdrawing is different, as it removes the record and so doesn't go through change.
 */
import type { User } from '../accounts/users.ts';
import { Users } from '../accounts/users.ts';
import { Conversations } from '../chat/conversations.ts';
import { type Caller, DisplayError, NotFound, signedIn } from '../domain.ts';
import { Jobs } from '../jobs/records.ts';
import { Calendar } from '../scheduling/calendar.ts';
import { OrganisationTerms } from './organisation-terms.ts';
import { activeStatuses, type Agreement, Agreements, type AgreementStatus } from './records.ts';
import { emptyTerms, newTerms, type OfferAttributes, termsOf } from './terms.ts';

/** Of the signed-in person, on their side, in one of these statuses. */
function own(
  caller: Caller,
  id: string | undefined,
  side: 'worker' | 'client' | undefined,
  statuses: AgreementStatus[],
) {
  const me = signedIn(caller);
  const agreement = caller.world
    .get(Agreements)
    .of(me)
    .find(agreement => agreement.id === id);
  // Without a side either person may act. The users are compared as objects, so the agreement has
  // to hold the same User that signedIn returns.
  if (!agreement || (side && agreement[side] !== me)) throw new NotFound('agreement');
  // Guards against acting on an outdated screen, such as accepting an offer that was accepted
  // already.
  if (!statuses.includes(agreement.status)) {
    throw new DisplayError('This agreement has changed in the meantime. Please open it again.');
  }
  return agreement;
}

/** What somebody who brings an agreement there has done, for the chat of the two. */
const deeds: Record<AgreementStatus, string> = {
  requested: 'asked for an agreement',
  initiated: 'offered an agreement',
  offer_amended: 'changed the offered agreement',
  offer_declined: 'declined the offered agreement',
  accepted: 'accepted the agreement',
  agreement_amended: 'proposed changes to the agreement',
  amendments_accepted: 'accepted the changes to the agreement',
  amendments_declined: 'declined the changes to the agreement',
  terminated: 'ended the agreement',
};

/** Brings the agreement to its new state, and tells both sides. */
function change(caller: Caller, agreement: Agreement, changes: Partial<Agreement>) {
  const { world } = caller;
  const agreements = world.get(Agreements);
  const { worker, client } = agreement;
  // Has to be read before the assignment below, or there would be nothing to compare the new state
  // with.
  const wereActive = [worker, client].map(person => agreements.isActive(person));
  // Changes the stored object in place. A key that is given as undefined overwrites too, which is
  // how an answered amendment is cleared.
  Object.assign(agreement, changes);
  agreements.tell(agreement, worker === signedIn(caller) ? client : worker);
  // Reads the status after the assignment, so the chat tells of the new state.
  write(caller, agreement, deeds[agreement.status]);
  // The record of each says whether they have an agreement in force.
  [worker, client].forEach((person, index) => {
    // Only a person whose answer flipped is updated. A worker who ends one of two active
    // agreements stays active and is left alone, while a client who had just that one is updated.
    if (agreements.isActive(person) !== wereActive[index]) world.get(Users).update(person, {});
  });
  return { agreement };
}

function write(caller: Caller, { worker, client }: Agreement, deed: string): void {
  const conversations = caller.world.get(Conversations);
  const conversation = conversations.between(worker, client);
  // Two people who have no conversation yet get no message, and none is started for them.
  if (!conversation) return;
  const author = signedIn(caller);
  // The deeds are worded to follow "has", as in "Ann has ended the agreement."
  const message = `${author.firstName} has ${deed}.`;
  conversations.write(conversation, author, { customType: 'SENDBIRD:SYSTEM_MESSAGE', message });
}

export function sendOffer(caller: Caller, attributes: OfferAttributes) {
  const worker = signedIn(caller);
  const client = caller.world.get(Users).byId(attributes.consumerUserId ?? '');
  if (!worker.worker || !client?.client) throw new NotFound('client');
  if (!worker.approved) throw new DisplayError('To send an agreement your account has to be approved.');
  const agreements = caller.world.get(Agreements);
  // Checks the terms before anything is stored. The rates draw their ids first and the agreement
  // after them, so in a fresh world an offer with one rate gets 3103 for the rate and 3104 for
  // itself.
  const terms = newTerms(emptyTerms(), attributes, agreements.nextId);
  const jobId = jobOf(caller, client, attributes);
  // Who offers work to the client of an organisation has read its terms first.
  const organisationTerms = caller.world.get(OrganisationTerms).between(worker, client.id);
  // Comes after the checks that can refuse, so a refused offer doesn't accept the terms.
  if (organisationTerms) organisationTerms.status = 'accepted';
  // The status is set on adding, so there is nothing left to change. The call is there to tell the
  // client and to write in the chat.
  return change(caller, agreements.add({ worker, client, jobId, status: 'initiated', ...terms }), {});
}

export function updateOffer(caller: Caller, attributes: OfferAttributes) {
  const open: AgreementStatus[] = ['requested', 'initiated', 'offer_amended', 'offer_declined'];
  const agreement = own(caller, attributes.id, 'worker', open);
  // Answering a client's request makes a first offer. From the other statuses, a declined offer
  // included, it becomes offer_amended, which the client can answer again.
  return change(caller, agreement, {
    status: agreement.status === 'requested' ? 'initiated' : 'offer_amended',
    jobId: jobOf(caller, agreement.client, attributes),
    ...newTerms(agreement, attributes, caller.world.get(Agreements).nextId),
  });
}

export function amendAgreement(caller: Caller, attributes: OfferAttributes) {
  const agreement = own(caller, attributes.id, 'worker', activeStatuses);
  const { nextId } = caller.world.get(Agreements);
  // A second proposal builds on the first if that is still open, so its rates keep their ids. The
  // agreement's own terms stay untouched until the client accepts.
  const amendment = { id: nextId(), ...newTerms(agreement.amendment ?? agreement, attributes, nextId) };
  return change(caller, agreement, { status: 'agreement_amended', amendment });
}

export function respond(caller: Caller, { id, action }: { id: string; action: 'accept' | 'decline' }) {
  // A client may think better of an offer that they declined.
  const open: AgreementStatus[] = ['initiated', 'offer_amended', 'offer_declined', 'agreement_amended'];
  const agreement = own(caller, id, 'client', open);
  const isAccepted = action === 'accept';
  // Declining is open to a client whose account isn't approved yet.
  if (isAccepted && !agreement.client.approved) {
    throw new DisplayError('Please finish setting up your account before you accept an agreement.');
  }
  if (agreement.status !== 'agreement_amended') {
    return change(caller, agreement, { status: isAccepted ? 'accepted' : 'offer_declined' });
  }
  // termsOf leaves out the amendment's id, which would otherwise replace the agreement's own. Both
  // outcomes are active statuses, so a declined amendment leaves the two working together on the
  // old terms.
  return change(caller, agreement, {
    ...(isAccepted ? termsOf(agreement.amendment!) : {}),
    status: isAccepted ? 'amendments_accepted' : 'amendments_declined',
    amendment: undefined,
  });
}

export function terminate(caller: Caller, id: string) {
  // Either side may end it. A wrong status is refused here, before any session is taken out of the
  // calendar.
  const agreement = own(caller, id, undefined, activeStatuses);
  caller.world.get(Calendar).removeUpcoming(agreement, signedIn(caller));
  return change(caller, agreement, { status: 'terminated', amendment: undefined });
}

/** By the worker: an offer, or what the client asked for, goes for both. */
export function withdraw(caller: Caller, id: string, statuses: AgreementStatus[]) {
  const agreement = own(caller, id, 'worker', statuses);
  caller.world.get(Agreements).remove(agreement);
  // The removed object still holds its last status, which picks the wording.
  write(caller, agreement, agreement.status === 'requested' ? 'turned down the agreement' : 'withdrawn the agreement');
  return { agreement };
}

function jobOf({ world }: Caller, client: User, { postedJobId }: OfferAttributes): string | undefined {
  // No job is a valid choice. In updateOffer it clears the job that the agreement had.
  if (!postedJobId) return undefined;
  // An unknown job and a job of another client both end here.
  if (world.get(Jobs).byId(postedJobId)?.client !== client) throw new NotFound('job');
  return postedJobId;
}
