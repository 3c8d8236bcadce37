import { computed, inject, signal } from '@angular/core';
import { describeFailure, isNotFound } from '../api';
import { OverlaysService } from '../overlays/overlays.service';
import { notice } from '../overlays/plain-alerts';
import { injectOwnPage } from '../routes/own-page';
import { isDeepEqual } from '../util/equality';
import { Latest } from '../util/latest';

type Words = Parameters<OverlaysService['tellFailure']>[1];

interface Options<Value> {
  /** For an alert when there is nothing to see. Without it, the page alone says so, in its place. */
  words?: Words | ((failure: unknown) => Words);
  /** What the person could say yes to: price, hours, times. Nothing while they are not asked. */
  agreedTo?: (value: Value) => unknown;
  /** Over the word that it has changed, such as "This agreement has changed". */
  changedTitle?: string;
}

/**
 * The record that a page or a dialog shows. Only the newest question counts, and a failure leaves what is there. What
 * somebody could agree to never changes in silence, and a yes goes to what they have read.
 */
export class ShownRecord<Value> {
  private readonly overlays = inject(OverlaysService);
  private readonly ownPage = injectOwnPage();
  private readonly latest = new Latest();
  private readonly shown = signal<Value | undefined>(undefined);
  private readonly isMissing = signal(false);

  readonly value = this.shown.asReadonly();
  /** The moment to offer another try: there is nothing to see, and nothing on its way. */
  readonly hasFailed = computed(() => this.isMissing() && this.shown() === undefined);
  /** The back end knows no such record, or none any more. */
  readonly isGone = signal(false);

  constructor(
    private readonly read: () => Promise<Value | null | undefined>,
    private readonly options: Options<Value> = {},
  ) {}

  /** Also for what has changed elsewhere. Where something stands already nobody asked for it, and nobody is told when it fails. */
  readonly load = (): Promise<void> => this.ask(this.options.words !== undefined && this.shown() === undefined);

  /** After a pull, which is told when it fails. */
  readonly refresh = (): Promise<void> => this.ask(true);

  /** Gives nothing for what is no longer true: until it is read anew, there is nothing to see. */
  update(change: (value: Value) => Value | undefined): void {
    this.shown.update(value => value && change(value));
  }

  /** Drops the answer that is on its way. */
  drop(): void {
    this.latest.drop();
  }

  /**
   * Sends a yes to what the person has read, and is true once it stands. The record is read once more before: when it is not
   * as it was, they are told, see it as it is now, and nothing is sent.
   */
  async agree(send: () => Promise<unknown>, isGiven: (standing?: Value) => boolean, read = this.shown()) {
    this.drop();
    const standing = await this.look();
    const terms = this.termsOf(standing);
    const isAsRead = terms !== undefined && isDeepEqual(this.termsOf(read), terms);
    this.show(standing);
    if (isGiven(standing ?? undefined)) return true;
    if (isAsRead) return this.answer(send, isGiven);
    await this.tellChanged();
    return false;
  }

  /** The same for a no or an ending, which needs no look before. One's own answer that stands there already counts as given. */
  async answer(send: () => Promise<unknown>, isGiven: (standing?: Value) => boolean): Promise<boolean> {
    try {
      await send();
      return true;
    } catch (failure) {
      const standing = await this.look().catch(() => {
        throw failure;
      });
      if (isGiven(standing ?? undefined)) return true;
      if (!isNotFound(failure)) throw failure;
      this.show(standing);
      await this.tellChanged();
      return false;
    }
  }

  /** Gives nothing where the back end knows no such record any more. */
  private look(): Promise<Value | null | undefined> {
    return this.read().catch((failure: unknown) => {
      if (isNotFound(failure)) return null;
      throw failure;
    });
  }

  private async ask(isTold: boolean): Promise<void> {
    this.isMissing.set(false);
    try {
      const answer = await this.latest.ask(async () => ({ value: await this.read() }));
      if (!answer) return;
      const [before, terms] = [this.termsOf(this.shown()), this.termsOf(answer.value)];
      // Also when they were not asked before: a button that says yes may have come under their finger.
      const isChanged = this.shown() !== undefined && terms !== undefined && !isDeepEqual(before, terms);
      // Whoever has left the page meanwhile is told at their return, when it is read anew.
      if (isChanged && !this.ownPage.isOnTop()) return;
      this.show(answer.value);
      if (isChanged) await this.tellChanged();
    } catch (failure) {
      this.isMissing.set(true);
      console.error('The page could not be filled:', describeFailure(failure));
      const { words } = this.options;
      if (!isTold || !this.ownPage.isOnTop()) return;
      await this.overlays.tellFailure(failure, typeof words === 'function' ? words(failure) : words);
    }
  }

  private show(value: Value | null | undefined): void {
    this.isGone.set(value == null);
    this.isMissing.set(value == null);
    if (value != null) this.shown.set(value);
  }

  private termsOf(value: Value | null | undefined): unknown {
    return value == null ? undefined : this.options.agreedTo?.(value);
  }

  private async tellChanged(): Promise<void> {
    const { changedTitle = 'This has changed' } = this.options;
    const isAsked = !this.isGone() && this.termsOf(this.shown()) !== undefined;
    const text = isAsked ? 'Please read it again before you answer.' : 'There is nothing left to answer.';
    // Nobody waits until it is read: what covers the page while an answer is sent would lie below it.
    await this.overlays.alert(notice(changedTitle, text));
  }
}
