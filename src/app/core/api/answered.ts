/** Maintenance or a lost session ended the request on its way. The person knows about it already. */
export class RequestEndedError extends Error {
  readonly requestEnded = true;

  constructor() {
    super('The request ended without an answer');
  }
}

/** For callers who can't go on without the answer: a request that was ended on its way is a failure to them. */
export async function answered<Answer>(request: Promise<Answer | undefined>): Promise<Answer> {
  const answer = await request;
  if (answer === undefined) throw new RequestEndedError();
  return answer;
}
