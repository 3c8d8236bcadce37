import { spawn } from 'node:child_process';
import { startSandbox } from '../sandbox/server.ts';
import { run } from './run.ts';

const port = process.env['PORT'] ?? '8100';
await run('npm run --silent generate');
const sandbox = await startSandbox();
const server = spawn('ng', ['serve', '--port', port], {
  stdio: 'inherit',
  env: { ...process.env, SANDBOX: sandbox.url },
});
console.log(`The sandbox's controls: http://localhost:${port}/_sandbox`);
server.on('exit', code => process.exit(code ?? 0));

// Left behind, the server would keep the port for itself. An npm that is killed takes only the shell between us along.
const parent = process.ppid;
const stop = () => server.kill();
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.on(signal, stop);
setInterval(() => process.ppid === parent || stop(), 1000);
