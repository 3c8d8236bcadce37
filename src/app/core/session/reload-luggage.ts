import { inject } from '@angular/core';
import { jsonRecord } from '../util/json-record';
import { AuthService } from './auth.service';
import { saveOpenPages } from './save-when-left';

const prefix = 'luggage:';

/** Also what nobody has unpacked since the last reload. */
export function dropLuggage(): void {
  for (const key of Object.keys(sessionStorage)) if (key.startsWith(prefix)) sessionStorage.removeItem(key);
}

/**
 * Carries a record over a reload, which a phone also does on its own when it wakes up. Gives what was packed before the
 * last one, to the same person only.
 */
export function injectReloadLuggage<Luggage extends object>(
  name: string,
  pack: () => Luggage | undefined,
): Luggage | undefined {
  const auth = inject(AuthService);
  const key = prefix + name;
  const owner = () => auth.getUser()?.custom.user_uuid;
  const kept = jsonRecord(sessionStorage.getItem(key)) as { owner?: string; luggage?: Luggage };
  sessionStorage.removeItem(key);
  window.addEventListener('pagehide', () => {
    saveOpenPages();
    sessionStorage.setItem(key, JSON.stringify({ owner: owner(), luggage: pack() }));
  });
  return kept.owner === owner() ? kept.luggage : undefined;
}
