import { expect, it } from 'vitest';
import { jsonRecord } from './json-record';

it('reads what a server text holds, and an empty record from everything else', () => {
  expect(jsonRecord('{"id":1}')).toEqual({ id: 1 });
  for (const text of [null, undefined, '', '{', 'null', '0']) expect(jsonRecord(text)).toEqual({});
});
