/** While the work runs, asking for it again gives the same promise and starts nothing. */
export class SingleFlight<Result = void> {
  private flight?: Promise<Result>;

  run(work: () => Promise<Result>): Promise<Result> {
    return (this.flight ??= work().finally(() => (this.flight = undefined)));
  }
}
