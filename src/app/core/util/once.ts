/** Work whose result serves everybody from then on. After a failure, the next one who asks starts it again. */
export function once<Result>(work: () => Promise<Result>): () => Promise<Result> {
  let result: Promise<Result> | undefined;
  return () =>
    (result ??= work().catch((failure: unknown) => {
      result = undefined;
      throw failure;
    }));
}
