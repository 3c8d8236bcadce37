import { TIME_OF_DAY_DESCRIPTIONS } from './agreement-record';

interface PriceAnswer {
  exceedCapRate?: boolean | null;
  priceLimitAlertType?: string | null;
  priceLimitAlertToDType?: string | null;
}

/** When a price limit applies. It is a sentence where it ends one. */
export function getPriceLimitAlertType(day?: string | null, timeOfDay?: string | null, isSentence = true): string {
  const time = TIME_OF_DAY_DESCRIPTIONS[timeOfDay?.toLowerCase() as keyof typeof TIME_OF_DAY_DESCRIPTIONS];
  const text = [day, time].filter(Boolean).join(', ');
  return text ? text + (isSentence ? '.' : '') : 'Weekday between 6am - 8pm';
}

/** The price limit as the warning about it wants it. */
export const limitOf = <Answer extends PriceAnswer>(answer: Answer | undefined, isSentence = true) => ({
  ...answer,
  exceedCapRate: !!answer?.exceedCapRate,
  dayOfWeekSelected: answer?.priceLimitAlertType,
  timeOfDaySelected: answer?.priceLimitAlertToDType,
  priceLimitAlertType: getPriceLimitAlertType(answer?.priceLimitAlertType, answer?.priceLimitAlertToDType, isSentence),
});
