/*
 * Keeps the terms that an organisation sets for workers who deal with its clients, and how far
 * each worker has got with them. A client belongs to an organisation by e-mail address. The record
 * for a worker and a client is made the first time somebody asks for it, and callers then change
 * its status in place.
 */
import { type User, Users } from '../accounts/users.ts';
import type { World } from '../world.ts';

export interface Organisation {
  organisationName: string;
  contentOfTerms: string;
  email?: string;
  phoneNumber?: string;
  organisationEmail?: string;
  organisationPhone?: string;
}

export interface OrganisationTerm extends Organisation {
  id: string;
  carerId: string;
  consumerId: string;
  carerFirstName: string;
  consumerFirstName: string;
  status: 'pending' | 'accepted' | 'cancelled';
}

const harbourCare: Organisation = {
  organisationName: 'Harbour Care',
  contentOfTerms: `
    <h3>Working with our clients</h3>
    <p>You hold a current worker screening check and first-aid certificate.</p>
    <ul><li>Tell us of an incident within 24 hours.</li><li>Keep to the client's support plan.</li></ul>`,
  email: 'incidents@harbour-care.example',
  phoneNumber: '02 5550 1234',
  organisationEmail: 'terms@harbour-care.example',
  organisationPhone: '02 5550 1200',
};

/** Which clients an organisation looks after, and what each worker said to its terms. */
export class OrganisationTerms {
  /** By the client's e-mail address. */
  readonly organisations = new Map([['new-client@example.com', harbourCare]]);
  readonly all: OrganisationTerm[] = [];
  private readonly users: Users;

  constructor(world: World) {
    this.users = world.get(Users);
  }

  between(carer: User, consumerId: string): OrganisationTerm | undefined {
    // One record for each pair, so a later call finds the status that was set before.
    const known = this.all.find(term => term.carerId === carer.id && term.consumerId === consumerId);
    const consumer = this.users.byId(consumerId);
    const organisation = consumer && this.organisations.get(consumer.email);
    // Gives undefined for a client without an organisation, which callers take as no terms to
    // accept.
    if (known || !organisation) return known;
    // Copies the organisation's details, so the record keeps the text as it was when made. The id
    // counts the records, which works as long as none is removed from the list.
    const term: OrganisationTerm = {
      ...organisation,
      id: String(this.all.length + 1),
      carerId: carer.id,
      consumerId,
      carerFirstName: carer.firstName,
      consumerFirstName: consumer.firstName,
      status: 'pending',
    };
    this.all.push(term);
    return term;
  }
}
