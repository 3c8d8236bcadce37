import { Service } from '@angular/core';
import { Delivery } from '@core/api';
import { forgetAtSignOut } from '@core/session';

/** What a worker has written to a client, by the names of the fields, and the way on which it goes. */
export class Letter {
  texts: Record<string, string> = {};
  readonly delivery = new Delivery<unknown>();
}

/** The letters that workers have begun, one a job: whoever is called away finds their words again. */
@Service()
export class ApplicationLetters {
  private readonly letters = new Map<string, Letter>();

  constructor() {
    forgetAtSignOut(() => this.letters.clear());
  }

  of(jobId: string): Letter {
    const letter = this.letters.get(jobId) ?? new Letter();
    this.letters.set(jobId, letter);
    return letter;
  }

  /** It has arrived. */
  drop(jobId: string): void {
    this.letters.delete(jobId);
  }
}
