// Runs before the commands that people begin with, on whatever Node the machine has: installs what the lock file names,
// once, and with --browser a Chromium when the machine has none.
import { execSync } from 'node:child_process';
import { statSync } from 'node:fs';
import { findChromium } from './chromium.js';

const run = command => execSync(command, { stdio: 'inherit' });
const changed = file => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0;

if (changed('package-lock.json') > changed('node_modules/.package-lock.json')) {
  console.log('Installing what the app is built with. This takes a few minutes, once.');
  // The packages warn that they want a newer Node, which they bring themselves. Without a network npm would try for minutes.
  run('npm ci --no-audit --no-fund --loglevel=error --fetch-retry-mintimeout=1000 --fetch-retry-maxtimeout=3000');
}

if (process.argv.includes('--browser') && !findChromium()) installBrowser();

/** Debian has one of its own, for those who may install it. */
function installBrowser() {
  try {
    if (process.getuid?.() === 0)
      run('apt-get update && apt-get install -y --no-install-recommends chromium-headless-shell');
  } catch {
    console.log("Debian's own browser can't be had here.");
  }
  if (!findChromium()) run('npx playwright install chromium');
}
