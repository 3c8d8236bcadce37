import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';

/** Each file has a page of its own, but the simulated browser behind it is loaded only once a worker. */
export default defineConfig({
  test: {
    pool: 'vmThreads',
    environment: fileURLToPath(new URL('page.ts', import.meta.url)),
    // For a busy machine: what is only slow has not failed.
    testTimeout: 30_000,
    hookTimeout: 60_000,
  },
});
