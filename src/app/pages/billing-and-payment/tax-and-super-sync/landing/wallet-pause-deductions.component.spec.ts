import { TestBed } from '@angular/core/testing';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { TaxAndSuperSyncService } from '../tax-and-super-sync.service';
import type { Wallet } from '../wallet';
import { TaxAndSuperSyncWalletPauseDeductionsComponent } from './wallet-pause-deductions.component';

type Inner = { walletStatus: { value: boolean; setValue(value: boolean): void } };

const updateWalletsStatus = vi.fn();
const tellFailure = vi.fn();
const wallets = (status: string) =>
  [
    { id: '1', status },
    { id: '2', status },
  ] as Wallet[];
let answers: { resolve: () => void; reject: (failure: unknown) => void }[];

function show(status = 'active') {
  const fixture = TestBed.createComponent(TaxAndSuperSyncWalletPauseDeductionsComponent);
  fixture.componentRef.setInput('wallets', wallets(status));
  fixture.detectChanges();
  return { fixture, pause: (fixture.componentInstance as unknown as Inner).walletStatus };
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  answers = [];
  updateWalletsStatus.mockImplementation(
    () => new Promise<void>((resolve, reject) => answers.push({ resolve: () => resolve(), reject })),
  );
  TestBed.configureTestingModule({
    providers: [{ provide: TaxAndSuperSyncService, useValue: { updateWalletsStatus } }, playOverlays({ tellFailure })],
  });
});

afterEach(() => vi.useRealTimers());

it('sends only the position that has stood for a second, and nothing at its start', async () => {
  const { pause } = show('paused');
  await vi.advanceTimersByTimeAsync(2000);
  expect(pause.value).toBe(true);
  expect(updateWalletsStatus).not.toHaveBeenCalled();
  for (const value of [false, true, false]) pause.setValue(value);
  await vi.advanceTimersByTimeAsync(1000);
  expect(updateWalletsStatus.mock.calls).toEqual([[['1', '2'], 'active']]);
});

it('ends with what the back end confirmed, also when a pause fails after the worker has resumed', async () => {
  const { pause } = show();
  pause.setValue(true);
  await vi.advanceTimersByTimeAsync(1000);
  pause.setValue(false);
  await vi.advanceTimersByTimeAsync(1000);
  answers[0]!.reject('late');
  await vi.advanceTimersByTimeAsync(0);
  expect(tellFailure).toHaveBeenCalledWith('late');
  answers[1]!.resolve();
  await vi.advanceTimersByTimeAsync(0);
  expect(pause.value).toBe(false);

  pause.setValue(true);
  await vi.advanceTimersByTimeAsync(1000);
  answers[2]!.reject('no');
  await vi.advanceTimersByTimeAsync(0);
  expect(pause.value).toBe(false);
});

it('sends what still waits when the worker leaves, unless it is so already', async () => {
  const { fixture, pause } = show();
  pause.setValue(true);
  fixture.destroy();
  await vi.advanceTimersByTimeAsync(0);
  expect(updateWalletsStatus).toHaveBeenCalledWith(['1', '2'], 'paused');

  const second = show();
  second.pause.setValue(true);
  second.pause.setValue(false);
  second.fixture.destroy();
  await vi.advanceTimersByTimeAsync(2000);
  expect(updateWalletsStatus).toHaveBeenCalledTimes(1);
});
