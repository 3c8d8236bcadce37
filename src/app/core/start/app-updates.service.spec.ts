import { TestBed } from '@angular/core/testing';
import { beforeEach, expect, it, vi } from 'vitest';
import { Phone } from '../device/phone';
import { playOverlays } from '../overlays/overlays.fixture';
import type { AppVersion } from '../rest/services-provider';
import { AppUpdateProvider } from './app-update.provider';
import { AppUpdates } from './app-updates.service';

vi.mock('@pages/notices/updating.component', () => ({ UpdatingComponent: class {} }));

const answer: AppVersion = { latest_version: '11', update_available: true, force_update: false, changes: [] };
const modal = vi.fn();
const process = vi.fn();
const dismiss = vi.fn();
const loader = { element: { message: '' }, dismiss };
const updates = {
  confirm: vi.fn(),
  configure: vi.fn(),
  isAvailable: vi.fn(),
  download: vi.fn(),
  extract: vi.fn(),
  reload: vi.fn(),
};
let appUpdates: AppUpdates;

beforeEach(() => {
  vi.resetAllMocks();
  vi.spyOn(console, 'error').mockReturnValue();
  process.mockResolvedValue(answer);
  updates.confirm.mockResolvedValue(undefined);
  updates.isAvailable.mockResolvedValue(false);
  TestBed.configureTestingModule({
    providers: [
      { provide: Phone, useValue: { isNative: true, updates } },
      playOverlays({ modal, indicator: async () => loader }),
      { provide: AppUpdateProvider, useValue: { process } },
    ],
  });
  appUpdates = TestBed.inject(AppUpdates);
});

it('offers each version of the stores once, and lets nobody past a forced one', async () => {
  await Promise.all([appUpdates.check(), appUpdates.check()]);
  await appUpdates.check();
  expect(modal.mock.calls.map(([{ canDismiss }]) => canDismiss)).toEqual([true]);
  process.mockResolvedValue({ ...answer, latest_version: '12', force_update: true });
  await appUpdates.check();
  expect(modal.mock.calls.map(([{ canDismiss }]) => canDismiss)).toEqual([true, false]);
});

it.each(['process', 'modal'])('offers the version at the next resume when "%s" failed', async step => {
  (step === 'process' ? process : modal).mockRejectedValueOnce(new Error('offline'));
  await appUpdates.check();
  await appUpdates.check();
  expect(modal).toHaveBeenCalledTimes(step === 'process' ? 1 : 2);
});

it('confirms the running bundle without waiting for the network', () => {
  expect(updates.confirm).toHaveBeenCalledTimes(1);
});

it('shows how much of a live update is left, and starts the app again', async () => {
  const texts: string[] = [];
  const report = (percent: number) => async (progress: (percent: number) => void) => {
    progress(percent);
    texts.push(loader.element.message);
  };
  updates.isAvailable.mockResolvedValue(true);
  updates.download.mockImplementation(report(40));
  updates.extract.mockImplementation(report(100));
  await Promise.all([appUpdates.check(), appUpdates.check()]);
  expect(texts).toEqual(['Keep app open to download updates. 60% remaining...', 'Installing updates. 0% remaining...']);
  expect(updates.reload).toHaveBeenCalledTimes(1);
});

it('leaves alone who is writing, and updates at the next resume', async () => {
  updates.isAvailable.mockResolvedValue(true);
  document.body.innerHTML = '<input class="ng-dirty">';
  await appUpdates.check();
  expect(updates.download).not.toHaveBeenCalled();
  document.body.innerHTML = '';
  await appUpdates.check();
  expect(updates.reload).toHaveBeenCalledOnce();
});

it.each(['configure', 'isAvailable', 'download', 'extract', 'reload'] as const)(
  'uncovers the screen after a failed "%s", and tries again at the next resume',
  async step => {
    updates.isAvailable.mockResolvedValue(true);
    updates[step].mockRejectedValueOnce(new Error('signature'));
    await appUpdates.check();
    expect(dismiss).toHaveBeenCalledTimes(['configure', 'isAvailable'].includes(step) ? 0 : 1);
    await appUpdates.check();
    expect(updates.reload).toHaveBeenCalledTimes(step === 'reload' ? 2 : 1);
  },
);
