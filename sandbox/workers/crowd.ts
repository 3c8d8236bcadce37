/*
 * Fills the user store with invented workers. Everything about a worker follows from the index,
 * either by arithmetic or through chance and oneOf, which draw by name, so each run gives the same
 * crowd. Changing a list or the text of a question changes the workers drawn from it.
 */
import type { Users, WorkerRecord } from '../accounts/users.ts';
import { suburbs } from '../places/suburbs.ts';
import { chance, oneOf } from './chance.ts';
import { faceOf } from './faces.ts';

const women = `Amelia Bronte Chloe Divya Elena Fatima Georgia Harriet Ingrid Jasmine Keira Leila Molly Nina Paige Rania
  Sienna Tahlia Yuki Zara`.split(/\s+/);
const men = `Arjun Blake Connor Diego Ethan Farid Gavin Hugo Isaac Joel Kenji Liam Marco Nathan Oscar Pavel Ravi
  Sione Toby Viktor`.split(/\s+/);
const lastNames = `Adams Bianchi Carter Dang Ellis Ferreira Gupta Hughes Ibrahim Jansen Kelly Lombardi Murray Nguyen
  Olsen Papas Quinn Rossi Singh Taylor Usman Vella Wong Xu Young Zammit Baker Costa Dixon Evans Fraser Grant Hale
  Irwin James Khoury Lewis Mason Novak Pham`.split(/\s+/);
/**
 * Pairs listed twice are drawn twice as often: Personal with Social comes up for about 2 in 8
 * workers.
 */
const kindsOfWork = [
  ['Personal', 'Social'],
  ['Personal', 'Social'],
  ['Social'],
  ['Personal'],
  ['Nurse'],
  ['Nurse', 'Personal'],
  ['Allied'],
  ['Allied', 'Social'],
] as const;
const beginnings = [
  'I have supported people at home for nine years, most of them over 70.',
  'I came to this work after looking after my grandmother.',
  'I like getting people out of the house: the markets, the beach, a footy match.',
  'I have worked in group homes and now support people in their own.',
  'I study part-time and keep my mornings free for the people I support.',
];
const endings = [
  'I am calm, punctual and happy to cook what you like to eat, from dal to a Sunday roast.',
  'I listen first, and I tell you early when something changes.',
  'Tell me what a good day looks like for you, and we will start there.',
  'I bring patience, a clean car and a bad sense of humour.',
];
/**
 * Relies on the order of suburbs: the first ten have to be the ones around Sydney.
 */
const [sydney, elsewhere] = [suburbs.slice(0, 10), suburbs.slice(10)];

/**
 * Workers by rule: more than half of them around Sydney, where the sandbox's clients live, the others all over. There are
 * names for 1600, counted from 0.
 */
export function addCrowd(users: Users, from = 0, to = 210): void {
  for (let index = from; index < to; index++) {
    const isWoman = index % 2 === 0;
    const firstName = (isWoman ? women : men)[(index >> 1) % 20]!;
    // First names repeat every 40 indexes, and each round moves the last name on by 3. Indexes 0
    // and 40 share a first name but take last names 0 and 3. As 3 and 40 have no common factor, a
    // pair returns only after 40 rounds, or 1600 workers.
    const lastName = lastNames[(7 * index + 3 * Math.floor(index / 40)) % 40]!;
    const name = `${firstName} ${lastName}`;
    const isFarAway = index % 5 > 2;
    // Numbers the far-away workers without gaps: indexes 3, 4, 8 and 9 give 3, 4, 5 and 6, so they
    // go through the other suburbs in turn.
    const turn = 2 * Math.floor(index / 5) + (index % 5);
    const { suburb } = isFarAway ? elsewhere[turn % elsewhere.length]! : oneOf(sydney, name, 'suburb');
    // Squaring favours few reviews: a draw of 0.5 gives 6, one below 0.2 gives none, and 23 is the
    // most. About 75% of the stars are 5, 20% are 4 and 5% are 3.
    const stars = Array.from({ length: Math.floor(chance(name, 'reviews') ** 2 * 24) }, (_, review) =>
      chance(name, `review ${review}`) < 0.75 ? 5 : chance(name, `review ${review}`) < 0.95 ? 4 : 3,
    );
    const worker = users.add(`${name.toLowerCase().replace(' ', '.')}@example.com`, name, 'Carer', {
      suburb,
      gender: isWoman ? 'female' : 'male',
      worker: {
        about: `${oneOf(beginnings, name, 'beginning')} ${oneOf(endings, name, 'end')}`,
        myType: [...oneOf(kindsOfWork, name, 'kind of work')],
        ratings: stars.map((value, review) => ({ id: String(review + 1), value })),
        currentWorkingWithChildrenCheck: chance(name, 'children') < 0.7,
      } as WorkerRecord,
    });
    // Set after add, because the address needs the uuid of the finished user.
    worker.avatar = faceOf(worker);
  }
}
