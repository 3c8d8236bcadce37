import { run } from './run.ts';

/** The whole check: what one command prints is never mixed with another's, and the first failure decides. */
try {
  await run('npm run --silent generate');
  await sideBySide(
    'prettier --check --log-level warn .',
    'eslint .',
    'npm run --silent typecheck:node',
    'node tools/build.ts',
    'node tools/phone-lists.ts',
    'ng test --watch=false',
  );
  // The journeys come first: the trial takes what they leave of the machine.
  await sideBySide('playwright test', 'nice node tools/build.ts production --trial');
} catch (error) {
  console.error(`\n${error instanceof Error ? error.message : error}`);
  process.exit(1);
}

async function sideBySide(...checks: string[]): Promise<void> {
  const results = await Promise.allSettled(checks.map(run));
  const failed = results.find(result => result.status === 'rejected');
  if (failed) throw failed.reason;
}
