import { type DateTime, IANAZone } from 'luxon';
import { inZone, now } from './readings';

/** The back end writes its times by this clock, wherever people are. */
export const backEndZone = 'Australia/Sydney';

export const isTimezoneValid = (zone?: string | null): zone is string => !!zone && IANAZone.isValidZone(zone);

/** How far a zone's clock is ahead of UTC, in minutes; of the phone's when nobody knows the zone. */
export const timezoneUTCOffset = (zone: string, time: DateTime = now()) => inZone(time.toJSDate(), zone).offset;

/** The same as people read it: "+10", "+9:30". Null when nobody knows the zone. */
export const timezoneInZeroFormat = (zone: string) =>
  isTimezoneValid(zone) ? inZone(now().toJSDate(), zone).toFormat('Z') : null;
