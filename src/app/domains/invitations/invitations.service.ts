/*
 * Keeps the client's invitations in memory and lets workers accept or decline one by its uuid.
 * Screens read the list synchronously, and a refresh replaces it from the back end. Accepting and
 * declining leave the list as it is, so a changed status shows only after another refresh.
 */
import type { HttpResponse } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { describeFailure } from '@core/api';
import { DataProvider } from '@core/rest/data-provider';
import { ResourceState } from '@core/rest/resource-state';
import { ServicesProvider } from '@core/rest/services-provider';
import { forgetAtSignOut } from '@core/session';

/** Whom a client invites. The worker may not have an account yet. */
export interface NewInvitation {
  first_name: string;
  last_name: string;
  email: string;
}

export interface Invitation extends NewInvitation {
  uuid: string;
  status: string;
}

/** Clients ask workers whom they know to work with them here. */
@Service()
export class InvitationsService extends ResourceState {
  private readonly dataProvider = inject(DataProvider);
  private readonly servicesProvider = inject(ServicesProvider);
  private items: Invitation[] = [];

  constructor() {
    super({ namespace: 'workers', resource: 'invitations', apiVersion: 'api/v1' });
    // Keeps one user's invitations from being shown to the next.
    forgetAtSignOut(() => (this.items = []));
  }

  async create(invitation: NewInvitation): Promise<Invitation> {
    const created = await this.dataProvider.create<Invitation>(this, invitation);
    // Not awaited, so the new invitation may still be absent from the list when the caller gets
    // it. The refresh handles a failed read itself.
    void this.refresh();
    return created;
  }

  accept(uuid: string): Promise<HttpResponse<unknown>> {
    return this.servicesProvider.invitations.acceptInvite(this, uuid);
  }

  decline(uuid: string): Promise<HttpResponse<unknown>> {
    return this.servicesProvider.invitations.declineInvite(this, uuid);
  }

  list(): Invitation[] {
    return this.items;
  }

  async refresh(): Promise<void> {
    this.retrieveStarted();
    try {
      // Assigned only after a successful read; a failure leaves the former items in place.
      this.items = await this.dataProvider.list<Invitation>(this);
    } catch (failure) {
      console.error('The invitations could not be read:', describeFailure(failure));
    } finally {
      this.retrieveStopped();
    }
  }
}
