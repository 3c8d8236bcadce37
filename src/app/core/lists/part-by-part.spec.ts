/*
 * Feeds `partByPart` lists of several lengths through one signal, and compares the rows of the
 * first turn with those that stand later.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { partByPart } from './part-by-part';

const rows = (count: number) => Array.from({ length: count }, (_, row) => row);

it('draws a few rows first and the rest soon after, also of the list that follows', async () => {
  const list = signal<number[]>([]);
  const drawn = TestBed.runInInjectionContext(() => partByPart(list));
  // 10 takes three turns of 4, 3 fits into one, and 21 shows that the count has fallen back to 4
  // after the short list.
  for (const count of [10, 3, 21]) {
    list.set(rows(count));
    TestBed.tick();
    expect(drawn.rows()).toEqual(rows(Math.min(count, 4)));
    expect(drawn.isWhole()).toBe(count < 4);
    await vi.waitFor(() => expect(drawn.rows()).toEqual(rows(count)));
    expect(drawn.isWhole()).toBe(true);
  }
});
