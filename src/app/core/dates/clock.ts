import { DateTime } from 'luxon';

/** `en-AU` writes June, July and Sept where the app's formats want Jun, Jul and Sep. */
const locale = 'en-US';

/** The device's time now. Tests move it with fake timers. */
export const now = () => DateTime.local({ locale });

/** An instant or a time without offset, in the device's zone. */
export const onDevice = (text: string) => DateTime.fromISO(text, { locale });
