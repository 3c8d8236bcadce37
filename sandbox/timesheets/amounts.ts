import type { User } from '../accounts/users.ts';
import type { Agreement } from '../agreements/records.ts';
import { clientFee, oldClientFee, whole, withoutWorkerFee, workerFee } from '../rates/fees.ts';
import type { Timesheet } from './records.ts';

/** In hundredths of a percent: what the finance partner keeps when it pays a worker early. */
export const financeFee = 150;

const minutesOf = ({ start, end }: Timesheet) => (start && end ? Math.round((+end - +start) / 60_000) : 0);

/** What a kilometre costs by now. */
export const kmCentsOf = ({ travelExpenseFlag, perKmRateInDollars }: Agreement) =>
  travelExpenseFlag ? Math.round((perKmRateInDollars ?? 0) * 100) : 0;

/** To two decimals, as those who pay reckon. */
export const hoursOf = (timesheet: Timesheet) => Math.round((minutesOf(timesheet) * 100) / 60) / 100;

/** Of something with two decimals. They count as whole numbers first: 28.75 × 0.58 is a little less than it should be. */
const costOf = (units: number, cents: number) => Math.round((Math.round(units * 100) * cents) / 100);

export function durationOf(timesheet: Timesheet): string {
  const minutes = minutesOf(timesheet);
  return `${Math.floor(minutes / 60)} hrs ${minutes % 60} mins`;
}

export const dollars = (cents: number) =>
  '$' + (cents / 100).toLocaleString('en-AU', { minimumFractionDigits: 2, maximumFractionDigits: 2 });

const percent = (hundredths: number) => `${hundredths / 100}%`;

/** The worker reads what is left after the fee, everybody else what is to pay with it. */
export function amountsOf(timesheet: Timesheet, reader: User) {
  const { agreement, rate, kmTravelled, kmCents, vezoro } = timesheet;
  const isWorker = reader.id === agreement.worker.id;
  const feeRate = isWorker ? workerFee : agreement.grandfatheredAt ? oldClientFee : clientFee;
  const sign = isWorker ? -1 : 1;
  const feeOn = (cents: number) =>
    isWorker ? cents - withoutWorkerFee(cents) : Math.round((cents * (whole + feeRate)) / whole) - cents;

  const rateCents = rate?.rateCents ?? 0;
  const units = rate?.flatRate ? 1 : hoursOf(timesheet);
  const isPaidEarly = isWorker && vezoro?.status === 'paid';
  const earlyFee = isPaidEarly ? Math.round((rateCents * financeFee) / whole) : 0;
  const netRate = rateCents + sign * feeOn(rateCents) - earlyFee;
  const cost = costOf(units, rateCents);
  const net = costOf(units, netRate);
  const travel = costOf(kmTravelled, kmCents);
  const travelWithFee = travel + sign * feeOn(travel);
  return {
    // Without a thousands separator: who reads the whole dollars reads up to the first character that is no digit.
    rate: `$${(rateCents / 100).toFixed(2)}`,
    rateKindLabel: rate?.flatRate ? 'Flat' : 'Hourly',
    hourlyFee: dollars(feeOn(rateCents)),
    netHourlyRate: dollars(netRate),
    deliveredCost: dollars(cost),
    totalFee: dollars(Math.abs(net - cost)),
    total: dollars(net + travel),
    feePercentage: percent(feeRate),
    vezoroFeePercentage: percent(financeFee),
    hourlyVezoroFee: dollars(earlyFee),
    vezoroDisplayable: isPaidEarly,
    perKmRateInDollars: dollars(kmCents),
    totalTravelledInDollars: dollars(travel),
    totalTravelFee: dollars(feeOn(travel)),
    totalTravelExpense: dollars(travelWithFee),
    totalWithTravelCost: dollars(net + travelWithFee),
  };
}

/** Why the length is not what most sessions have. */
export function warningsOf(timesheet: Timesheet): string[] {
  const minutes = minutesOf(timesheet);
  if (minutes > 12 * 60) return ['These support hours are longer than 12 hours'];
  return minutes > 0 && minutes < 30 ? ['These support hours are shorter than 30 minutes'] : [];
}
