import { computed, effect, type Signal, signal } from '@angular/core';
import { afterPaint } from '../util/after-paint';

/** As many as an old phone draws without a pause. */
const rowsOfATurn = 4;

/**
 * How many of so many parts may be drawn by now: a few more each time that the last ones are there to see. So people can
 * press and scroll before all of them are drawn.
 */
export function drawnByNow(all: () => number, partsOfATurn = 1): Signal<number> {
  const drawn = signal(partsOfATurn);
  effect(callOff => {
    const wanted = Math.max(partsOfATurn, all());
    if (drawn() < wanted) callOff(afterPaint(() => drawn.update(count => count + partsOfATurn)));
    else drawn.set(wanted); // a new list that follows a shorter one begins anew
  });
  return drawn.asReadonly();
}

export function partByPart<Row>(list: Signal<Row[]>): Signal<Row[]> {
  const drawn = drawnByNow(() => list().length, rowsOfATurn);
  return computed(() => list().slice(0, drawn()));
}
