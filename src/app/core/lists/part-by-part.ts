import { computed, effect, type Signal, signal } from '@angular/core';

/** As many as an old phone draws without a pause. */
const rowsOfATurn = 4;

/** The rows of a list, a few more at each turn: people can press and scroll before all of them are drawn. */
export function partByPart<Row>(list: Signal<Row[]>): Signal<Row[]> {
  const drawn = signal(rowsOfATurn);
  effect(() => {
    const wanted = Math.max(rowsOfATurn, list().length);
    if (drawn() < wanted) setTimeout(() => drawn.update(count => count + rowsOfATurn));
    else drawn.set(wanted); // a new list that follows a shorter one begins anew
  });
  return computed(() => list().slice(0, drawn()));
}
