// Runs before the commands that people begin with, on whatever Node the machine has: installs what the lock file names,
// once, and with --browser a Chromium when the machine has none.
import { execSync, spawn } from 'node:child_process';
import { readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { findChromium } from './chromium.js';

const run = (command, settings) => execSync(command, { stdio: 'inherit', env: { ...process.env, ...settings } });
const runBeside = command =>
  new Promise(resolve => spawn(command, { shell: true, stdio: 'ignore' }).on('close', resolve).on('error', resolve));
const changed = file => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0;
const isBrowserMissing = () => process.argv.includes('--browser') && !findChromium();

const packages = 'apt-get update && apt-get install -y --no-install-recommends chromium-headless-shell';
const debian = isBrowserMissing() && process.getuid?.() === 0 ? runBeside(packages) : undefined;

if (changed('package-lock.json') > changed('node_modules/.package-lock.json')) {
  console.log('Installing what the app is built with. This takes a minute, once.');
  installPackages();
}

await debian;
if (isBrowserMissing()) run('npx playwright install chromium');

/**
 * The lock file names no addresses, so that it fits every registry. npm would ask for that of each package first: with
 * addresses in a passing copy, and without threads that wait for one another, it takes half the time.
 */
function installPackages() {
  // The packages warn that they want a newer Node. They bring it themselves.
  const install = 'npm ci --no-audit --no-fund --loglevel=error';
  const copy = 'npm-shrinkwrap.json';
  try {
    const registry = execSync('npm config get registry').toString().trim().replace(/\/*$/, '/');
    const lock = JSON.parse(readFileSync('package-lock.json', 'utf8'));
    for (const [place, record] of Object.entries(lock.packages)) {
      const name = record.name ?? place.split('node_modules/').pop();
      const file = `${name.split('/').pop()}-${record.version}.tgz`;
      if (record.integrity) record.resolved = `${registry}${name}/-/${file}`;
    }
    writeFileSync(copy, JSON.stringify(lock));
    run(install, { UV_THREADPOOL_SIZE: '1' });
  } catch {
    console.log('Not every package lies where it was looked for. Asking for each:');
    rmSync(copy, { force: true });
    run(install);
  } finally {
    rmSync(copy, { force: true });
  }
}
