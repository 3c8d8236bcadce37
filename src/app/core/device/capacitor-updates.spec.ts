import { LiveUpdate } from '@capawesome/capacitor-live-update';
import { beforeEach, expect, it, vi } from 'vitest';
import { CapacitorUpdates } from './capacitor-updates';

vi.mock('@capawesome/capacitor-live-update', () => ({
  LiveUpdate: {
    fetchLatestBundle: vi.fn(),
    getCurrentBundle: vi.fn(),
    getBlockedBundles: vi.fn(),
    getDownloadedBundles: vi.fn(),
    downloadBundle: vi.fn(),
    setNextBundle: vi.fn(),
    addListener: vi.fn(async () => ({ remove: vi.fn() })),
  },
}));
const plugin = vi.mocked(LiveUpdate);

beforeEach(() => {
  plugin.fetchLatestBundle.mockResolvedValue({ bundleId: 'new', downloadUrl: 'https://updates.example/new' });
  plugin.getCurrentBundle.mockResolvedValue({ bundleId: null });
  plugin.getBlockedBundles.mockResolvedValue({ bundleIds: [] });
  plugin.getDownloadedBundles.mockResolvedValue({ bundleIds: [] });
});

it('offers a bundle unless it runs already, or failed to run', async () => {
  const updates = new CapacitorUpdates();
  expect(await updates.isAvailable()).toBe(true);
  plugin.getCurrentBundle.mockResolvedValue({ bundleId: 'new' });
  expect(await updates.isAvailable()).toBe(false);
  plugin.getCurrentBundle.mockResolvedValue({ bundleId: 'old' });
  plugin.getBlockedBundles.mockResolvedValue({ bundleIds: ['new'] });
  expect(await updates.isAvailable()).toBe(false);
  plugin.fetchLatestBundle.mockResolvedValue({ bundleId: null });
  expect(await updates.isAvailable()).toBe(false);
});

it('downloads a bundle once, and sets none that the plugin refused', async () => {
  const updates = new CapacitorUpdates();
  await updates.isAvailable();
  plugin.downloadBundle.mockRejectedValueOnce(new Error('Signature verification failed.'));
  await expect(updates.download(() => {})).rejects.toThrow('Signature');
  await updates.download(() => {});
  plugin.getDownloadedBundles.mockResolvedValue({ bundleIds: ['new'] });
  await updates.download(() => {});
  expect(plugin.downloadBundle).toHaveBeenCalledTimes(2);
  expect(plugin.setNextBundle).not.toHaveBeenCalled();
  await updates.extract(() => {});
  expect(plugin.setNextBundle).toHaveBeenCalledWith({ bundleId: 'new' });
});
