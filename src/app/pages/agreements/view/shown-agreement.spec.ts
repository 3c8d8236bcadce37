import type { AgreementRate, EditableAgreement } from '@domains/agreements/agreement-record';
import { agreedTo, amendInfoForAgreement, ratesBeside, scheduleOf } from './shown-agreement';

const agreement = (more: object) =>
  ({
    status: 'accepted',
    agreedOnSchedule: true,
    jobFrequency: 'ongoing',
    jobOccurrence: 'weekly',
    expectedStartDate: '2027-01-12T00:00:00+11:00',
    expectedEndDate: null,
    scheduleSummary: '1 session a week',
    sessionSummaries: ['Tuesday 9:00 am - 11:00 am'],
    ...more,
  }) as unknown as EditableAgreement;

test.each([
  ['initiated', true, 'new', 2],
  ['initiated', false, 'new', 1],
  ['agreement_amended', true, 'new', 2],
  ['offer_amended', false, 'old', 1],
  ['agreement_amended', false, 'old', 1],
])(
  'of changes to one that is "%s", a client (%s) sees the %s service and $%d a kilometre',
  (status, isClient, service, rate) => {
    const agreementAmendment = { agreedService: 'new', travelExpenseFlag: true, perKmRateInDollars: 2 };
    const record = agreement({ status, agreedService: 'old', perKmRateInDollars: 1, agreementAmendment });
    const shown = amendInfoForAgreement(record, isClient);
    expect([shown.agreedService, shown.perKmRateInDollars]).toEqual([service, rate]);
  },
);

test('a yes is to what the changes say, whatever records they are made of', () => {
  const priced = (id: string, rateCents: number) =>
    agreement({
      isAccepted: true,
      agreementRates: [{ id: '1', rateCents: 5410 }],
      agreementAmendment: { agreementRates: [{ id, rateCents }] },
    });
  const terms = [priced('2', 5700), priced('3', 5700), priced('3', 9000)].map(record =>
    agreedTo({ agreement: record, terms: null }),
  );
  expect(terms[0]).toEqual(terms[1]);
  expect(terms[0]).not.toEqual(terms[2]);
  expect(agreedTo({ agreement: agreement({ isAccepted: true }), terms: null })).toBeUndefined();
});

test.each([
  [{}, 'Expected to start on 12 January, 2027, every', [['Tuesday', '9:00\u00a0am - 11:00\u00a0am']], ''],
  [
    { jobFrequency: 'once_off', jobOccurrence: null, expectedStartDate: '2027-01-12T23:30:00+11:00' },
    'Expected to start on 12 January, 2027, 11:30 PM',
    [],
    '',
  ],
  [
    {
      jobOccurrence: 'other',
      sessionSummaries: ['In the 2 weeks\nafter Easter'],
      expectedEndDate: '2027-05-01T00:00:00+10:00',
    },
    'Expected to start on 12 January, 2027',
    [['In the 2 weeks\nafter Easter']],
    'Ending on 1 May, 2027',
  ],
  [{ expectedStartDate: null, sessionSummaries: [] }, '', [], ''],
])('the schedule %j is written on the clock of its place', (more, start, sessions, end) => {
  expect(scheduleOf(agreement(more))).toMatchObject({ start, sessions, end });
});

test('nothing is said about times that are not agreed', () => {
  expect(scheduleOf(agreement({ agreedOnSchedule: false }))).toBeNull();
});

test('each proposed rate stands beside what it was, and one that goes stays in sight', () => {
  const rate = (id: string, rateName: string, grossDollars: string, times: object = {}) =>
    ({ id, rateName, flatRate: false, grossDollars, rateSchedule: times }) as AgreementRate;
  const [day, evening, night] = [
    rate('1', 'Weekday', '$50', { daytime: true }),
    rate('2', 'Weekday', '$60', { evening: true }),
    rate('3', 'Night', '$70'),
  ] as const;
  // Changes may bring records of their own.
  const [dearerEvening, sameDay, sunday, renamed] = [
    rate('8', 'Weekday', '$65', { evening: true }),
    rate('9', 'Weekday', '$50', { daytime: true }),
    rate('7', 'Sunday', '$80'),
    rate('1', 'Weekday morning', '$50', { daytime: true }),
  ] as const;
  expect(ratesBeside([dearerEvening, sameDay, sunday], [day, evening, night])).toEqual([
    { rate: dearerEvening, now: evening },
    { rate: sameDay, now: day },
    { rate: sunday, now: null },
    { rate: night, now: night, isRemoved: true },
  ]);
  expect(ratesBeside([evening, renamed], [day, evening])).toEqual([
    { rate: evening, now: evening },
    { rate: renamed, now: day },
  ]);
});
