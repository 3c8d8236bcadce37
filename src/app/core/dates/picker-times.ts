import { DateTime } from 'luxon';
import { now, onDevice } from './clock';

type Value = string | null | undefined;

/** The text that date and time pickers hold: a local time without offset. */
const pickerFormat = "yyyy-MM-dd'T'HH:mm";

export const toPickerText = (time: DateTime) => time.toFormat(pickerFormat);

/** "HH:mm" as the pickers' text, today. */
export function fromTwentyFourHours(time: Value): string | null {
  return time ? toPickerText(atTime(DateTime.fromFormat(time, 'HH:mm'))) : null;
}

/** A text that ends in a 12-hour time, such as "05/01/2027 09:05 am", as the pickers' text of that time today. */
export function fromTwelveHours(text: Value): string | null {
  const time = /\d{1,2}:\d{2} ?[ap]m\s*$/i.exec(text ?? '')?.[0].trim();
  return time
    ? toPickerText(atTime(DateTime.fromFormat(time.toLowerCase(), time.includes(' ') ? 'h:mm a' : 'h:mma')))
    : null;
}

export function toTwentyFourHours(text: Value): string | null {
  return text ? onDevice(text).toFormat('HH:mm') : null;
}

/** With am and pm in lower case. */
export function toTwelveHours(text: Value): string | null {
  return text ? onDevice(text).toFormat('hh:mm a').toLowerCase() : null;
}

const atTime = ({ hour, minute }: DateTime) => now().set({ hour, minute, second: 0, millisecond: 0 });
