import { spawn } from 'node:child_process';
import { startSandbox } from '../sandbox/server.ts';

const port = process.env['PORT'] ?? '8100';
const sandbox = await startSandbox();
const server = spawn(`npm run generate && ng serve --port ${Number(port)}`, {
  shell: true,
  stdio: 'inherit',
  env: { ...process.env, SANDBOX: sandbox.url },
});
console.log(`The sandbox's controls: http://localhost:${port}/_sandbox`);
server.on('exit', code => process.exit(code ?? 0));
