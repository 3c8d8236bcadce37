// Runs before the commands that people begin with, on whatever Node the machine has: installs what the lock file names,
// once, and with --browser a Chromium when the machine has none.
import { execSync } from 'node:child_process';
import { statSync } from 'node:fs';

const run = command => execSync(command, { stdio: 'inherit' });
const works = command => {
  try {
    execSync(command, { stdio: 'ignore' });
    return true;
  } catch {
    return false;
  }
};
const changed = file => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0;

if (changed('package-lock.json') > changed('node_modules/.package-lock.json')) {
  console.log('Installing what the app is built with. This takes a minute, once.');
  // The packages warn that they want a newer Node. They bring it themselves.
  run('npm ci --no-audit --no-fund --loglevel=error');
}

if (process.argv.includes('--browser')) {
  const { findChromium } = await import('./chromium.js');
  if (!findChromium() && process.getuid?.() === 0 && works('apt-get --version')) {
    if (works('apt-get update')) works('apt-get install -y --no-install-recommends chromium-headless-shell');
  }
  if (!findChromium()) run('npx playwright install chromium');
}
