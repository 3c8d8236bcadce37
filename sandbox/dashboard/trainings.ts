/*
 * Keeps in memory which trainings each worker still has to do and when each was completed, both by
 * user id. Completing one takes it out of the first map and notes its time in the second, and the
 * documents tile is built from what is left in the first.
 */
import { type User, Users } from '../accounts/users.ts';
import type { World } from '../world.ts';

export type Training = 'sirs' | 'wcc';

const items = {
  sirs: {
    id: 'serious_incident_response_scheme',
    title: 'Serious Incident Response Scheme',
    body: 'Learn how to recognise and report serious incidents. It takes about ten minutes.',
    order: 1,
  },
  wcc: {
    id: 'code_of_conduct',
    title: 'Code of conduct',
    body: 'Read what everybody who supports older people has agreed to.',
    order: 2,
  },
};

/** Which trainings workers still have to do, by the worker's id. */
export class Trainings {
  readonly due = new Map<string, Set<Training>>();
  private readonly completed = new Map<string, Partial<Record<Training, string>>>();
  private readonly world: World;

  constructor(world: World) {
    this.world = world;
    // Only this worker starts with something due. Others have no entry, which the methods below
    // read as nothing to do.
    this.due.set(world.get(Users).named('priya.nair@example.com').id, new Set(['sirs', 'wcc']));
  }

  /** Gives when each training was completed. */
  complete({ id }: User, training: Training): Partial<Record<Training, string>> {
    this.due.get(id)?.delete(training);
    // The copy keeps the times of other trainings; completing the same one again replaces its
    // time.
    const times = { ...this.completed.get(id), [training]: this.world.now().toISOString() };
    this.completed.set(id, times);
    return times;
  }

  /** As the documents tile shows them. */
  itemsOf({ id }: User) {
    // A Set keeps its insertion order, so `sirs` comes before `wcc` while both are due.
    return [...(this.due.get(id) ?? [])].map(training => ({
      ...items[training],
      ctaText: 'Start training',
      ctaLink: `https://web.zelvo.example/educate-support-worker/${training}/step1`,
    }));
  }
}
