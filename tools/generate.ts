import { run } from './run.ts';

await run('graphql-codegen --config codegen.ts --silent');
