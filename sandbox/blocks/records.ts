import type { User } from '../accounts/users.ts';

/** Who wants to hear nothing more from whom. */
export class Blocks {
  private readonly all = new Set<string>();

  has(by: User, whom: User): boolean {
    return this.all.has(`${by.id} ${whom.id}`);
  }

  set(by: User, whom: User, isBlocked: boolean): void {
    if (isBlocked) this.all.add(`${by.id} ${whom.id}`);
    else this.all.delete(`${by.id} ${whom.id}`);
  }
}
