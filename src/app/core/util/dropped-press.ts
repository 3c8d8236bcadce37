import { isDevMode } from '@angular/core';

/** A press that does nothing looks like a fault: while the app is developed, the console tells who dropped it, and why. */
export function tellDropped(by: string, why: string, ...what: unknown[]): void {
  if (isDevMode()) console.info(`${by} dropped a press: ${why}.`, ...what);
}
