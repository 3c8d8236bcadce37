import { Service } from '@angular/core';
import { forgetAtSignOut, injectReloadLuggage } from '@core/session';

/** What stands in the box of each chat. People leave in the middle of a sentence, to look something up. */
@Service()
export class UnsentTexts {
  private texts: Record<string, string> = injectReloadLuggage('unsent-texts', () => this.texts) ?? {};

  constructor() {
    forgetAtSignOut(() => (this.texts = {}));
  }

  /** A chat's own text. What its person still keeps after their sign-out reaches nobody. */
  of(channelUrl: string) {
    const { texts } = this;
    return {
      read: () => texts[channelUrl] ?? '',
      keep: (text: string) => void (texts[channelUrl] = text.trim() && text),
    };
  }
}
