import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { EMPTY } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { AuthService } from '../session';
import { SendOnce } from './send-once.service';

const lost = new HttpErrorResponse({ status: 0 });
let sending: SendOnce;

beforeEach(() => {
  TestBed.configureTestingModule({ providers: [{ provide: AuthService, useValue: { isUserLoggedIn$: EMPTY } }] });
  sending = TestBed.inject(SendOnce);
});

it('counts as sent what arrived though its answer was lost', async () => {
  const send = vi.fn().mockRejectedValue({ graphQLErrors: [], cause: lost });
  expect(await sending.run('hours', send, async () => 'hours')).toBe('hours');
});

it('looks again before it sends a second time, and sends nothing while it can’t look', async () => {
  const send = vi.fn().mockRejectedValueOnce(lost).mockResolvedValue('new hours');
  const find = vi.fn().mockRejectedValueOnce(new Error('no line')).mockRejectedValueOnce(new Error('no line'));
  await expect(sending.run('hours', send, find)).rejects.toBe(lost);
  await expect(sending.run('hours', send, find)).rejects.toThrow('no line');
  expect(send).toHaveBeenCalledTimes(1);

  expect(await sending.run('hours', send, find.mockResolvedValueOnce(undefined))).toBe('new hours');
  expect(await sending.run('hours', send, find)).toBe('new hours');
  expect([send.mock.calls.length, find.mock.calls.length]).toEqual([3, 3]);
});

it('corrects what has arrived only when something else was written since, until that is answered', async () => {
  const send = vi.fn().mockRejectedValue(lost);
  const find = vi.fn().mockResolvedValue('hours').mockRejectedValueOnce(lost);
  const correct = vi.fn().mockRejectedValueOnce(lost).mockResolvedValue('corrected');
  const run = (words: string) => sending.run('hours', send, find, { words, correct });
  await expect(run('9 to 12')).rejects.toBe(lost);
  await expect(run('9 to 13')).rejects.toBe(lost);
  expect(await run('9 to 13')).toBe('corrected');
  expect(find.mock.lastCall).toEqual([['9 to 12', '9 to 13']]);

  find.mockRejectedValueOnce(lost);
  await expect(run('14 to 15')).rejects.toBe(lost);
  expect(await run('14 to 15')).toBe('hours');
  expect([send.mock.calls.length, correct.mock.calls.length]).toEqual([2, 2]);
});

it.each([
  { graphQLErrors: [{ message: 'Too many hours' }] },
  { graphQLErrors: [], requestEnded: true },
  new HttpErrorResponse({ status: 500 }),
])('%j is an answer: nothing to look for', async refusal => {
  const find = vi.fn();
  await expect(sending.run('hours', () => Promise.reject(refusal), find)).rejects.toBe(refusal);
  expect(find).not.toHaveBeenCalled();
});
