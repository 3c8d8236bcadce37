import { GraphQlErrorCode, graphQlErrorsOf, hasGraphQlErrorCode } from '@core/api';
import { notice } from '@core/overlays/plain-alerts';

/** How the amounts on the screen stand to what stands in the fields. */
export type AmountsState = 'current' | 'unknown' | 'asked' | 'failed';

const computedFields = [
  'deliveredHoursAndMinutes',
  'rate',
  'rateKindLabel',
  'deliveredCost',
  'total',
  'totalFee',
  'netHourlyRate',
  'hourlyFee',
  'totalTravelledInDollars',
  'perKmRateInDollars',
  'kmTravelled',
] as const;
const travelFeeFields = ['totalWithTravelCost', 'totalTravelFee', 'totalTravelExpense'] as const;

/** What the back end computes from the fields. Nothing else of its answer is taken over. */
export const computedFieldsFor = (hasTravelFee?: boolean) => [
  ...computedFields,
  ...(hasTravelFee ? travelFeeFields : []),
];

export function unusualLength(warnings: string[]) {
  const lines = warnings.map(warning => `${warning}.\n`).join('');
  const message =
    "We've noticed that the support hours you're trying to submit is different to the length of support sessions we usually see on the platform. " +
    `\n${lines}\nIf this is correct, please disregard this message.`;
  return notice('Are you sure?', message);
}

/** What the back end has against the fields, and what of it is about the kilometres. */
export function refusalIn(failure: unknown): { words?: string; aboutKilometres?: string } {
  if (!hasGraphQlErrorCode(failure, GraphQlErrorCode.VALIDATION_ERROR)) return {};
  const { message, extensions } = graphQlErrorsOf(failure)[0] ?? {};
  const refusals = extensions?.validation ?? message ?? '';
  if (typeof refusals === 'string') return { words: refusals || message };
  const aboutKilometres = [refusals['kmTravelled'] ?? []].flat().join(' ');
  return { words: Object.values(refusals).flat().join('\n') || message, aboutKilometres };
}
