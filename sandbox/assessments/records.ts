import { type User, Users } from '../accounts/users.ts';
import { type Agreement, Agreements } from '../agreements/records.ts';
import { inSydney } from '../common/times.ts';
import type { World } from '../world.ts';

type Kind = 'weekly' | 'monthly' | 'once_off';

export interface Assessment {
  id: string;
  kind: Kind;
  agreement: Agreement;
  periodStartDate: string;
  periodEndDate: string;
  isFirstWeekly: boolean;
  /** Not there while the client has not answered. */
  answers?: Record<string, unknown>;
}

export class Assessments {
  readonly all: Assessment[];

  constructor(world: World) {
    const today = inSydney(world.now()).startOf('day');
    const starts = {
      weekly: today.startOf('week').minus({ weeks: 1 }),
      monthly: today.startOf('month').minus({ months: 1 }),
      once_off: today.minus({ days: 1 }),
    };
    const about = (id: string, kind: Kind, worker: string, client: string): Assessment => {
      const [start, ofWorker] = [starts[kind], world.get(Users).named(worker)];
      const end = { weekly: start.endOf('week'), monthly: start.endOf('month'), once_off: start }[kind];
      return {
        id,
        kind,
        agreement: world
          .get(Agreements)
          .of(world.get(Users).named(client))
          .find(agreement => agreement.worker === ofWorker)!,
        periodStartDate: start.toISODate()!,
        periodEndDate: end.toISODate()!,
        isFirstWeekly: kind === 'weekly',
      };
    };
    this.all = [
      about('61', 'weekly', 'tom.becker@example.com', 'client@example.com'),
      about('62', 'monthly', 'worker@example.com', 'client@example.com'),
      about('63', 'once_off', 'tom.becker@example.com', 'colin.frost@example.com'),
    ];
  }

  /** Those that a client is still asked for. */
  openFor(client: User): Assessment[] {
    if (client.optInCarerReliabilityAssessment === false) return [];
    return this.all.filter(({ agreement, answers }) => agreement.client === client && !answers);
  }
}
