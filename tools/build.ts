import { globSync, mkdirSync, readFileSync, renameSync } from 'node:fs';
import { join } from 'node:path';
import { run } from './run.ts';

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
await run(`ng build --configuration ${stage} --define '${define}'${isTrial ? ` --output-path ${place}` : ''}`);
refuseForeignSettings();
if (stage === 'production') keepSourceMaps();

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
    const content = readFileSync(join(www, script), 'utf8');
    const found = foreign.find(name => content.includes(name));
    if (found) throw new Error(`${found} of this machine was built into the app`);
  }
}

/** With them a crash in the field leads back to a line that somebody wrote. They don't ship, and no later build removes them. */
function keepSourceMaps(): void {
  const home = isTrial ? join(place, 'source-maps') : 'source-maps';
  mkdirSync(home, { recursive: true });
  for (const map of globSync('*.js.map', { cwd: www })) renameSync(join(www, map), join(home, map));
}
