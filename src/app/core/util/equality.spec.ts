import { from, toArray } from 'rxjs';
import { expect, it } from 'vitest';
import { distinctUntilChangedDeep } from './equality';

it('lets a value through only when it holds something else than the last one', () => {
  const kept = [
    { a: [1, { b: null }] },
    { a: [1, { b: undefined }] },
    { a: [1] },
    [1],
    { 0: 1 },
    new Date(0),
    new Date(1),
  ];
  const values = kept.flatMap(value => [value, structuredClone(value)]);
  let seen: unknown[] = [];
  from(values)
    .pipe(distinctUntilChangedDeep(), toArray())
    .subscribe(all => (seen = all));
  expect(seen).toEqual(kept);
});
