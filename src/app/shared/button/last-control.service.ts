import { Service } from '@angular/core';

const controls = 'button, a, input, textarea, [tabindex="0"]';

/** Knows since when all presses were on one control: who answered an alert meanwhile means the next press. */
@Service()
export class LastControl {
  since = -Infinity;
  private control?: EventTarget;

  constructor() {
    addEventListener('click', press => this.note(press), { capture: true });
  }

  private note(press: Event): void {
    const control = press.composedPath().find(part => part instanceof Element && part.matches(controls));
    if (!control || control === this.control) return;
    this.control = control;
    this.since = performance.now();
  }
}
