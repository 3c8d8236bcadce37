import { globSync, statSync } from 'node:fs';

const changedAt = (file: string) => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0;

/** With an old build, journeys would pass on code that nobody has any more. */
export default function refuseOldBuild(): void {
  const built = changedAt('www/index.html');
  const sources = globSync('src/**/*.*', { exclude: ['**/*.spec.ts'] });
  if (sources.some(file => changedAt(file) > built))
    throw new Error('www/ is missing or older than src/: run "npm run build" first.');
}
