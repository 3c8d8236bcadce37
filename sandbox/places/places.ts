import type { Domain } from '../domain.ts';
import { suburbs } from './suburbs.ts';

export const domain: Domain = {
  routes: {
    'GET /search/suburb_search/:text': ({ params }) => {
      const text = ` ${params['text']!.trim()}`.toLowerCase();
      return suburbs.filter(({ address }) => ` ${address}`.toLowerCase().includes(text));
    },
  },
};
