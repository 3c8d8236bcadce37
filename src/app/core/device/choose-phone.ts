import { environment } from '@env';
import type { Phone } from './phone';

/** Each kind of phone is a bundle of its own. */
export async function choosePhone(): Promise<Phone> {
  if (isInShell()) return new (await import('./capacitor-phone')).CapacitorPhone();
  if (!environment.production) return new (await import('./pretend-phone')).PretendPhone();
  return new (await import('./browser-phone')).BrowserPhone();
}

/** The native shell puts its bridge into the page before the app starts. */
function isInShell(): boolean {
  const { Capacitor } = globalThis as { Capacitor?: { isNativePlatform?: () => boolean } };
  return !!Capacitor?.isNativePlatform?.();
}
