import { expect, it, vi } from 'vitest';
import { once } from './once';

it('fetches one value for everybody, and tries again after a failure', async () => {
  const work = vi.fn(async () => ({}));
  work.mockRejectedValueOnce(new Error('offline'));
  const value = once(work);
  const failed = [value(), value()];
  for (const attempt of failed) await expect(attempt).rejects.toThrow('offline');
  expect(await value()).toBe(await value());
  expect(work).toHaveBeenCalledTimes(2);
});
