// Runs before the commands that people begin with, on whatever Node the machine has: installs what the lock file names,
// once, and with --browser a Chromium when the machine has none.
import { execSync, spawn } from 'node:child_process';
import { statSync } from 'node:fs';
import { findChromium } from './chromium.js';

const run = command => execSync(command, { stdio: 'inherit' });
const runBeside = command =>
  new Promise(resolve => spawn(command, { shell: true, stdio: 'ignore' }).on('close', resolve).on('error', resolve));
const changed = file => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0;
const isBrowserMissing = () => process.argv.includes('--browser') && !findChromium();

const packages = 'apt-get update && apt-get install -y --no-install-recommends chromium-headless-shell';
const debian = isBrowserMissing() && process.getuid?.() === 0 ? runBeside(packages) : undefined;

if (changed('package-lock.json') > changed('node_modules/.package-lock.json')) {
  console.log('Installing what the app is built with. This takes a minute, once.');
  // The packages warn that they want a newer Node. They bring it themselves.
  run('npm ci --no-audit --no-fund --loglevel=error');
}

await debian;
if (isBrowserMissing()) run('npx playwright install chromium');
