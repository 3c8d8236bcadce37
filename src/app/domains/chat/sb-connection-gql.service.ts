/*
 * Requests a chat session token with a GraphQL mutation and unwraps it to a plain string.
 */
import { inject, Service } from '@angular/core';
import { ApiService } from '@core/api';
import { generateSendbirdSessionTokenDocument } from './sendbird-session.generated';

/** Fetches what opens the chat to a person. */
@Service()
export class SbConnectionGqlService {
  private readonly api = inject(ApiService);

  async generateSendbirdSessionToken(): Promise<string> {
    const variables = { generateSendbirdSessionTokenInput: {} };
    const { generateSendbirdSessionToken } = await this.api.gqlMutation(
      generateSendbirdSessionTokenDocument,
      variables,
    );
    const token = generateSendbirdSessionToken?.userSessionToken?.sessionToken;
    // A gap anywhere in the answer and an empty token both end here, so callers get a usable
    // string or a rejection.
    if (!token) throw new Error('The chat gave no session token');
    return token;
  }
}
