/*
 * Leads one `ScreenList` through failing and succeeding pages, with a source whose answers are
 * queued just before each call. The steps build on each other: each one starts from the rows and
 * the next page that the one before has left.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { playOverlays } from '../overlays/overlays.fixture';
import type { Page } from './paged-list';
import { ScreenList } from './screen-list';

it('tells of a failed page and keeps its rows, and never ends before the last page', async () => {
  const tellFailure = vi.fn();
  TestBed.configureTestingModule({ providers: [playOverlays({ tellFailure })] });
  const source = vi.fn<() => Promise<Page<string>>>();
  const list = TestBed.runInInjectionContext(() => new ScreenList(source, { words: 'Not now' }));

  source.mockResolvedValueOnce({ rows: ['a'], next: '1' });
  expect(await list.open()).toBe(true);
  source.mockRejectedValueOnce('offline');
  expect(await list.open()).toBe(false);
  expect(tellFailure.mock.calls).toEqual([['offline', 'Not now']]);
  expect(list.list()).toEqual(['a']);

  source.mockResolvedValueOnce({ rows: ['b'], next: null });
  // Nobody waits for the page that this removal asks for, hence the `waitFor` below. Until it
  // comes the list has no rows, but does not count as empty.
  list.remove('a');
  expect(list.isEmpty()).toBe(false);
  await vi.waitFor(() => expect(list.list()).toEqual(['b']));

  // It comes along by itself, once there is something to catch up with, and without a word.
  tellFailure.mockClear();
  source.mockRejectedValueOnce('offline');
  await list.catchUp();
  source.mockResolvedValueOnce({ rows: ['b', 'c'], next: null });
  await list.catchUp();
  expect([list.list(), tellFailure.mock.calls.length]).toEqual([['b', 'c'], 0]);

  const complete = vi.fn();
  // `refresh` drops the rows before it asks, so this failure leaves none. The pull is still
  // completed, because `open` gives false instead of throwing.
  source.mockRejectedValueOnce('offline');
  await list.refresh({ target: { complete } });
  expect([list.list(), list.isEmpty(), complete.mock.calls.length]).toEqual([[], false, 1]);
  source.mockClear();
  await list.catchUp();
  expect(source).not.toHaveBeenCalled();
});
