/*
 * Checks what `ShownRecord` shows, tells and sends while the answers of its back end change.
 * `read` stands for the back end and gets its answers in the order of the calls, so each `load`,
 * `agree` or failed `answer` uses up one of them. The counts of `tellFailure` and `alert` add up
 * within a test, and show whether a step has spoken or kept quiet.
 */
import { ElementRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { beforeEach, expect, it, vi } from 'vitest';
import { playOverlays } from '../overlays/overlays.fixture';
import { ShownRecord } from './shown-record';

interface Offer {
  price: number;
  isAccepted?: boolean;
}

const read = vi.fn<() => Promise<Offer | null>>();
const tellFailure = vi.fn(() => Promise.resolve());
const alert = vi.fn((_: { message: string }) => ({ closed: Promise.resolve({}) }));

let page: HTMLElement;
const recordWith = (options: ConstructorParameters<typeof ShownRecord<Offer>>[1]) =>
  TestBed.runInInjectionContext(() => new ShownRecord(read, options));

beforeEach(() => {
  // An answer that one test has queued but not used would otherwise be read by the next.
  vi.resetAllMocks();
  alert.mockImplementation(() => ({ closed: Promise.resolve({}) }));
  page = document.createElement('div');
  const host = { provide: ElementRef, useValue: { nativeElement: page } };
  const providers = [playOverlays({ tellFailure, alert }), host, { provide: NavController, useValue: {} }];
  TestBed.configureTestingModule({ providers });
});

it('offers another try while there is nothing to see, and is quiet about what stands already', async () => {
  const record = recordWith({ words: 'Could not retrieve agreement' });
  // The failure is told because there are words and nothing is shown yet. The null that follows is
  // no failure: it sets `isGone` and is not told.
  read.mockRejectedValueOnce([]).mockResolvedValueOnce(null).mockResolvedValueOnce({ price: 50 });

  await record.load();
  expect([record.hasFailed(), tellFailure.mock.calls.length]).toEqual([true, 1]);
  await record.load();
  expect([record.hasFailed(), record.isGone()]).toEqual([true, true]);
  await record.load();
  expect([record.value(), record.hasFailed()]).toEqual([{ price: 50 }, false]);

  // From here on every read fails. `load` keeps quiet because a value stands, so the count stays
  // at 1; `refresh` tells in any case and makes it 2.
  read.mockRejectedValue([]);
  await record.load();
  expect([record.value(), tellFailure.mock.calls.length]).toEqual([{ price: 50 }, 1]);
  await record.refresh();
  expect([record.hasFailed(), tellFailure.mock.calls.length]).toEqual([false, 2]);
});

it('tells of another price as it comes, but only who could say yes to it', async () => {
  const record = recordWith({ agreedTo: ({ price, isAccepted }) => (isAccepted ? undefined : price) });
  const alerts = [];
  // The first 50 has nothing before it, and the second is equal. 90 differs and alerts. The
  // accepted 70 has no terms, so it is shown in silence; 80 is then compared with no terms at all,
  // which counts as changed.
  for (const offer of [{ price: 50 }, { price: 50 }, { price: 90 }, { price: 70, isAccepted: true }, { price: 80 }]) {
    read.mockResolvedValueOnce(offer);
    await record.load();
    alerts.push(alert.mock.calls.length);
  }
  expect(alerts).toEqual([0, 0, 1, 1, 2]);
});

it('tells whoever has left the page of another price at their return, not where they are by then', async () => {
  const record = recordWith({ agreedTo: ({ price }) => price });
  read.mockResolvedValueOnce({ price: 50 }).mockResolvedValue({ price: 90 });
  await record.load();
  // The changed answer is not even shown while the page is hidden. The 50 that stays is what the
  // next `load` compares with, so the alert is not lost.
  page.className = 'ion-page-hidden';
  await record.load();
  expect([record.value(), alert.mock.calls.length]).toEqual([{ price: 50 }, 0]);
  page.className = '';
  await record.load();
  expect([record.value(), alert.mock.calls.length]).toEqual([{ price: 90 }, 1]);
});

it('sends a yes to what was read, and to nothing else', async () => {
  const record = recordWith({ agreedTo: ({ price }) => price });
  const isGiven = (offer?: Offer) => !!offer?.isAccepted;
  const send = vi.fn(() => Promise.resolve());
  read.mockResolvedValueOnce({ price: 50 });
  await record.load();

  // 50 was read and 90 stands: `agree` shows the 90, alerts and sends nothing. Now 90 is what the
  // person has read, so the same call sends next time.
  read.mockResolvedValueOnce({ price: 90 });
  expect(await record.agree(send, isGiven)).toBe(false);
  expect([send.mock.calls.length, alert.mock.calls.length, record.value()]).toEqual([0, 1, { price: 90 }]);

  read.mockResolvedValueOnce({ price: 90 });
  expect(await record.agree(send, isGiven)).toBe(true);
  // A yes that stands already is true without another send, so `send` stays at one call.
  read.mockResolvedValueOnce({ price: 90, isAccepted: true });
  expect(await record.agree(send, isGiven)).toBe(true);
  expect(send).toHaveBeenCalledTimes(1);

  // With no record left there are no terms to agree to, and the alert has its other text.
  read.mockResolvedValueOnce(null);
  expect(await record.agree(send, isGiven)).toBe(false);
  expect([record.isGone(), alert.mock.lastCall?.[0].message]).toEqual([true, 'There is nothing left to answer.']);
});

it('counts one’s own answer as given when only its receipt was lost, and nothing while it can’t look', async () => {
  const record = recordWith({});
  const lost = new Error('no line');
  const send = () => Promise.reject(lost);
  const isDeleted = (offer?: Offer) => !offer;
  // The send fails, but the look after it finds no record, which is just what `isDeleted` asks
  // for.
  read.mockResolvedValueOnce(null);
  expect(await record.answer(send, isDeleted)).toBe(true);
  // When the look fails too, the caller gets the failure of the send, not that of the look.
  read.mockRejectedValueOnce([]);
  await expect(record.answer(send, isDeleted)).rejects.toBe(lost);
});
