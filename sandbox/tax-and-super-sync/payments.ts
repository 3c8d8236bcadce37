import { shortName } from '../accounts/user-fields.ts';
import { type User, Users } from '../accounts/users.ts';
import { amountsOf, hoursOf } from '../timesheets/amounts.ts';
import { type Timesheet, Timesheets } from '../timesheets/records.ts';
import type { World } from '../world.ts';

/** What a worker was paid for approved support hours. */
export interface Payment {
  id: string;
  worker: User;
  paidAt: Date;
  hours: number;
  cents: number;
  clientName: string;
}

const dayMs = 24 * 60 * 60 * 1000;
/** What a worker gets for an hour of the years before. */
const formerRateCents = 5040;

export class Payments {
  /** The latest last. */
  readonly all: Payment[] = [];

  constructor(world: World) {
    const now = world.now();
    for (const email of ['worker@example.com', 'hannah.doyle@example.com']) {
      this.all.push(...formerPayments(world.get(Users).named(email), now, 170));
    }
    const approved = world.get(Timesheets).all.filter(({ approvedAt }) => approvedAt);
    this.all.push(
      ...approved.map(timesheet => paymentFor(timesheet, timesheet.carerPaidAt ?? timesheet.approvedAt!, world)),
    );
    this.all.sort((one, other) => +one.paidAt - +other.paidAt);
  }

  of({ id }: User): Payment[] {
    return this.all.filter(({ worker }) => worker.id === id);
  }
}

/** The total that the worker reads: only with the flag do fees count for travel too. */
export function paymentFor(timesheet: Timesheet, paidAt: Date, { flags }: World): Payment {
  const { worker, client } = timesheet.agreement;
  const { total, totalWithTravelCost } = amountsOf(timesheet, worker);
  const amount = flags.get('payments_include_zelvo_fee_in_transport_cost') ? totalWithTravelCost : total;
  return {
    id: timesheet.id!,
    worker,
    paidAt,
    hours: hoursOf(timesheet),
    cents: Math.round(Number(amount.replace(/[$,]/g, '')) * 100),
    clientName: shortName(client),
  };
}

/** Two a week, up to a month ago. */
export function formerPayments(worker: User, now: Date, count: number): Payment[] {
  const clients = ['Ruth W.', 'Glen A.', 'Ruth W.', 'Amira H.', 'Glen A.'];
  return Array.from({ length: count }, (_, index) => {
    const hours = [3, 4, 2, 5, 2.5, 3.25, 1.5][index % 7]!;
    return {
      id: String(7000 - index),
      worker,
      paidAt: new Date(+now - Math.round((30 + index * 3.5) * dayMs)),
      hours,
      cents: Math.round(hours * formerRateCents),
      clientName: clients[index % clients.length]!,
    };
  }).reverse();
}
