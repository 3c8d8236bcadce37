import { type User, Users } from '../accounts/users.ts';
import type { Timing } from '../scheduling/occurrences.ts';
import type { World } from '../world.ts';

export type AgreementStatus =
  | 'requested'
  | 'initiated'
  | 'offer_amended'
  | 'offer_declined'
  | 'accepted'
  | 'agreement_amended'
  | 'amendments_accepted'
  | 'amendments_declined'
  | 'terminated';

/** In these the two work together. */
export const activeStatuses: AgreementStatus[] = [
  'accepted',
  'agreement_amended',
  'amendments_accepted',
  'amendments_declined',
];

export const neverAcceptedStatuses: AgreementStatus[] = ['requested', 'initiated', 'offer_amended', 'offer_declined'];

export interface AgreementRate {
  id: string;
  rateName: string;
  rateCents: number;
  /** For the whole session, not for each hour. */
  flatRate: boolean;
}

export interface Agreement {
  id: string;
  worker: User;
  client: User;
  jobId?: string;
  status: AgreementStatus;
  /** The times that they agreed on. */
  sessions?: Timing[];
  /** Agreements from before the fee rose keep the old one. */
  grandfatheredAt?: string;
  /** None until the worker has made an offer. */
  agreementRates: AgreementRate[];
  travelExpenseFlag: boolean;
  perKmRateInDollars?: number;
}

export class Agreements {
  readonly all: Agreement[];

  constructor(world: World) {
    const users = world.get(Users);
    const between = (id: string, worker: string, client: string, status: AgreementStatus, more = {}): Agreement => ({
      id,
      worker: users.named(`${worker}@example.com`),
      client: users.named(`${client}@example.com`),
      status,
      agreementRates: status === 'requested' ? [] : usualRates(id),
      travelExpenseFlag: true,
      perKmRateInDollars: 1,
      ...more,
    });
    this.all = [
      between('3001', 'worker', 'client', 'accepted'),
      between('3002', 'worker', 'joan.avery', 'accepted', { grandfatheredAt: '2021-05-04T09:00:00+10:00' }),
      between('3003', 'worker', 'peter.lam', 'initiated'),
      between('3004', 'worker', 'rosa.silva', 'requested'),
      between('3005', 'priya.nair', 'client', 'terminated'),
      between('3006', 'tom.becker', 'colin.frost', 'agreement_amended'),
      between('3007', 'tom.becker', 'client', 'accepted'),
    ];
  }

  of({ id }: User): Agreement[] {
    return this.all.filter(({ worker, client }) => worker.id === id || client.id === id);
  }

  isActive(user: User): boolean {
    return this.of(user).some(({ status }) => activeStatuses.includes(status));
  }
}

const usualRates = (agreementId: string): AgreementRate[] => [
  { id: `${agreementId}1`, rateName: 'Weekday', rateCents: 5410, flatRate: false },
  { id: `${agreementId}2`, rateName: 'Saturday', rateCents: 6850, flatRate: false },
  { id: `${agreementId}3`, rateName: 'Overnight stay', rateCents: 28_500, flatRate: true },
];
