import { WebPhone } from '../../../environments/web-phone';
import type { Phone } from './phone';

export async function choosePhone(): Promise<Phone> {
  return isInShell() ? new (await import('./capacitor-phone')).CapacitorPhone() : new WebPhone();
}

/** The native shell puts its bridge into the page before the app starts. */
function isInShell(): boolean {
  const { Capacitor } = globalThis as { Capacitor?: { isNativePlatform?: () => boolean } };
  return !!Capacitor?.isNativePlatform?.();
}
