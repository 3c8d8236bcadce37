import { Service } from '@angular/core';

/** Of a group of radios only one can be reached by keyboard, but each can be pressed. */
const controls = 'button, a, input, textarea, [role="radio"], [tabindex="0"]';

/**
 * Knows since when one control alone was used: who answered an alert meanwhile, or corrected a field, means the next press.
 * After an error the field has the focus already, so that people type into it without a press.
 */
@Service()
export class LastControl {
  since = -Infinity;
  private control?: EventTarget;

  constructor() {
    for (const use of ['click', 'input']) addEventListener(use, event => this.note(event), { capture: true });
  }

  private note(use: Event): void {
    const control = use.composedPath().find(part => part instanceof Element && part.matches(controls));
    if (!control || control === this.control) return;
    this.control = control;
    this.since = performance.now();
  }
}
