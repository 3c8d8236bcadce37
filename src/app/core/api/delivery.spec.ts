import { HttpErrorResponse } from '@angular/common/http';
import { expect, it, vi } from 'vitest';
import { Delivery } from './delivery';

const noAnswer = { graphQLErrors: [] };

it('counts as sent what arrived though its answer was lost', async () => {
  const send = vi.fn().mockRejectedValue(new HttpErrorResponse({ status: 0 }));
  expect(await new Delivery<string>().run(send, async () => 'hours')).toBe('hours');
});

it('looks again before it sends a second time, and sends nothing while it can’t look', async () => {
  const delivery = new Delivery<string>();
  const send = vi.fn().mockRejectedValueOnce(noAnswer).mockResolvedValue('new hours');
  const find = vi.fn().mockRejectedValueOnce(new Error('no line')).mockRejectedValueOnce(new Error('no line'));
  await expect(delivery.run(send, find)).rejects.toBe(noAnswer);
  await expect(delivery.run(send, find)).rejects.toThrow('no line');
  expect(send).toHaveBeenCalledTimes(1);

  expect(await delivery.run(send, find.mockResolvedValueOnce(undefined))).toBe('new hours');
  expect(await delivery.run(send, find)).toBe('new hours');
  expect([send.mock.calls.length, find.mock.calls.length]).toEqual([3, 3]);
});

it.each([
  { graphQLErrors: [{ message: 'Too many hours' }] },
  { graphQLErrors: [], requestEnded: true },
  new HttpErrorResponse({ status: 422 }),
])('%j is an answer: nothing to look for', async refusal => {
  const find = vi.fn();
  await expect(new Delivery().run(() => Promise.reject(refusal), find)).rejects.toBe(refusal);
  expect(find).not.toHaveBeenCalled();
});
