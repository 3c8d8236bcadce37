import { type FetchLatestBundleResult, LiveUpdate } from '@capawesome/capacitor-live-update';
import type { LiveUpdates } from './phone';

/**
 * New bundles of the app. The plugin holds the public key of `capacitor.config.ts` and refuses a bundle that isn't
 * signed with its counterpart; a bundle that doesn't report that it runs is replaced by the one before.
 */
export class CapacitorUpdates implements LiveUpdates {
  private latest?: FetchLatestBundleResult;

  async confirm(): Promise<void> {
    await LiveUpdate.ready();
  }

  configure(channel: string): Promise<void> {
    return LiveUpdate.setChannel({ channel });
  }

  async isAvailable(): Promise<boolean> {
    const [latest, current, blocked] = await Promise.all([
      LiveUpdate.fetchLatestBundle(),
      LiveUpdate.getCurrentBundle(),
      LiveUpdate.getBlockedBundles(),
    ]);
    this.latest = latest;
    const { bundleId } = latest;
    return !!bundleId && bundleId !== current.bundleId && !blocked.bundleIds.includes(bundleId);
  }

  async getBuildId(): Promise<string | null> {
    return (await LiveUpdate.getCurrentBundle()).bundleId;
  }

  async download(progress: (percent: number) => void): Promise<void> {
    const { bundleId, downloadUrl: url, artifactType, checksum, signature } = this.latest ?? {};
    if (!bundleId || !url) throw new Error('There is no bundle to download');
    const { bundleIds } = await LiveUpdate.getDownloadedBundles();
    if (bundleIds.includes(bundleId)) return;
    const listener = await LiveUpdate.addListener('downloadBundleProgress', event =>
      progress(Math.round(event.progress * 100)),
    );
    try {
      await LiveUpdate.downloadBundle({ bundleId, url, artifactType, checksum, signature });
    } finally {
      await listener.remove();
    }
  }

  /** The plugin has unpacked the bundle while it downloaded it: only its turn is left to be set. */
  async extract(progress: (percent: number) => void): Promise<void> {
    await LiveUpdate.setNextBundle({ bundleId: this.latest?.bundleId ?? null });
    progress(100);
  }

  reload(): Promise<void> {
    return LiveUpdate.reload();
  }
}
