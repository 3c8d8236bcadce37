import { spawn } from 'node:child_process';

/** Runs a command to its end. Its output comes in one piece, so that commands can run side by side. */
export async function run(command: string): Promise<void> {
  const start = Date.now();
  const child = spawn(command, { shell: true, stdio: ['ignore', 'pipe', 'pipe'] });
  const output: Buffer[] = [];
  child.stdout.on('data', (part: Buffer) => output.push(part));
  child.stderr.on('data', (part: Buffer) => output.push(part));
  const code = await new Promise<number | null>(done => child.on('close', done));
  const seconds = ((Date.now() - start) / 1000).toFixed(1);
  console.log(`\n$ ${command}  (${seconds} s)\n${Buffer.concat(output).toString().trimEnd()}`);
  if (code !== 0) throw new Error(`"${command}" failed`);
}
