import { Component, computed, input, signal } from '@angular/core';
import { defineCustomElement } from '@ionic/core/components/ion-icon.js';
import { once } from '@core/util/once';

const areDrawn = signal(false);

/** All drawings come in one file: the first screen does without any, and the others would ask for a dozen each. */
export const loadDrawings = once(async () => {
  const { registerIcons } = await import('./register-icons');
  registerIcons();
  areDrawn.set(true);
});

/**
 * The icon element that the kit's fields and buttons bring along. The kit's own wrapper for Angular brings a second one,
 * with a runtime that weighs more than a screen.
 */
@Component({
  selector: 'ion-icon',
  template: '<ng-content />',
  host: { '[attr.name]': 'shownName()', '[attr.color]': 'color()' },
})
export class IonIcon {
  readonly name = input<string>();
  readonly color = input<string>();

  /** The element looks for a drawing once a name, and remembers that there was none. */
  protected readonly shownName = computed(() => (areDrawn() ? this.name() : undefined));

  constructor() {
    defineCustomElement();
    loadDrawings().catch(failure => console.error('Icons stay away until another one comes:', failure));
  }
}
