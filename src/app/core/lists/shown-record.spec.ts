import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { playOverlays } from '../overlays/overlays.fixture';
import { ShownRecord } from './shown-record';

it('offers another try only while there is nothing to see, and catches up without a word', async () => {
  const tellFailure = vi.fn(() => Promise.resolve());
  TestBed.configureTestingModule({ providers: [playOverlays({ tellFailure })] });
  const read = vi.fn<() => Promise<string | null>>();
  const record = TestBed.runInInjectionContext(() => new ShownRecord(read));
  read.mockRejectedValueOnce([]).mockResolvedValueOnce(null).mockResolvedValueOnce('Job');

  await record.load();
  expect([record.hasFailed(), tellFailure.mock.calls.length]).toEqual([true, 1]);
  await record.load();
  expect(record.hasFailed()).toBe(true); // there is no such record
  await record.load();
  expect([record.value(), record.hasFailed()]).toEqual(['Job', false]);

  read.mockRejectedValue([]);
  await record.catchUp();
  expect([record.value(), tellFailure.mock.calls.length]).toEqual(['Job', 1]);
  await record.load();
  expect([record.value(), record.hasFailed(), tellFailure.mock.calls.length]).toEqual(['Job', false, 2]);
});
