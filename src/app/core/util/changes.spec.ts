import { expect, it, vi } from 'vitest';
import { Changes } from './changes';

it('tells of work once it has ended, also without an answer', async () => {
  const changes = new Changes<string>();
  const follow = vi.fn();
  changes.all$.subscribe(follow);
  let finish = (_answer: number) => {};
  const work = changes.after(new Promise<number>(done => (finish = done)), 'saved');
  expect(follow).not.toHaveBeenCalled();
  finish(7);
  expect(await work).toBe(7);
  await expect(changes.after(Promise.reject(new Error('no line')), 'lost')).rejects.toThrow('no line');
  expect(follow.mock.calls).toEqual([['saved'], ['lost']]);
});
