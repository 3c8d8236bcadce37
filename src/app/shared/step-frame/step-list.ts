import { computed, signal } from '@angular/core';
import { forgetAtSignOut } from '@core/session';

export interface Step {
  key: string;
  title: string;
  address: string;
  isShown: boolean;
  isDone: boolean;
}

/**
 * The steps of one wizard, owned by its service. Steps come, go and hide while people walk: ask for a neighbour at the
 * moment of the press, by the page's key. Next, previous, place and total know only the steps that are shown.
 */
export class StepList<Item extends Step = Step> {
  private readonly built = signal<Item[] | undefined>(undefined);
  readonly steps = computed(() => this.built() ?? this.template);
  /** False while only the template is there, whatever was changed in it. */
  isBuilt = false;
  readonly shown = computed(() => this.steps().filter(({ isShown }) => isShown));
  readonly total = computed(() => this.shown().length);
  readonly firstOpen = computed(() => this.shown().find(({ isDone }) => !isDone));

  /** The template stands in until the list is built, and again after a sign-out. */
  constructor(private readonly template: readonly Item[]) {
    forgetAtSignOut(() => {
      this.built.set(undefined);
      this.isBuilt = false;
    });
  }

  build(steps: Item[]): void {
    this.built.set(steps);
    this.isBuilt = true;
  }

  insert(step: Item, after: string): void {
    const place = this.indexOf(after) + 1;
    this.built.set([...this.steps().slice(0, place), step, ...this.steps().slice(place)]);
  }

  remove(key: string): void {
    this.built.set(this.steps().filter(step => step.key !== key));
  }

  update(key: string, changes: Partial<Pick<Step, 'isShown' | 'isDone' | 'address'>>): void {
    this.built.set(this.steps().map(step => (step.key === key ? { ...step, ...changes } : step)));
  }

  next(key: string): Item | undefined {
    return this.steps()
      .slice(this.indexOf(key) + 1)
      .find(({ isShown }) => isShown);
  }

  previous(key: string): Item | undefined {
    return this.steps()
      .slice(0, this.indexOf(key))
      .findLast(({ isShown }) => isShown);
  }

  /** Counted from 1. */
  place(key: string): number {
    return this.shown().findIndex(step => step.key === key) + 1;
  }

  private indexOf(key: string): number {
    const index = this.steps().findIndex(step => step.key === key);
    if (index < 0) throw new Error(`The wizard has no step "${key}"`);
    return index;
  }
}
