import type { User } from '../accounts/users.ts';

export interface ShortlistEntry {
  id: string;
  client: User;
  worker: User;
  mechanism: string | null;
}

/** The workers whom clients want to remember, newest first. */
export class Shortlists {
  all: ShortlistEntry[] = [];
  private count = 0;

  of(client: User): ShortlistEntry[] {
    return this.all.filter(entry => entry.client === client);
  }

  has(client: User, worker: User): boolean {
    return this.of(client).some(entry => entry.worker === worker);
  }

  add(client: User, worker: User, mechanism: string | null): void {
    if (!this.has(client, worker)) this.all.unshift({ id: String(7000 + this.count++), client, worker, mechanism });
  }

  remove(client: User, worker: User): void {
    this.all = this.all.filter(entry => entry.client !== client || entry.worker !== worker);
  }
}
