export const wholeDayName = '24-hour session';

/** The back end names one of the rates in a profile by its code. */
export const inWords = (rateName: string) => (rateName === '24HourShift' ? wholeDayName : rateName);
