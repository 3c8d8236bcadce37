import { readFileSync } from 'node:fs';
import { brotliCompressSync } from 'node:zlib';

/** What a file weighs on its way to a browser. */
export function compressedSize(file: string): number {
  const content = readFileSync(file);
  return file.endsWith('.woff2') ? content.length : brotliCompressSync(content).length;
}
