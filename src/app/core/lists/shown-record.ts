import { computed, inject, signal } from '@angular/core';
import { describeFailure } from '../api';
import type { Text } from '../overlays/markup';
import { OverlaysService } from '../overlays/overlays.service';
import { Latest } from '../util/latest';

/** The record that a page shows. Only the newest question counts, and a failure leaves what is there. */
export class ShownRecord<Value> {
  private readonly overlays = inject(OverlaysService);
  private readonly latest = new Latest();
  private readonly shown = signal<Value | undefined>(undefined);
  private readonly isMissing = signal(false);

  readonly value = this.shown.asReadonly();
  /** The moment to offer another try: there is nothing to see, and nothing on its way. */
  readonly hasFailed = computed(() => this.isMissing() && this.shown() === undefined);

  /**
   * With `isQuiet` a failure is only offered another try, for what may lie out of sight. `words` take the place of the common
   * ones for it.
   */
  constructor(
    private readonly read: () => Promise<Value | null | undefined>,
    private readonly options: { isQuiet?: boolean; words?: Text } = {},
  ) {}

  readonly load = async (): Promise<void> => {
    this.isMissing.set(false);
    try {
      await this.ask();
    } catch (failure) {
      this.isMissing.set(true);
      if (this.options.isQuiet) console.error('A part of the page could not be read:', describeFailure(failure));
      else await this.overlays.tellFailure(failure, this.options.words);
    }
  };

  /** Brings in what has changed elsewhere. Nobody asked for it, so nobody is told when that fails. */
  async catchUp(): Promise<void> {
    if (this.shown() === undefined) return;
    await this.ask().catch(failure => console.error('The page could not catch up:', describeFailure(failure)));
  }

  update(change: (value: Value) => Value): void {
    this.shown.update(value => value && change(value));
  }

  /** Drops the answer that is on its way. */
  drop(): void {
    this.latest.drop();
  }

  private async ask(): Promise<void> {
    const answer = await this.latest.ask(async () => ({ value: await this.read() }));
    if (!answer) return;
    if (answer.value == null) this.isMissing.set(true);
    else this.shown.set(answer.value);
  }
}
