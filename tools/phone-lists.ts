import { readFileSync } from 'node:fs';
import { run } from './run.ts';

/** Each phone project lists the plugins; Capacitor writes the lists from package.json, and they lie in the repository. */
const lists = [
  'android/capacitor.settings.gradle',
  'android/app/capacitor.build.gradle',
  'ios/App/CapApp-SPM/Package.swift',
];
const read = () => lists.map(list => readFileSync(list, 'utf8'));

const before = read();
for (const name of ['APP_ID', 'LIVE_UPDATE_APP_ID', 'LIVE_UPDATE_PUBLIC_KEY'])
  process.env[`ZELVO_${name}`] ??= 'made.up';
// Both look at the copy of the app in the phone projects, so that it has to be built before.
await run('cap copy');
await run('cap update');
const changed = lists.filter((_, place) => read()[place] !== before[place]);
if (changed.length)
  throw new Error(
    `Commit ${changed.join(', ')}, and see what the README of the new plugin wants of both phone projects`,
  );
