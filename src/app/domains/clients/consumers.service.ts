import { inject, Service } from '@angular/core';
import { catchError, defaultIfEmpty, map, type Observable, of } from 'rxjs';
import { ApiService, describeFailure } from '@core/api';
import { ResourceState } from '@core/rest/resource-state';
import {
  conversationClientsDocument,
  type ConversationClientsQuery,
  enoughCarersInSuburbDocument,
  sharedOrRepliedJobsByClientDocument,
  type SharedOrRepliedJobsByClientQuery,
  userDocument,
  type UserQuery,
} from './consumers.generated';

/** A client whom the worker can write to, with their conversation. */
export type ConversationClient = ConversationClientsQuery['conversations']['nodes'][number];
export type Client = NonNullable<UserQuery['user']>;
export type OpenJob = SharedOrRepliedJobsByClientQuery['sharedOrRepliedJobsByClient'][number];

/** What a worker's screens need to know about clients. */
@Service()
export class ConsumersService extends ResourceState {
  private readonly api = inject(ApiService);

  constructor() {
    super({ resource: 'consumers', acctScoped: true });
  }

  async get(): Promise<ConversationClient[]> {
    return (await this.api.gqlQuery(conversationClientsDocument, {})).conversations.nodes;
  }

  async getById(userId: string | number): Promise<Client | null> {
    return (await this.api.gqlQuery(userDocument, { id: String(userId) })).user;
  }

  /** The client's jobs that were shared with the worker, or to which the worker replied. */
  async openJobs(clientId: string | number): Promise<OpenJob[]> {
    const variables = { clientId: String(clientId) };
    return (await this.api.gqlQuery(sharedOrRepliedJobsByClientDocument, variables)).sharedOrRepliedJobsByClient;
  }

  /** For a client: whether enough workers live near. */
  getEnoughCarersInSuburb(): Observable<boolean> {
    return this.api.gqlQuery$(enoughCarersInSuburbDocument, {}).pipe(
      map(({ user }) => !!user?.profile?.enoughCarersInSuburb),
      catchError(error => {
        console.error(describeFailure(error));
        return of(false);
      }),
      defaultIfEmpty(false),
    );
  }
}
