import { inject } from '@angular/core';
import { jsonRecord } from '../util/json-record';
import { AuthService } from './auth.service';
import { saveOpenPages } from './save-when-left';

const name = 'luggage';

/** Taken out at once: of what nobody asks for any more, nothing stays in the browser. */
const { owner, ...kept } = jsonRecord(sessionStorage.getItem(name));
sessionStorage.removeItem(name);

/**
 * Carries a record over a reload, which a phone also does on its own when it wakes up. Gives what was packed before the
 * last one, to the same person only.
 */
export function injectReloadLuggage<Luggage extends object>(
  key: string,
  pack: () => Luggage | undefined,
): Luggage | undefined {
  const auth = inject(AuthService);
  const person = () => auth.getUser()?.custom.user_uuid;
  window.addEventListener('pagehide', () => {
    saveOpenPages();
    const packed = { ...jsonRecord(sessionStorage.getItem(name)), owner: person(), [key]: pack() };
    sessionStorage.setItem(name, JSON.stringify(packed));
  });
  return owner === person() ? (kept[key] as Luggage | undefined) : undefined;
}
