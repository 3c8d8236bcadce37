/*
 * Keeps small facts about the inbox: which devices want no notification banner, and who has read
 * the introduction to group chats. Queries read these sets and mutations change them. Whether
 * somebody may start a group chat is not stored but worked out from their agreements on each call.
 */
import type { User } from '../accounts/users.ts';
import { activeStatuses, Agreements } from '../agreements/records.ts';
import { type Domain, signedIn } from '../domain.ts';

/** What people have read or closed around their inbox. */
export class InboxNotices {
  /**
   * Holds user objects, so a lookup works only with the same object, not with a copy.
   */
  readonly readGroupChatInfo = new Set<User>();
  /** Devices whose person wants no notifications. */
  readonly quietDevices = new Set<string>();
}

export const domain: Domain = {
  resolvers: {
    Query: {
      // Goes by device and not by person, so it works without signing in.
      notificationAllowBanner: (_, { deviceUuid }, { world }) => ({
        allowBanner: !world.get(InboxNotices).quietDevices.has(deviceUuid),
      }),
      // With one worker there is nobody to bring together.
      eligibleForGroupChat: (_, __, caller) => {
        const me = signedIn(caller);
        const active = caller.world
          .get(Agreements)
          .of(me)
          .filter(({ status }) => activeStatuses.includes(status));
        // Only clients qualify, and one active agreement is not enough: two is the least.
        return { eligible: !!me.client && active.length > 1 };
      },
      groupChatReadInfo: (_, __, caller) => ({
        readGroupChatInfo: caller.world.get(InboxNotices).readGroupChatInfo.has(signedIn(caller)),
      }),
    },
    Mutation: {
      createMobileNotificationAllowBannerDismissal: (_, { input }, { world }) => {
        // Dismissing again on the same device changes nothing, as a Set holds each value once.
        world.get(InboxNotices).quietDevices.add(input.deviceUuid);
        return { mobileNotificationAllowBannerDismissal: { id: input.deviceUuid } };
      },
      flagReadGroupChatInfo: (_, { input }, caller) => {
        const { value } = input.attributes;
        const { readGroupChatInfo } = caller.world.get(InboxNotices);
        // The flag works both ways: a false value makes the information unread again.
        if (value) readGroupChatInfo.add(signedIn(caller));
        else readGroupChatInfo.delete(signedIn(caller));
        return { flag: { value } };
      },
    },
  },
};
