/*
 * Runs the pipe twice on each list, as plain texts and as objects with a named field, and expects
 * the same split.
 */
import { expect, it } from 'vitest';
import { ArrayToStringPipe } from './array-to-string.pipe';

it.each([
  [undefined, '', ''],
  [['Ana'], 'Ana', ''],
  [['Ana', 'Ben', 'Cleo'], 'Ana, Ben', 'Cleo'],
])('%j becomes "%s" and "%s"', (list, start, end) => {
  expect(new ArrayToStringPipe().transform(list)).toEqual({ start, end });
  // `list?.map` leaves undefined as it is, so the pipe's default list is tried with a field too.
  expect(
    new ArrayToStringPipe().transform(
      list?.map(nickname => ({ nickname })),
      'nickname',
    ),
  ).toEqual({ start, end });
});
