/*
 * Holds every client's job drafts and support activities in two lists in memory. A draft made from
 * an activity carries its id, by which ofActivity finds it again. A draft is removed by identity,
 * so callers pass the very object that they got from here.
 */
import type { User } from '../accounts/users.ts';
import type { World } from '../world.ts';

export interface UserDraft {
  id: string;
  client: User;
  kind: 'postedJobPublic' | 'postedJobPrivate' | 'postedJob';
  content: string;
  createdAt: Date;
  updatedAt: Date;
  supportActivityId?: string;
}

export interface SupportActivity {
  id: string;
  client: User;
  splitAccepted?: boolean;
  majorActivities: string[];
  minorActivities: string[];
}

export class JobDrafts {
  readonly all: UserDraft[] = [];
  readonly activities: SupportActivity[] = [];
  private readonly world: World;
  /**
   * The first draft gets 3001. The count only goes up, so removing a draft does not free its id
   * for another.
   */
  private lastId = 3000;

  constructor(world: World) {
    this.world = world;
  }

  of(client: User, kind: UserDraft['kind']): UserDraft[] {
    // The filter makes a new array, so sorting leaves the stored order alone and callers may
    // remove drafts while they loop over the result. Drafts changed at the same moment are ordered
    // by id, the higher first.
    return this.all
      .filter(draft => draft.client === client && draft.kind === kind)
      .sort((one, other) => other.updatedAt.getTime() - one.updatedAt.getTime() || Number(other.id) - Number(one.id));
  }

  add(draft: Omit<UserDraft, 'id' | 'createdAt' | 'updatedAt'>): UserDraft {
    const now = this.world.now();
    const added = { ...draft, id: String(++this.lastId), createdAt: now, updatedAt: now };
    this.all.push(added);
    return added;
  }

  remove(draft: UserDraft): void {
    this.all.splice(this.all.indexOf(draft), 1);
  }

  ofActivity({ id }: SupportActivity): UserDraft[] {
    return this.all.filter(({ supportActivityId }) => supportActivityId === id);
  }

  addActivity(activity: Omit<SupportActivity, 'id'>): SupportActivity {
    // The length can serve as a counter because activities are not removed: 701, then 702.
    const added = { ...activity, id: String(701 + this.activities.length) };
    this.activities.push(added);
    return added;
  }
}
