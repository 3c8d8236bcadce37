/*
 * Finds suburbs by the words typed so far, in whatever order they come.
 */
import type { Domain } from '../domain.ts';
import { suburbs } from './suburbs.ts';

export const domain: Domain = {
  routes: {
    'GET /search/suburb_search/:text': ({ params }) => {
      const words = params['text']!.trim().toLowerCase().split(/\s+/);
      // The space put before both sides ties a match to the start of a word: 'syd' finds Sydney,
      // 'ney' does not.
      return suburbs.filter(({ address }) => words.every(word => ` ${address}`.toLowerCase().includes(` ${word}`)));
    },
  },
};
