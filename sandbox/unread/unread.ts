/*
 * Keeps counts for each user in memory and pushes a full set to their channel, on subscribing and
 * after each change. The timesheet count is asked from Timesheets at every push.
 */
import type { User } from '../accounts/users.ts';
import { type Domain, signedIn } from '../domain.ts';
import { Timesheets } from '../timesheets/records.ts';
import type { World } from '../world.ts';

const nothing = { jobs: 0, agreements: 0, timesheets: 0, reviews: 0 };
export type UnreadCounts = typeof nothing;

/** What is new for each person. Whoever subscribes hears the counts at once, and again whenever one changes. */
export class Unread {
  private readonly counts = new Map<string, Partial<UnreadCounts>>();
  private readonly world: World;

  constructor(world: World) {
    this.world = world;
  }

  set({ id }: User, changes: Partial<UnreadCounts>): void {
    // Replaces the counts given and keeps the others; nothing is added up.
    this.counts.set(id, { ...this.counts.get(id), ...changes });
    this.tell(id);
  }

  tell(userId: string): void {
    const timesheets = this.world.get(Timesheets).newFor(userId);
    // Later spreads win: zeros first, then the fresh timesheet count, then whatever set has
    // stored.
    const data: UnreadCounts = { ...nothing, timesheets, ...this.counts.get(userId) };
    this.world.push({ channel: 'UnreadChannel', userId, data });
  }
}

export const domain: Domain = {
  channels: {
    UnreadChannel: { subscribed: caller => caller.world.get(Unread).tell(signedIn(caller).id) },
  },
};
