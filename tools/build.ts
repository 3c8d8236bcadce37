import { globSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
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
const settings = readSettings();
if (stage === 'production' && !settings['ZELVO_BASE_URL']) throw new Error('ZELVO_BASE_URL names the back end');
const define = `BUILD_SETTINGS=${JSON.stringify(JSON.stringify(settings))}`.replaceAll("'", `'"'"'`);
await run(`ng build --configuration ${stage} --stats-json --define '${define}'`);

const read = (name: string) => readFileSync(join('www', name), 'utf8');
refuseForeignSettings();
const scripts = firstScripts();
const fonts = globSync('media/*-latin-wght-normal*.woff2', { cwd: 'www' });
askAtOnce(scripts, fonts);

const styles = globSync('*.css', { cwd: 'www' });
const size = ['index.html', ...styles, ...scripts, ...fonts].reduce(
  (sum, name) => sum + compressedSize(join('www', name)),
  0,
);
console.log(`The first screen downloads ${Math.round(size / 1000)} kB`);
if (size > firstScreenLimit) throw new Error(`The first screen may download ${firstScreenLimit / 1000} kB at most`);

/** Only those that the app reads: the machine may hold others, and whoever has the app can read what is built in. */
function readSettings(): Record<string, string | undefined> {
  const reader = readFileSync('src/environments/stage.production.ts', 'utf8');
  const names = [...reader.matchAll(/\bsetting\('(\w+)'\)/g)].map(([, name]) => `ZELVO_${name}`);
  return Object.fromEntries(names.map(name => [name, process.env[name]]));
}

function refuseForeignSettings(): void {
  const foreign = Object.keys(process.env).filter(name => name.startsWith('ZELVO_') && !(name in settings));
  for (const script of globSync('*.js', { cwd: 'www' })) {
    const found = foreign.find(name => read(script).includes(name));
    if (found) throw new Error(`${found} of this machine was built into the app`);
  }
}

/** The scripts of the login screen, with all that they import: each would otherwise wait until the one before has run. */
function firstScripts(): string[] {
  const { outputs } = JSON.parse(read('browser-stats.json')) as {
    outputs: Record<string, { entryPoint?: string; imports: { path: string; kind: string }[] }>;
  };
  rmSync('www/browser-stats.json');
  const phone = stage === 'production' ? 'browser-phone' : 'pretend-phone';
  const found = new Set<string>();
  const add = (name: string) => {
    if (found.has(name)) return;
    found.add(name);
    for (const { path, kind } of outputs[name]!.imports) if (kind !== 'dynamic-import') add(path);
  };
  for (const source of ['main.ts', `app/core/device/${phone}.ts`, 'app/pages/login/login.module.ts']) {
    const [name] = Object.entries(outputs).find(([, { entryPoint }]) => entryPoint === `src/${source}`) ?? [];
    if (!name) throw new Error(`${source} has no bundle of its own`);
    add(name);
  }
  return [...found];
}

function askAtOnce(scripts: string[], fonts: string[]): void {
  const links = [
    ...scripts.map(name => `<link rel="modulepreload" href="${name}">`),
    ...fonts.map(name => `<link rel="preload" href="${name}" as="font" type="font/woff2" crossorigin>`),
  ];
  writeFileSync('www/index.html', read('index.html').replace('</head>', `${links.join('')}</head>`));
}
