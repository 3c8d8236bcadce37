import { defineConfig, devices } from '@playwright/test';
import { findChromium } from './tools/chromium.js';

const long = ['screens.spec.ts', 'whole-course.spec.ts'];
/** What hasn't come by then never does, on the slowest machine. */
const patience = 30_000;

export default defineConfig({
  testDir: 'e2e',
  globalSetup: './e2e/global-setup.ts',
  fullyParallel: true,
  // A journey waits more than it works.
  workers: '100%',
  // Those that take longest begin first, or one of them would run alone in the end.
  projects: [
    { name: 'long', testMatch: long },
    { name: 'journeys', testIgnore: long },
  ],
  forbidOnly: !!process.env['CI'],
  // A journey that passes only at a later try is listed as flaky, and a slow moment of the machine stops nobody.
  retries: process.env['CI'] ? 2 : 0,
  timeout: 10 * patience,
  expect: { timeout: patience, toPass: { timeout: patience } },
  reporter: [['list']],
  use: {
    // A new one for each journey took a tenth of all journeys' time.
    reuseContext: true,
    ...devices['Pixel 7'],
    viewport: { width: 390, height: 844 },
    // Sliding pages cost the machine a sixth of its work; the journeys about ways through the app let them slide.
    contextOptions: { reducedMotion: 'reduce' },
    timezoneId: 'Australia/Sydney',
    locale: 'en-AU',
    launchOptions: { executablePath: findChromium() },
    actionTimeout: patience,
    trace: 'on-first-retry',
  },
});
