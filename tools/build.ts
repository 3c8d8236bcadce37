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

/** The page with its style and its font, and the login screen's bundle with all that this one imports. */
function firstScreenFiles(): string[] {
  const read = (name: string) => readFileSync(join('www', name), 'utf8');
  const named = [...read('index.html').matchAll(/(?:src|href)="([^":]+\.(?:js|css))"/g)].map(([, name]) => name!);
  const login = globSync('*.js', { cwd: 'www' }).filter(name => /["`]app-login["`]/.test(read(name)));
  const files = new Set(['index.html']);
  const add = (name: string) => {
    if (files.has(name)) return;
    files.add(name);
    for (const [, imported] of read(name).matchAll(/(?:from|import)"\.\/([^"]+\.js)"/g)) add(imported!);
  };
  for (const name of [...named, ...login]) add(name);
  for (const name of globSync('media/*latin-wght-normal*.woff2', { cwd: 'www' })) {
    if (!name.includes('latin-ext')) files.add(name);
  }
  return [...files].map(name => join('www', name));
}
