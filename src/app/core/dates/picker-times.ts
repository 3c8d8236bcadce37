import { DateTime } from 'luxon';
import { now } from './clock';
import { dateText } from './formats';

type Value = string | null | undefined;

/** "HH:mm" as the pickers' text, today. */
export const fromTwentyFourHours = (time: Value) => (time ? `${now().toISODate()}T${time}` : null);

/** A text that ends in a 12-hour time, such as "05/01/2027 09:05 am", as the pickers' text of that time today. */
export function fromTwelveHours(text: Value): string | null {
  const [, clock, half] = /(\d{1,2}:\d{2}) ?([ap]m)\s*$/i.exec(text ?? '') ?? [];
  const time = DateTime.fromFormat(`${clock} ${half}`, 'h:mm a', { zone: 'utc' });
  return time.isValid ? fromTwentyFourHours(dateText(time, 'time24')) : null;
}

export const toTwentyFourHours = (text: Value) => (text ? dateText(text, 'time24') : null);

export const toTwelveHours = (text: Value) => (text ? dateText(text, 'timeFieldLower') : null);
