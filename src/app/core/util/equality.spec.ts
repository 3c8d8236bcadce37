import { expect, it } from 'vitest';
import { isDeepEqual } from './equality';

it('takes for equal only what holds the same', () => {
  const values = [
    { a: [1, { b: null }] },
    { a: [1, { b: undefined }] },
    { a: [1] },
    [1],
    { 0: 1 },
    new Date(0),
    new Date(1),
  ];
  for (const value of values) {
    const copy = structuredClone(value);
    expect(values.filter(other => isDeepEqual(other, copy))).toEqual([value]);
  }
});
