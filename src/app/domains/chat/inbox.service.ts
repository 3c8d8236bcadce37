/*
 * Asks and records which banners and explanations accompany the inbox. The two methods for the
 * notification banner return promises that reject on failure, while the two for group chats return
 * observables that replace a failure with a negative answer, so their subscribers need no error
 * handling.
 */
import { inject, Service } from '@angular/core';
import { catchError, defaultIfEmpty, map, type Observable, of } from 'rxjs';
import { ApiService } from '@core/api';
import type { CreateMobileNotificationAllowBannerDismissalInput } from '@core/api/schema.generated';
import {
  createMobileNotificationAllowBannerDismissalDocument,
  flagReadGroupChatInfoDocument,
  groupChatAdoptionDocument,
  notificationAllowBannerDocument,
} from './inbox.generated';

export interface GroupChatAdoption {
  isEligible: boolean;
  /** The person has not read yet what group chats are. */
  canShowGroupChatInfo: boolean;
}

/** What surrounds the list of chats. */
@Service()
export class InboxService {
  private readonly api = inject(ApiService);

  async getEnableNotificationBanner(deviceUdID: string): Promise<boolean> {
    return (await this.api.gqlQuery(notificationAllowBannerDocument, { deviceUdID })).notificationAllowBanner
      .allowBanner;
  }

  async dismissAllowNotificationBanner(input: CreateMobileNotificationAllowBannerDismissalInput) {
    const answer = await this.api.gqlMutation(createMobileNotificationAllowBannerDismissalDocument, { input });
    // Gives `undefined` when the answer lacks the dismissal at either level, so a resolved promise
    // alone doesn't prove that one was recorded.
    return answer.createMobileNotificationAllowBannerDismissal?.mobileNotificationAllowBannerDismissal?.id;
  }

  /** Asks anew each time, and never fails. */
  get groupChatAdoption(): Observable<GroupChatAdoption> {
    const none = { isEligible: false, canShowGroupChatInfo: false };
    // Subscribers get a value in every ending: `catchError` puts `none` in place of an error, and
    // `defaultIfEmpty` does so for a stream that completes without an answer.
    return this.api.gqlQuery$(groupChatAdoptionDocument, {}).pipe(
      map(({ eligibleForGroupChat, groupChatReadInfo }) => ({
        isEligible: eligibleForGroupChat.eligible,
        canShowGroupChatInfo: !groupChatReadInfo.readGroupChatInfo,
      })),
      catchError(() => of(none)),
      defaultIfEmpty(none),
    );
  }

  /** Records that the person has read about group chats, once somebody subscribes. */
  groupChatReadInfoRead(): Observable<boolean> {
    // `false` stands both for a failed request and for an answer without a set flag, so the two
    // can't be told apart here.
    return this.api.gqlMutation$(flagReadGroupChatInfoDocument, {}).pipe(
      map(({ flagReadGroupChatInfo }) => !!flagReadGroupChatInfo?.flag?.value),
      catchError(() => of(false)),
    );
  }
}
