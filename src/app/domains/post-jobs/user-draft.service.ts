import { inject, Service } from '@angular/core';
import { ApiService } from '@core/api';
import type { UserDraftCreateDeleteUpdateInput, UserDraftKind } from '@core/api/schema.generated';
import {
  userDraftDocument,
  type UserDraftMutation,
  userDraftOfKindDocument,
  userDraftsDocument,
  type UserDraftsQuery,
} from './user-drafts.generated';

export type UserDraft = NonNullable<NonNullable<UserDraftMutation['userDraft']>['userDraft']>;
export type ListedUserDraft = UserDraftsQuery['userDrafts'][number];

/** What people began to write, kept at the back end so that they can go on on any device. */
@Service()
export class UserDraftService {
  private readonly api = inject(ApiService);

  /** Null when there was nothing to delete. */
  async createUpdateDeleteUserDraft(input: UserDraftCreateDeleteUpdateInput): Promise<UserDraft | null> {
    const variables = { userDraftCreateDeleteUpdateInput: input };
    return (await this.api.gqlMutation(userDraftDocument, variables)).userDraft?.userDraft ?? null;
  }

  async retrieveDraft(kind: UserDraftKind, id?: string): Promise<UserDraft | null> {
    return (await this.api.gqlQuery(userDraftOfKindDocument, { kind, id })).userDraft;
  }

  async retrieveDrafts(kind: UserDraftKind): Promise<ListedUserDraft[]> {
    return (await this.api.gqlQuery(userDraftsDocument, { kind })).userDrafts;
  }
}
