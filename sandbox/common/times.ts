import { DateTime } from 'luxon';

/** A moment on the back end's own clock, which goes by Sydney. */
export const inSydney = (time: Date | string) =>
  (typeof time === 'string' ? DateTime.fromISO(time) : DateTime.fromJSDate(time)).setZone('Australia/Sydney');

/** As the back end writes a moment: "2027-04-15T18:33:21+10:00". */
export const written = (time: Date | string) => inSydney(time).startOf('second').toISO({ suppressMilliseconds: true })!;
