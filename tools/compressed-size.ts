import { readFileSync } from 'node:fs';
import { gzipSync } from 'node:zlib';

/** What a file weighs on its way to the phone. */
export function compressedSize(file: string): number {
  const content = readFileSync(file);
  return file.endsWith('.woff2') ? content.length : gzipSync(content, { level: 9 }).length;
}
