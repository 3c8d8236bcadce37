import { globSync } from 'node:fs';
import { run } from './run.ts';

if (globSync('src/**/*.graphql').length) await run('graphql-codegen --config codegen.ts --silent');
