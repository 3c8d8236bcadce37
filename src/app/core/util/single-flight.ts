import { tellDropped } from './dropped-press';

const presses = ['click', 'submit'];

/** While the work runs, asking for it again gives the same promise and starts nothing. */
export class SingleFlight<Result = void> {
  private flight?: Promise<Result>;

  run(work: () => Promise<Result>): Promise<Result> {
    // What the app asks for by itself is shared, not dropped.
    const isPress = presses.includes(window.event?.type ?? '');
    if (this.flight && isPress) tellDropped('SingleFlight', 'what the press before began is still running', work);
    return (this.flight ??= work().finally(() => (this.flight = undefined)));
  }
}
