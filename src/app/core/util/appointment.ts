import { now, onDevice } from '../dates';

/** Work for when a moment comes. A new one takes the place of the last. */
export class Appointment {
  private timer?: ReturnType<typeof setTimeout>;

  /** What is over by now, needs no work any more. */
  make(time: string | null | undefined, work: () => void): void {
    this.cancel();
    const wait = onDevice(time).diff(now()).toMillis();
    if (wait > 0) this.timer = setTimeout(work, wait);
  }

  cancel(): void {
    clearTimeout(this.timer);
  }
}
