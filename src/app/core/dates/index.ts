export { DateTime } from 'luxon';
export { setClock } from './clock';
export { type DateFormat, dateFormats, dateText, writeDate } from './formats';
export { fullMonth, switchLocale } from './locale';
export { fromTwelveHours, fromTwentyFourHours, toTwelveHours, toTwentyFourHours } from './picker-times';
export { asWritten, type DateValue, fromDayText, instantOf, inZone, now, onDevice, toUtcText } from './readings';
export {
  calendarText,
  daysBetween,
  daysFromToday,
  daysRemaining,
  daysToRespond,
  financialYearStart,
  fromNow,
  hoursFromNow,
  weekOf,
  yearsSince,
} from './spans';
export { backEndZone, isTimezoneValid, timezoneInZeroFormat, timezoneUTCOffset } from './zones';
