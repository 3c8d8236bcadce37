/*
 * Tells the app whether a newer version is out and whether it must update.
 */
import type { Domain } from '../domain.ts';

/** What the app stores hold. */
export class AppVersions {
  latest = '10.0.1';
  isForced = false;
  changes: string[] = [];
}

/**
 * Compares numbers by value, so 9.2.0 is older than 10.0.1. An empty version doesn't count as
 * older.
 */
const isOlder = (version: string, other: string) =>
  version !== '' && version.localeCompare(other, 'en', { numeric: true }) < 0;

export const domain: Domain = {
  routes: {
    'POST /api/mobile/current_version': ({ world, body }) => {
      const { latest, isForced, changes } = world.get(AppVersions);
      const isOld = isOlder(body.version, latest);
      return { latest_version: latest, update_available: isOld, force_update: isOld && isForced, changes };
    },
  },
};
