/*
 * Serves the files in the welcome folder beside this module, with a content type chosen by
 * extension, and answers 404 for a name that does not exist.
 */
import { existsSync, readFileSync } from 'node:fs';
import { basename, extname, join } from 'node:path';
import { Answer, type Domain } from '../domain.ts';

const fileTypes: Record<string, string> = {
  '.m3u8': 'application/x-mpegURL',
  '.m4s': 'video/mp4',
  '.mp4': 'video/mp4',
  '.jpg': 'image/jpeg',
};

/** In place of the outside host of videos. */
export const domain: Domain = {
  routes: {
    'GET /videos/welcome/:file': ({ params }) => {
      // Drops leading directories, so 'a/b.mp4' is looked up as 'b.mp4'.
      const name = basename(params['file']!);
      const file = join(import.meta.dirname, 'welcome', name);
      if (!existsSync(file)) return new Answer(404);
      return new Blob([readFileSync(file)], { type: fileTypes[extname(name)] });
    },
  },
};
