import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Domain } from '../domain.ts';

const read = (name: string) => readFileSync(join(import.meta.dirname, name), 'utf8');

/** Stands in for the vendor whose view takes card numbers and gives a token for each. */
export const domain: Domain = {
  routes: {
    'GET /card-entry/express-checkout.js': () =>
      new File([read('express-checkout.js')], 'express-checkout.js', { type: 'text/javascript' }),
    'GET /card-entry/view': () => read('view.html'),
  },
};
