/*
 * Keeps the contacts of each client in memory, starting with three for the sample client. save
 * takes a whole edited list, builds the result from copies and stores it only once it passes the
 * limits, so a refused list leaves the stored one as it was. named hands out the stored object
 * itself, and changes to it take effect without those checks.
 */
import { type User, Users } from '../accounts/users.ts';
import { DisplayError, NotFound } from '../domain.ts';
import type { World } from '../world.ts';

export interface Contact {
  id: string;
  name: string;
  email?: string;
  phone: string;
  relationshipCode: string;
  emergency: boolean;
  authorisedInformation: boolean;
}

/** Who stands by a client, by the client's id. */
export class Contacts {
  readonly of = new Map<string, Contact[]>();
  /**
   * Matches the last id set up below, so the first contact added becomes 904.
   */
  private lastId = 903;

  constructor(world: World) {
    const { id } = world.get(Users).named('client@example.com');
    this.of.set(id, [
      {
        id: '901',
        name: 'Karen Kemp',
        email: 'karen.kemp@example.com',
        phone: '0298765401',
        relationshipCode: 'ImmediateFamily',
        emergency: true,
        authorisedInformation: true,
      },
      {
        id: '902',
        name: 'Michael Kemp',
        email: 'michael.kemp@example.com',
        phone: '0412345602',
        relationshipCode: 'ExtendedFamily',
        emergency: false,
        authorisedInformation: false,
      },
      {
        id: '903',
        name: 'Dot Paterson',
        phone: '0298765403',
        relationshipCode: 'FriendNeighbour',
        emergency: false,
        authorisedInformation: false,
      },
    ]);
  }

  /** Changes those that are listed, adds the new ones at the end and takes out what is marked; the others stay. */
  save(client: User, list: (Omit<Contact, 'id'> & { id: string | null; _destroy?: boolean })[]): void {
    // Listed fields go over the stored ones, and the stored id is put back last.
    const stored = (this.of.get(client.id) ?? []).map(contact => ({
      ...contact,
      ...list.find(({ id }) => id === contact.id),
      id: contact.id,
    }));
    // Only entries without an id are new; an id that this client does not have is passed over.
    const added = list.filter(({ id }) => !id).map(contact => ({ ...contact, id: String(++this.lastId) }));
    const kept = [...stored, ...added].filter(contact => !('_destroy' in contact && contact._destroy));
    // Counted after removals, so a client with four contacts can swap one in a single save.
    if (kept.length > 4) throw new DisplayError('You can have up to 4 contacts');
    if (!kept.some(({ emergency }) => emergency)) throw new DisplayError('You need an emergency contact');
    // Clears the mark, so that it does not stay on stored contacts.
    this.of.set(
      client.id,
      kept.map(contact => ({ ...contact, _destroy: undefined })),
    );
  }

  named(client: User, wanted: string): Contact {
    const contact = this.of.get(client.id)?.find(({ id }) => id === wanted);
    if (!contact) throw new NotFound('contact');
    return contact;
  }
}
