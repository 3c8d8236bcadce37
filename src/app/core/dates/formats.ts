import { DateTime } from 'luxon';
import { type DateValue, face } from './readings';

/** Nobody sees these, and no locale changes them: the pickers take the first two, the back end the others. */
const plainFormats = {
  isoDate: 'yyyy-MM-dd', // 2027-01-05
  picker: "yyyy-MM-dd'T'HH:mm", // 2027-01-05T09:05
  daySent: 'dd/MM/yyyy', // 05/01/2027, which `fromDayText` reads
  timeSent: 'h:mm a', // 9:05 AM
  lastMinuteSent: 'dd-MM-yyyy HH:mm', // 05-01-2027 09:05
} as const;

/**
 * How each place writes 5 January 2027, 9:05 am. The differences are on purpose. `a` gives AM and PM, `aa` am and pm.
 */
export const dateFormats = {
  date: 'dd/MM/yyyy', // 05/01/2027
  digitalIdBadge: 'MM/dd/yyyy', // 01/05/2027
  jobStart: 'd MMMM yyyy', // 5 January 2027
  jobStartOnCard: 'd MMM yyyy', // 5 Jan 2027
  jobStartOnTile: 'dd MMM yyyy', // 05 Jan 2027
  jobStartOnTileLong: 'dd MMMM yyyy', // 05 January 2027
  jobPosted: 'EEEE, dd MMMM yyyy', // Tuesday, 05 January 2027
  supportHours: 'dd MMM yyyy', // 05 Jan 2027
  agreement: 'd MMMM, yyyy', // 5 January, 2027
  agreementOnce: 'd MMMM, yyyy, h:mm a', // 5 January, 2027, 9:05 AM
  meetAndGreet: 'EEEE, d MMMM, yyyy', // Tuesday, 5 January, 2027
  weekDay: 'EEEE, dd MMMM yyyy', // Tuesday, 05 January 2027
  weekDaySpoken: 'EEEE, dd MMMM', // Tuesday, 05 January
  session: 'EEEE d MMMM yyyy', // Tuesday 5 January 2027
  sessionTime: 'h:mm aa', // 9:05 am
  sessionRepeatsUntil: 'EEEE, d MMMM yyyy', // Tuesday, 5 January 2027
  sessionSpoken: 'd MMMM yyyy h:mm aa', // 5 January 2027 9:05 am
  walletHistory: 'yyyy-MM-dd', // 2027-01-05
  holiday: 'd MMMM yyyy', // 5 January 2027
  evaluation: 'd MMMM', // 5 January
  applicationDay: 'dd MMM', // 05 Jan
  lastMinute: 'EEE dd MMM', // Tue 05 Jan
  lastMinuteOvernight: 'h:mm a, EEE dd MMM', // 9:05 AM, Tue 05 Jan
  returnedBalance: 'dd/MMMM/yy h:mm a', // 05/January/27 9:05 AM
  inboxThisYear: 'MMM d', // Jan 5
  inbox: 'MMM d, yy', // Jan 5, 27
  messageThisMonth: 'MMM d, hh:mm aa', // Jan 5, 09:05 am
  message: 'MMM d, yyyy hh:mm aa', // Jan 5, 2027 09:05 am

  time: 'h:mm a', // 9:05 AM
  timeFieldLower: 'hh:mm aa', // 09:05 am
  weeklySlot: 'h:mmaa', // 9:05am
  time24: 'HH:mm', // 09:05

  ...plainFormats,
} as const;

export type DateFormat = keyof typeof dateFormats;

/** A date as text; empty when there is none. What is no reading yet is read on the phone's clock. */
export function dateText(date: DateTime | DateValue, format: DateFormat): string {
  return writeDate(date, dateFormats[format], format in plainFormats ? 'en-US' : undefined);
}

/** Like `dateText`, for fields whose screens give the pattern. */
export function writeDate(date: DateTime | DateValue, pattern: string, locale?: string): string {
  const time = date instanceof DateTime ? date : face(date);
  return time.isValid ? time.toFormat(pattern.replace('aa', `'${time.toFormat('a').toLowerCase()}'`), { locale }) : '';
}
