import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { type AddressInfo, createServer } from 'node:net';
import { run } from './run.ts';

const port = Number(process.env['PORT'] ?? 8100);
if (!(await findFree(port))) {
  console.error(
    `Port ${port} is taken, perhaps by another "npm start". "PORT=${port + 100} npm start" takes another one.`,
  );
  process.exit(1);
}
await run('npm run --silent generate');

const env = { ...process.env, SANDBOX_PORT: `${await findFree(0)}` };
const begin = (command: string, ...options: string[]) => spawn(command, options, { stdio: 'inherit', env });
const servers = [
  begin('node', '--watch-path=sandbox', '--watch-preserve-output', 'sandbox/server.ts'),
  begin('graphql-codegen', '--watch'),
  begin('ng', 'serve', '--port', `${port}`),
];
console.log(`The sandbox's controls: http://localhost:${port}/_sandbox`);

// Left behind, a server would keep its port for itself. An npm that is killed takes only the shell between us along.
const stop = () => servers.forEach(server => server.kill());
for (const server of servers) server.on('exit', stop);
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.on(signal, stop);
const parent = process.ppid;
setInterval(() => process.ppid === parent || stop(), 1000).unref();

/** Nothing when the port is taken; 0 asks for any. */
async function findFree(port: number): Promise<number | undefined> {
  const server = createServer().listen(port, 'localhost');
  try {
    await once(server, 'listening');
    return (server.address() as AddressInfo).port;
  } catch {
    return undefined;
  } finally {
    server.close();
  }
}
