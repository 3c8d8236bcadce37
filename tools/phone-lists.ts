import { cpSync, mkdirSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { run } from './run.ts';

/** Each phone project lists the plugins; Capacitor writes the lists from package.json, and they lie in the repository. */
const lists = [
  'android/capacitor.settings.gradle',
  'android/app/capacitor.build.gradle',
  'ios/App/CapApp-SPM/Package.swift',
];

// On a copy, since it puts an app into both projects: theirs must stay the release that `npm run phone` has made.
const copy = 'node_modules/.cache/phone-lists';
rmSync(copy, { recursive: true, force: true });
for (const file of ['package.json', 'capacitor.config.ts', 'ios/App/App.xcodeproj/project.pbxproj', ...lists])
  cpSync(file, join(copy, file));
for (const folder of ['www', 'android/app/src/main/assets']) mkdirSync(join(copy, folder), { recursive: true });
writeFileSync(join(copy, 'www/index.html'), '');
symlinkSync(resolve('node_modules'), join(copy, 'node_modules'), 'junction');

for (const name of ['APP_ID', 'LIVE_UPDATE_APP_ID', 'LIVE_UPDATE_PUBLIC_KEY'])
  process.env[`ZELVO_${name}`] ??= 'made.up';
process.env['NODE_OPTIONS'] = '--preserve-symlinks'; // so that the paths to the plugins begin as in the projects
await run(`cd ${copy} && cap update`);

const changed = lists.filter(list => readFileSync(join(copy, list), 'utf8') !== readFileSync(list, 'utf8'));
for (const list of changed) cpSync(join(copy, list), list);
if (changed.length)
  throw new Error(
    `Commit ${changed.join(', ')}, and see what the README of the new plugin wants of both phone projects`,
  );
