import { HttpErrorResponse } from '@angular/common/http';
import { isRequestEnded } from './graphql-errors';

/** Whether the answer was lost on its way, so that nobody here knows if the back end did what it was asked to do. */
export function isUnanswered(failure: unknown): boolean {
  if (isRequestEnded(failure)) return false;
  if (failure instanceof HttpErrorResponse) return failure.status === 0 || failure.status >= 500;
  if ((failure as Error | undefined)?.name === 'TimeoutError') return true;
  const errors = Array.isArray(failure)
    ? failure
    : (failure as { graphQLErrors?: unknown[] } | undefined)?.graphQLErrors;
  return errors?.length === 0;
}

/**
 * Sends what must not exist twice, though the back end would take it twice. After a send without an answer it looks for what
 * is there by now, then and before each further try: what has arrived counts as sent. One for each thing to be sent.
 */
export class Delivery<Result> {
  private isUnsure: boolean;

  /** Unsure from the start is who can't know whether the same was sent before. */
  constructor(isUnsure = false) {
    this.isUnsure = isUnsure;
  }

  /** `find` gives what an earlier send has left at the back end, or nothing. */
  async run(send: () => Promise<Result>, find: () => Promise<Result | null | undefined>): Promise<Result> {
    // A failure to look is one of the person's action: sending blindly could make a second one.
    const arrived = this.isUnsure ? await find() : undefined;
    try {
      return this.settle(arrived ?? (await send()));
    } catch (failure) {
      if (!isUnanswered(failure)) throw failure;
      this.isUnsure = true;
      const found = await find().catch(() => undefined);
      if (!found) throw failure;
      return this.settle(found);
    }
  }

  private settle(result: Result): Result {
    this.isUnsure = false;
    return result;
  }
}
