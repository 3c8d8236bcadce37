import { globSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { minify } from 'terser';
import { compressedSize } from './compressed-size.ts';
import { joinChunks } from './join-chunks.ts';
import { run } from './run.ts';
import { slimFonts } from './slim-fonts.js';

/** What the first screen may download, compressed, its font included. */
const firstScreenLimit = 250 * 1000;

/**
 * Builds the app for one stage into www: `node tools/build.ts`, or `node tools/build.ts production`.
 * A stage's keys and hosts are read from the environment, so that none lies in the repository. With `--trial` they are made
 * up, and what comes out lies where nobody takes it for a release.
 */
const [stage = 'local', option] = process.argv.slice(2);
const isTrial = option === '--trial';
const settings = readSettings();
const place = isTrial ? 'node_modules/.cache/trial' : 'www';
/** A place that is named at the call gets a folder of its own for the pages. */
const www = isTrial ? join(place, 'browser') : place;
const define = `BUILD_SETTINGS=${JSON.stringify(JSON.stringify(settings))}`.replaceAll("'", `'"'"'`);
await run(
  `ng build --stats-json --configuration ${stage} --define '${define}'${isTrial ? ` --output-path ${place}` : ''}`,
);

const read = (name: string) => readFileSync(join(www, name), 'utf8');
refuseForeignSettings();
const record = join(place, 'browser-stats.json');
await joinChunks(www, JSON.parse(readFileSync(record, 'utf8')));
rmSync(record); // it names the machine's folders, and belongs to nobody's phone
await slimFonts(join(www, 'media'));
const fonts = globSync('media/*-latin-wght-normal*.woff2', { cwd: www });
askAtOnce(fonts);
await tighten();

const size = firstFiles().reduce((sum, name) => sum + compressedSize(join(www, name)), 0);
console.log(`The first screen downloads ${Math.round(size / 1000)} kB`);
if (size > firstScreenLimit) throw new Error(`The first screen may download ${firstScreenLimit / 1000} kB at most`);

/** Only those that the app reads: the machine may hold others, and whoever has the app can read what is built in. */
function readSettings(): Record<string, string | undefined> {
  const namesBehind = (call: string, file = 'src/environments/stage.production.ts') => {
    const calls = readFileSync(file, 'utf8').matchAll(new RegExp(`\\b${call}\\('(\\w+)'\\)`, 'g'));
    return [...calls].map(([, name]) => `ZELVO_${name}`);
  };
  const needed = namesBehind('setting');
  const valueOf = (name: string) => process.env[name] || (isTrial ? 'made-up.example' : undefined);
  // Those of the phone projects too: they are read only after the build.
  const ofProjects = ['capacitor.config.ts', 'tools/phone-settings.ts'].flatMap(file => namesBehind('setting', file));
  const missing = [...new Set([...needed, ...ofProjects])].filter(name => !valueOf(name));
  if (stage === 'production' && missing.length) throw new Error(`A release needs ${missing.join(', ')}`);
  return Object.fromEntries([...needed, ...namesBehind('optionalSetting')].map(name => [name, valueOf(name)]));
}

function refuseForeignSettings(): void {
  const foreign = Object.keys(process.env).filter(name => name.startsWith('ZELVO_') && !(name in settings));
  for (const script of globSync('*.js', { cwd: www })) {
    const found = foreign.find(name => read(script).includes(name));
    if (found) throw new Error(`${found} of this machine was built into the app`);
  }
}

/** A browser would look for the font only when the first text stands. */
function askAtOnce(fonts: string[]): void {
  const links = fonts.map(name => `<link rel="preload" href="${name}" as="font" type="font/woff2" crossorigin>`);
  writeFileSync(join(www, 'index.html'), read('index.html').replace('</head>', `${links.join('')}</head>`));
}

/** Whoever opens the app waits for the main bundle: a second look at it saves about a twentieth. */
async function tighten(): Promise<void> {
  for (const name of globSync('main-*.js', { cwd: www })) {
    const { code } = await minify(read(name), { module: true, compress: { passes: 2 } });
    if (!code) throw new Error(`${name} came out empty`);
    writeFileSync(join(www, name), code);
  }
}

/** All that the page names. The login screen must be in it: behind a bundle of its own it would wait for the first one. */
function firstFiles(): string[] {
  const named = read('index.html').matchAll(/(?:src|href)="([^":]+\.(?:js|css|woff2))"/g);
  const files = ['index.html', ...new Set([...named].map(([, name]) => name!))];
  if (!files.some(name => /["`]app-login["`]/.test(read(name))))
    throw new Error('The login screen is not in the main bundle');
  return files;
}
