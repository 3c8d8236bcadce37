import { hash } from 'node:crypto';

/** A number from 0 to 1 that looks drawn by lot, and is the same for the same name and question each time. */
export const chance = (name: string, question: string) =>
  parseInt(hash('sha1', `${name} ${question}`).slice(0, 8), 16) / 2 ** 32;

export const oneOf = <Item>(items: readonly Item[], name: string, question: string): Item =>
  items[Math.floor(chance(name, question) * items.length)]!;
