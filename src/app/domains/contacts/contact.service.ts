/*
 * Reads the client's contacts and sends changes to them, and offers the relationships to choose
 * from. Nothing is cached here: after a change, a caller who needs the new list has to read it
 * again.
 */
import { inject, Service } from '@angular/core';
import { ApiService } from '@core/api';
import {
  contactCreateDeleteUpdateDocument,
  type ContactCreateDeleteUpdateInput,
  contactsDocument,
  type ContactsQuery,
} from './contacts.generated';

type Profile = NonNullable<NonNullable<ContactsQuery['user']>['profile']>;
export type ClientContact = NonNullable<Profile['contactsAttributes']>[number];

/** The people who support the signed-in client. */
@Service()
export class ContactService {
  private readonly api = inject(ApiService);

  /**
   * The description is the wording to show, val the code that goes with it.
   */
  readonly relationships = [
    { description: 'Partner / Spouse', val: 'PartnerSpouse' },
    { description: 'Immediate Family', val: 'ImmediateFamily' },
    { description: 'Extended Family', val: 'ExtendedFamily' },
    { description: 'Legal Representative / Advocate', val: 'LegalRepresentativeAdvocate' },
    { description: 'Approved Provider / Care Coordinator', val: 'ApprovedProviderCareCoordinator' },
    { description: 'Friend / Neighbour', val: 'FriendNeighbour' },
  ];

  /**
   * Undefined means there was no user or profile; a null list is passed on as null. Callers have
   * to handle both besides an empty list.
   */
  async getContacts(): Promise<ClientContact[] | null | undefined> {
    return (await this.api.gqlQuery(contactsDocument, {})).user?.profile?.contactsAttributes;
  }

  /**
   * One mutation serves all three changes; the input alone decides which of them takes place.
   */
  async createUpdateDeleteContact(contactCreateDeleteUpdateInput: ContactCreateDeleteUpdateInput) {
    const answer = await this.api.gqlMutation(contactCreateDeleteUpdateDocument, { contactCreateDeleteUpdateInput });
    return answer.contactCreateDeleteUpdate;
  }
}
