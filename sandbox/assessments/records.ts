/*
 * Holds the evaluations that clients are asked for, built once from the agreements when the world
 * first makes an Assessments. Each covers a period that ended before today in Sydney. Answers are
 * written onto the same objects, which is what takes them out of openFor.
 */
import type { User } from '../accounts/users.ts';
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
    // On Wednesday the 15th, the weekly period starts on Monday the 6th, the monthly one on the
    // 1st of the month before, and once_off is the 14th alone.
    const starts = {
      weekly: today.startOf('week').minus({ weeks: 1 }),
      monthly: today.startOf('month').minus({ months: 1 }),
      once_off: today.minus({ days: 1 }),
    };
    // Gives a list of one or none, so that spreading it leaves out an assessment whose agreement
    // does not exist.
    const about = (id: string, kind: Kind, agreementId: string): Assessment[] => {
      const agreement = world.get(Agreements).all.find(({ id }) => id === agreementId);
      const start = starts[kind];
      const end = { weekly: start.endOf('week'), monthly: start.endOf('month'), once_off: start }[kind];
      const [periodStartDate, periodEndDate] = [start.toISODate()!, end.toISODate()!];
      return agreement
        ? [{ id, kind, agreement, periodStartDate, periodEndDate, isFirstWeekly: kind === 'weekly' }]
        : [];
    };
    this.all = [
      ...about('61', 'weekly', '3007'),
      ...about('62', 'monthly', '3001'),
      ...about('63', 'once_off', '3006'),
    ];
  }

  /** Those that a client is still asked for. */
  openFor(client: User): Assessment[] {
    // Only an explicit false opts out; an unset choice still gets the open assessments.
    if (client.optInCarerReliabilityAssessment === false) return [];
    return this.all.filter(({ agreement, answers }) => agreement.client === client && !answers);
  }
}
