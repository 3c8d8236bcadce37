import { DateTime, IANAZone, Settings, type Zone } from 'luxon';
import { clock } from './clock';

// `en-AU` writes June, July and Sept where the app's formats want Jun, Jul and Sep.
Settings.defaultLocale = 'en-US';

/** A date as it comes from the server, a picker or the platform. */
export type DateValue = string | Date | null | undefined;
type Text = string | null | undefined;

/** The time now, on the phone's clock. */
export const now = () => DateTime.fromMillis(clock.now(), { zone: known() });

/** An instant on the phone's clock. A text without offset is a time on that clock already. */
export const onDevice = (value: DateValue) => inZone(value);

/** An instant on the clock of a zone, such as that of a session. An unknown zone counts as the phone's. */
export function inZone(value: DateValue, name?: Text): DateTime {
  const zone = known(name);
  return value instanceof Date ? DateTime.fromJSDate(value, { zone }) : DateTime.fromISO(value ?? '', { zone });
}

/** The day and time that the text names, whatever its offset: nothing is converted. */
export const asWritten = (text: Text) => DateTime.fromISO(text ?? '', { zone: 'utc', setZone: true });

/**
 * What the phone shows for a value: like `onDevice`, but a time without offset stays as it is, also when the phone's
 * own clock leaves that hour out because it changes in this night.
 */
export function face(value: DateValue): DateTime {
  const hasOffset = value instanceof Date || /T.*(Z|[+-]\d\d(:?\d\d)?)$/i.test(value ?? '');
  return hasOffset ? onDevice(value) : asWritten(value);
}

/** A day written as "05/01/2027". */
export const fromDayText = (text: Text) => DateTime.fromFormat(text ?? '', 'dd/MM/yyyy', { zone: known() });

/**
 * The instant at which a clock shows the day of one text and the time of another, both as written. The clock is that of
 * a zone, of the phone when none is given, or of a saved record: `asWritten(record.startTime).zone`.
 */
export function instantOf(day: Text, time: Text, zone?: Text | Zone): DateTime {
  const text = `${asWritten(day).toISODate()}T${asWritten(time).toFormat('HH:mm')}`;
  return DateTime.fromISO(text, { zone: typeof zone === 'object' && zone ? zone : known(zone) });
}

/** An instant as the server takes it: "2027-01-04T22:05:00.000Z". */
export const toUtcText = (time: DateTime) => time.toUTC().toISO();

/** Asking the library for a zone is quick from the second time on, which asking whether there is one never is. */
const known = (zone?: Text) => (zone && IANAZone.create(zone).isValid ? zone : (clock.zone() ?? 'system'));
