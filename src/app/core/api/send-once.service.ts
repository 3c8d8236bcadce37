import { Service } from '@angular/core';
import { forgetAtSignOut } from '../session';
import { isDeepEqual } from '../util/equality';
import { isLost } from './lost';

/** For what can be corrected before the next try. */
interface Correction<Result, Words> {
  words: Words;
  /** Other words than these have arrived: changes them, or tells the person. */
  correct: (arrived: Result) => Promise<Result>;
}

/**
 * Sends what must not exist twice, though the back end would take it twice. After a send without an answer it looks for what
 * is there by now, then and before each further try: what has arrived counts as sent, and nothing is sent while it can't look.
 */
@Service()
export class SendOnce {
  /** All that was sent without an answer, by the key of what there can be only one of. */
  private readonly unanswered = new Map<string, unknown[]>();

  constructor() {
    forgetAtSignOut(() => this.unanswered.clear());
  }

  /** The key joins the ids by which `find` recognises for certain what was sent. */
  async run<Result, Words = undefined>(
    key: string,
    send: () => Promise<Result>,
    find: (sent: Words[]) => Promise<Result | null | undefined>,
    correction?: Correction<Result, Words>,
  ): Promise<Result> {
    const words = correction?.words as Words;
    const sent = this.unanswered.get(key) as Words[] | undefined;
    const arrived = sent && (await find(sent));
    if (arrived) {
      const isCorrected = correction && !sent.every(one => isDeepEqual(one, words));
      // Any of them may stand there until the correction is answered.
      if (isCorrected) this.unanswered.set(key, [...sent, words]);
      return this.settle(key, isCorrected ? await correction.correct(arrived) : arrived);
    }
    this.unanswered.set(key, [words]);
    try {
      return this.settle(key, await send());
    } catch (failure) {
      const found = isLost(failure) && (await find([words]).catch(() => undefined));
      if (found || !isLost(failure)) this.unanswered.delete(key);
      if (found) return found;
      throw failure;
    }
  }

  private settle<Result>(key: string, result: Result): Result {
    this.unanswered.delete(key);
    return result;
  }
}
