/*
 * Works out superannuation and tax figures from the payments a person received between two days.
 * Each query checks its question in paidIn and answers at once, while work pushes the slower part,
 * a table or the address of a CSV file, over a channel a moment later. The file waits in
 * Breakdowns under a random key for the download route.
 */
import { randomUUID } from 'node:crypto';
import type { User } from '../accounts/users.ts';
import { inSydney } from '../common/times.ts';
import { type Caller, DisplayError, type Domain, NotFound, signedIn } from '../domain.ts';
import { type Payment, Payments } from '../tax-and-super-sync/payments.ts';
import { shareOf } from '../tax-and-super-sync/records.ts';

interface Question {
  startTime: string;
  endTime: string;
  rate?: number;
  type?: string;
}

/**
 * The pause lets the answer with the job id arrive before the result that refers to it.
 */
const workMs = 1000;
const guideRate = 10.5;
/**
 * Sums are made in whole cents and divided only for output, which keeps rounding errors from
 * adding up.
 */
const inDollars = (cents: number) => cents / 100;
const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0);

/** The written files, by the key in their address. */
class Breakdowns {
  readonly texts = new Map<string, string>();
}

export const domain: Domain = {
  resolvers: {
    Query: {
      superannuationFigures: (_, question: Question, caller) => {
        const rate = question.rate ?? guideRate;
        const payments = paidIn(question, caller);
        const cents = sum(payments.map(payment => payment.cents));
        return {
          rate,
          amountDue: inDollars(cents),
          totalAmountDue: inDollars(shareOf(cents, rate)),
          paymentsDataTable: work(caller, 'SuperPaymentsDataTableChannel', () => ({ data: monthsOf(payments, rate) })),
        };
      },
      superannuationPayments: (_, question: Question, caller) => {
        const payments = paidIn(question, caller);
        const { headers } = caller as Caller & { headers: Record<string, string> };
        // The type picks the channel here and the last heading in the file; the amounts are
        // calculated alike for both.
        return work(caller, question.type === 'tax' ? 'TaxBreakdownChannel' : 'SuperBreakdownChannel', () => {
          const key = randomUUID();
          // Runs inside the delayed job, so the text is stored before its address is sent.
          caller.world.get(Breakdowns).texts.set(key, asFile(payments, question));
          return { url_for_download: `http://${headers['host']}/app/breakdowns/${key}` };
        });
      },
    },
  },
  routes: {
    'GET /breakdowns/:key': ({ world, params }) => {
      const text = world.get(Breakdowns).texts.get(params['key']!);
      if (!text) throw new NotFound('file');
      return new Blob([text], { type: 'text/csv' });
    },
  },
};

function paidIn({ startTime, endTime, rate }: Question, caller: Caller): Payment[] {
  // The negated range also catches NaN. A missing rate passes, and the guide rate is used for it
  // later.
  if (rate !== undefined && !(rate >= 1 && rate <= 50)) throw new DisplayError('The rate must be between 1 and 50');
  // Keeps the day of a longer time, so "2030-07-01T09:00" becomes "2030-07-01". Days in this form
  // can be compared as text.
  const [from, to] = [startTime, endTime].map(day => day.slice(0, 10)) as [string, string];
  if (from > to) throw new DisplayError('The first day must not be after the last');
  return caller.world
    .get(Payments)
    .of(signedIn(caller))
    .filter(({ paidAt }) => {
      // The payment counts on its Sydney day, with the first and last day included: 15:00 UTC on
      // 30 June is already 1 July there.
      const day = inSydney(paidAt).toISODate()!;
      return from <= day && day <= to;
    });
}

/** The result goes over the person's own channel, some time after the answer that names the job. */
function work(caller: Caller, channel: string, run: () => object) {
  const job_id = randomUUID();
  const { id: userId, uid: user_uid }: User = signedIn(caller);
  // The person is read before the timer, so a caller who is not signed in fails at once. With
  // unref, a waiting job does not keep the process running.
  setTimeout(() => {
    caller.world.push({ channel, userId, parameters: { user_uid }, data: { job_id, ...run() } });
  }, workMs).unref();
  return { jobId: job_id, jobCreatedSuccessfully: true };
}

/** By year, the latest month first. */
function monthsOf(payments: Payment[], rate: number) {
  // A Map keeps the order of insertion, so going through the payments backwards puts the latest
  // month first, provided they come oldest first.
  const months = new Map<string, Payment[]>();
  for (const payment of payments.toReversed()) {
    const name = inSydney(payment.paidAt).toFormat('yyyy LLLL');
    months.set(name, [...(months.get(name) ?? []), payment]);
  }
  // Keys that look like whole numbers are listed in rising order by JavaScript, so years run
  // upwards while the months within each run downwards.
  const years: Record<string, object[]> = {};
  for (const [name, paid] of months) {
    const [year, month] = name.split(' ') as [string, string];
    const cents = sum(paid.map(payment => payment.cents));
    (years[year] ??= []).push({
      month,
      support_hours: sum(paid.map(({ hours }) => hours)),
      earnings: inDollars(cents),
      indicative_amount: inDollars(shareOf(cents, rate)),
    });
  }
  return years;
}

function asFile(payments: Payment[], { rate = guideRate, type }: Question): string {
  // Amounts get two decimals, so 1050 cents is written as 10.50.
  const rows = payments.map(({ paidAt, clientName, hours, cents }) => [
    inSydney(paidAt).toISODate(),
    clientName,
    hours,
    inDollars(cents).toFixed(2),
    inDollars(shareOf(cents, rate)).toFixed(2),
  ]);
  return [['Paid on', 'Client', 'Support hours', 'Earnings', `Indicative ${type}`], ...rows]
    .map(cells => cells.join(','))
    .join('\n');
}
