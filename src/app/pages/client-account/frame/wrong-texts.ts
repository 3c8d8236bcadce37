import type { AbstractControl } from '@angular/forms';

/** What a screen says about each broken rule. */
type Texts = Record<string, string>;

/** All that is wrong with a field, once the person has been there. */
export const wrongTexts = (control: AbstractControl, texts: Texts): string[] =>
  control.showError() ? Object.keys(texts).flatMap(rule => (control.hasError(rule) ? texts[rule]! : [])) : [];

/** The same, but only what comes first among the texts. */
export const firstWrongText = (control: AbstractControl, texts: Texts): string[] =>
  wrongTexts(control, texts).slice(0, 1);
