/*
 * Lets clients invite workers by email address and lets those workers accept or decline. An
 * invitation is tied to the client's user object but to the worker only by address, so it can wait
 * for an account that does not exist yet. It starts as `sent`; an answer changes that same record,
 * and accepting also makes sure that the two have a conversation.
 */
import { randomUUID } from 'node:crypto';
import { type User, Users } from '../accounts/users.ts';
import { Conversations } from '../chat/conversations.ts';
import { asDocument, asList } from '../common/documents.ts';
import { written } from '../common/times.ts';
import { type Domain, NotFound, Refusal, type RestRequest, signedIn } from '../domain.ts';
import type { World } from '../world.ts';

export interface Invitation {
  uuid: string;
  /**
   * The user object itself, compared by identity below; `attributesOf` takes it out before
   * anything is sent.
   */
  client: User;
  first_name: string;
  last_name: string;
  /** Of the worker, who may not have an account yet. */
  email: string;
  status: 'sent' | 'accepted' | 'declined';
  created_at: string;
}

/** Clients ask workers whom they know to work with them here. */
export class Invitations {
  readonly all: Invitation[] = [];
  private readonly world: World;

  constructor(world: World) {
    this.world = world;
    // Needs the world's users, since one invitation from this client is there from the start.
    const client = world.get(Users).named('nadia.haidar@example.com');
    this.add(client, { first_name: 'Ana', last_name: 'Torres', email: 'worker@example.com' });
  }

  add(client: User, worker: Pick<Invitation, 'first_name' | 'last_name' | 'email'>): Invitation {
    const created_at = written(this.world.now());
    const invitation: Invitation = { ...worker, client, uuid: randomUUID(), status: 'sent', created_at };
    this.all.push(invitation);
    return invitation;
  }

  /**
   * Gives both directions: invitations the user sent and those addressed to them. Whoever needs
   * only one side has to filter further, as `answer` does. `user.email` must be in lower case to
   * match.
   */
  of(user: User): Invitation[] {
    return this.all.filter(({ client, email }) => client === user || email.toLowerCase() === user.email);
  }
}

/**
 * Replaces the client's whole user record with just their first name.
 */
const attributesOf = ({ client, ...invitation }: Invitation) => ({ ...invitation, sender: client.firstName });

function answer(request: RestRequest, status: Invitation['status']) {
  const worker = signedIn(request);
  const invitation = request.world
    .get(Invitations)
    .of(worker)
    .find(({ uuid }) => uuid === request.params['uuid']);
  // `of` also finds what the caller sent, so this stops clients from answering their own
  // invitations. They get the same reply as for an unknown id.
  if (!invitation || invitation.client === worker) throw new NotFound('invitation');
  invitation.status = status;
  const conversations = request.world.get(Conversations);
  // People may be talking already, and accepting twice is possible, so a conversation is opened
  // only when there is none.
  if (status === 'accepted' && !conversations.between(invitation.client, worker)) {
    conversations.open(invitation.client, worker);
  }
  return {};
}

export const domain: Domain = {
  routes: {
    'GET /api/v1/workers/invitations': caller =>
      asList(caller.world.get(Invitations).of(signedIn(caller)).map(attributesOf)),
    'POST /api/v1/workers/invitations': caller => {
      const { first_name, last_name, email } = caller.body;
      // An address without an account passes, since inviting newcomers is allowed. The check
      // stands before the mail and the new record, so a refusal leaves neither behind.
      if (caller.world.get(Users).byEmail(email)?.hasActiveSoftBan) {
        throw new Refusal('This worker is not available', { code: 'TARGET_SUSPENDED' });
      }
      // `signedIn` runs while the text is being made, before the push, so a caller who is not
      // signed in causes no mail.
      caller.world.outbox.push({
        kind: 'mail',
        to: email,
        text: `${signedIn(caller).firstName} invites you to Zelvo.`,
      });
      return asDocument(
        attributesOf(caller.world.get(Invitations).add(signedIn(caller), { first_name, last_name, email })),
      );
    },
    'GET /api/v1/workers/invitations/:uuid/accept': request => answer(request, 'accepted'),
    'GET /api/v1/workers/invitations/:uuid/decline': request => answer(request, 'declined'),
  },
};
