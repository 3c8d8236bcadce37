import { clock } from './clock';

// The first screen carries these, so they do without the library for dates.

type Value = string | null | undefined;

/** "HH:mm" as the pickers' text, today. */
export function fromTwentyFourHours(time: Value): string | null {
  const today = new Intl.DateTimeFormat('sv', { timeZone: clock.zone() }).format(clock.now());
  return time ? `${today}T${time}` : null;
}

/** A text that ends in a 12-hour time, such as "05/01/2027 09:05 am", as the pickers' text of that time today. */
export function fromTwelveHours(text: Value): string | null {
  const [, hours, minutes, half] = /(\d{1,2}):(\d{2}) ?([ap]m)\s*$/i.exec(text ?? '') ?? [];
  if (!half) return null;
  const hour = (Number(hours) % 12) + (half.toLowerCase() === 'pm' ? 12 : 0);
  return fromTwentyFourHours(`${twoDigits(hour)}:${minutes}`);
}

export const toTwentyFourHours = (text: Value) => /T(\d\d:\d\d)/.exec(text ?? '')?.[1] ?? null;

/** With am and pm in lower case. */
export function toTwelveHours(text: Value): string | null {
  const [hours, minutes] = toTwentyFourHours(text)?.split(':') ?? [];
  return hours ? `${twoDigits(Number(hours) % 12 || 12)}:${minutes} ${Number(hours) < 12 ? 'am' : 'pm'}` : null;
}

const twoDigits = (count: number) => String(count).padStart(2, '0');
