import { Service } from '@angular/core';
import { forgetAtSignOut } from '@core/session';

/** What a worker has written to a client, by the names of the fields. */
export type Letter = Record<string, string>;

/** The letters that workers have begun, by their jobs: whoever is called away finds their words again. */
@Service()
export class ApplicationLetters extends Map<string, Letter> {
  constructor() {
    super();
    forgetAtSignOut(() => this.clear());
  }
}
