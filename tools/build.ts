import { globSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { compressedSize } from './compressed-size.ts';
import { run } from './run.ts';

/** What the first screen may download, compressed, its font included. */
const firstScreenLimit = 250 * 1000;

/**
 * Builds the app for one stage into www: `node tools/build.ts`, or `node tools/build.ts production`.
 * A stage's keys and hosts are read from the environment, so that none lies in the repository.
 */
const stage = process.argv[2] ?? 'local';
const settings = Object.fromEntries(
  Object.entries(process.env).filter(([name]) => name.startsWith('ZELVO_')),
) as Record<string, string>;
if (stage === 'production' && !settings['ZELVO_BASE_URL']) throw new Error('ZELVO_BASE_URL names the back end');
const define = `BUILD_SETTINGS=${JSON.stringify(JSON.stringify(settings))}`.replaceAll("'", `'"'"'`);
await run(`ng build --configuration ${stage} --define '${define}'`);

const size = firstScreenFiles().reduce((sum, file) => sum + compressedSize(file), 0);
console.log(`The first screen downloads ${Math.round(size / 1000)} kB`);
if (size > firstScreenLimit) throw new Error(`The first screen may download ${firstScreenLimit / 1000} kB at most`);

function firstScreenFiles(): string[] {
  const page = readFileSync('www/index.html', 'utf8');
  const named = [...page.matchAll(/(?:src|href)="([^":]+\.(?:js|css))"/g)].map(([, name]) => name!);
  const fonts = globSync('media/*latin-wght-normal*.woff2', { cwd: 'www' }).filter(name => !name.includes('latin-ext'));
  return ['index.html', ...new Set(named), ...fonts].map(name => join('www', name));
}
