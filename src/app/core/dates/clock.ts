import { DateTime, Settings } from 'luxon';

// `en-AU` writes June, July and Sept where the app's formats want Jun, Jul and Sep.
Settings.defaultLocale = 'en-US';

/** The time now, on the phone's clock. */
export const now = () => DateTime.local();

/** For tests: it is this time, on a phone in this zone. Without a time the clock runs again. */
export function setClock(time?: string, zone = 'Australia/Sydney'): void {
  Settings.defaultZone = time ? zone : 'system';
  const standing = time ? DateTime.fromISO(time).toMillis() : undefined;
  Settings.now = () => standing ?? Date.now();
}
