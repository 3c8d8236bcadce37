import { Service } from '@angular/core';
import { forgetAtSignOut } from '../session';
import { isDeepEqual } from '../util/equality';
import { isLost } from './lost';

/** All that was sent without an answer. */
interface Memory<Words> {
  sent: Words[];
  keep: (sent: Words[]) => unknown;
}

/** For what can be corrected before the next try. */
interface Correction<Result, Words> {
  words: Words;
  /** Other words than these have arrived: changes them, or tells the person. */
  correct: (arrived: Result) => Promise<Result>;
  /** One that outlives the app's end. */
  memory?: Memory<Words>;
}

/**
 * Sends what must not exist twice, though the back end would take it twice. After a send without an answer it looks for what
 * is there by now, then and before each further try: what has arrived counts as sent, and nothing is sent while it can't look.
 */
@Service()
export class SendOnce {
  /** By the key of what there can be only one of. */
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
    const { sent, keep } = correction?.memory ?? this.memoryOf<Words>(key);
    const arrived = sent.length ? await find(sent) : undefined;
    if (arrived) {
      const isCorrected = correction && !sent.every(one => isDeepEqual(one, words));
      // Any of them may stand there until the correction is answered.
      if (isCorrected) await keep([...sent, words]);
      const result = isCorrected ? await correction.correct(arrived) : arrived;
      await keep([]);
      return result;
    }
    await keep([words]);
    try {
      const result = await send();
      await keep([]);
      return result;
    } catch (failure) {
      const found = isLost(failure) && (await find([words]).catch(() => undefined));
      if (found || !isLost(failure)) await keep([]);
      if (found) return found;
      throw failure;
    }
  }

  /** For who begins anew: the same words may be meant a second time. */
  forget(key: string): void {
    this.unanswered.delete(key);
  }

  private memoryOf<Words>(key: string): Memory<Words> {
    const sent = (this.unanswered.get(key) ?? []) as Words[];
    return { sent, keep: all => this.unanswered.set(key, all) };
  }
}
