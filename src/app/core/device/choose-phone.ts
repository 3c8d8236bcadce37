import { environment } from '@env';
import type { Phone } from './phone';

/** Each kind of phone is a bundle of its own. */
export async function choosePhone(): Promise<Phone> {
  if (!environment.production) return new (await import('./pretend-phone')).PretendPhone();
  return new (await import('./browser-phone')).BrowserPhone();
}
