import type { HttpErrorResponse } from '@angular/common/http';
import { RequestEndedError } from './graphql-errors';

/** For callers who can't go on without the answer: a request that was ended on its way is a failure to them. */
export async function answered<Answer>(request: Promise<Answer | undefined>): Promise<Answer> {
  const answer = await request;
  if (answer === undefined) throw new RequestEndedError('The request ended without an answer');
  return answer;
}

/** Like `answered`, for callers who read the reason of a failure: it rejects with the body that the back end sent, and its cause. */
export function bodyOf<Body>(request: Promise<Body | undefined>): Promise<Body> {
  return answered(
    request.catch((failure: HttpErrorResponse) => {
      throw { ...failure.error, cause: failure };
    }),
  );
}
