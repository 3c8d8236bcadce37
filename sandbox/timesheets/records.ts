import type { User } from '../accounts/users.ts';
import { type Agreement, Agreements } from '../agreements/records.ts';
import type { World } from '../world.ts';

export interface Timesheet {
  id: string;
  agreement: Agreement;
  status: 'pending' | 'approved';
  delivered: Date;
  minutes: number;
  /** The planned session that they were logged for. */
  sessionId?: string;
}

/** The hours that workers logged. */
export class Timesheets {
  readonly all: Timesheet[];
  /** Ids of workers. */
  readonly withoutBankAccount = new Set<string>();

  constructor(world: World) {
    const [mara, joan] = world.get(Agreements).all as [Agreement, Agreement];
    const daysAgo = (days: number) => new Date(world.now().getTime() - days * 24 * 60 * 60 * 1000);
    this.all = [
      { id: '8001', agreement: mara, status: 'approved', delivered: daysAgo(15), minutes: 120 },
      { id: '8002', agreement: mara, status: 'approved', delivered: daysAgo(8), minutes: 150 },
      { id: '8003', agreement: mara, status: 'pending', delivered: daysAgo(1), minutes: 120 },
      { id: '8004', agreement: joan, status: 'pending', delivered: daysAgo(3), minutes: 60 },
    ];
  }

  of({ id }: User): Timesheet[] {
    return this.all.filter(({ agreement: { worker, client } }) => worker.id === id || client.id === id);
  }

  /** Without one, no hours can be logged: there is nowhere to pay for them. */
  hasBankAccount({ id }: User): boolean {
    return !this.withoutBankAccount.has(id);
  }

  count(user: User, wanted: Timesheet['status']): number {
    return this.of(user).filter(({ status }) => status === wanted).length;
  }
}
