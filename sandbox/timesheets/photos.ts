import { randomUUID } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';

/** A photo in a support note. Its address can't be guessed, since pictures load without a token. */
export interface NotePhoto {
  id: string;
  key: string;
  file: Blob;
  createdAt: Date;
  deletedAt?: Date;
  deletionReason?: string;
}

let lastId = 700;

export const toPhoto = (file: Blob, createdAt: Date): NotePhoto => ({
  id: String(++lastId),
  key: randomUUID(),
  file,
  createdAt,
});

export function drawnPhoto(name: 'seedlings' | 'garden' | 'breakfast', createdAt: Date): NotePhoto {
  const picture = readFileSync(join(import.meta.dirname, `photos/${name}.svg`));
  return toPhoto(new Blob([picture], { type: 'image/svg+xml' }), createdAt);
}
