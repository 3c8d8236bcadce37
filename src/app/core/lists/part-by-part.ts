import { computed, effect, type Signal, signal } from '@angular/core';
import { afterPaint } from '../util/after-paint';

/** As many as an old phone draws without a pause. */
const rowsOfATurn = 4;

/** The rows that are drawn by now. */
interface DrawnRows<Row> {
  rows: Signal<Row[]>;
  /** Until then the end of the list may be in sight although nobody has scrolled there: no next page is wanted yet. */
  isWhole: Signal<boolean>;
}

/** The rows of a list, a few more at each turn: people can press and scroll before all of them are drawn. */
export function partByPart<Row>(list: Signal<Row[]>): DrawnRows<Row> {
  const drawn = signal(rowsOfATurn);
  effect(() => {
    const wanted = Math.max(rowsOfATurn, list().length);
    if (drawn() < wanted) setTimeout(() => drawn.update(count => count + rowsOfATurn));
    else drawn.set(wanted); // a new list that follows a shorter one begins anew
  });
  return { rows: computed(() => list().slice(0, drawn())), isWhole: computed(() => drawn() >= list().length) };
}

/** How many of a page's parts may be drawn by now: the next one once the last is there to see. */
export function drawnByNow(all: () => number): Signal<number> {
  const drawn = signal(1);
  effect(callOff => {
    if (drawn() < all()) callOff(afterPaint(() => drawn.update(count => count + 1)));
  });
  return drawn.asReadonly();
}
