import { DestroyRef, inject, Service } from '@angular/core';
import { forgetAtSignOut, injectReloadLuggage } from '@core/session';

/** What stands in the box of each chat. People leave in the middle of a sentence, to look something up. */
@Service()
export class UnsentTexts {
  private texts: Record<string, string> = injectReloadLuggage('unsent-texts', () => this.texts) ?? {};

  constructor() {
    forgetAtSignOut(() => (this.texts = {}));
  }

  /**
   * A chat's own text. What its person still keeps after their sign-out reaches nobody; what a box that has gone keeps, not
   * who has written in a new one since.
   */
  injectOf(channelUrl: string) {
    const { texts } = this;
    const page = inject(DestroyRef);
    const read = () => texts[channelUrl] ?? '';
    let own = read();
    const keep = (text: string) => {
      if (page.destroyed && read() !== own) return;
      texts[channelUrl] = own = text.trim() && text;
    };
    return { read, keep };
  }
}
