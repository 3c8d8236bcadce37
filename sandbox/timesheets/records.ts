import type { User } from '../accounts/users.ts';
import { type Agreement, Agreements } from '../agreements/records.ts';
import type { World } from '../world.ts';

export interface Timesheet {
  id: string;
  agreement: Agreement;
  status: 'pending' | 'approved';
}

/** The hours that workers logged. */
export class Timesheets {
  readonly all: Timesheet[];

  constructor(world: World) {
    const [mara, joan] = world.get(Agreements).all as [Agreement, Agreement];
    this.all = [
      { id: '8001', agreement: mara, status: 'approved' },
      { id: '8002', agreement: mara, status: 'approved' },
      { id: '8003', agreement: mara, status: 'pending' },
      { id: '8004', agreement: joan, status: 'pending' },
    ];
  }

  count({ id }: User, wanted: Timesheet['status']): number {
    return this.all.filter(
      ({ agreement: { worker, client }, status }) => status === wanted && (worker.id === id || client.id === id),
    ).length;
  }
}
