import { Component, input } from '@angular/core';
import { defineCustomElement } from '@ionic/core/components/ion-icon.js';

/**
 * The icon element that the kit's fields and buttons bring along. The kit's own wrapper for Angular brings a second one.
 */
@Component({
  selector: 'ion-icon',
  template: '<ng-content />',
  host: { '[attr.name]': 'name()', '[attr.color]': 'color()' },
})
export class IonIcon {
  readonly name = input<string>();
  readonly color = input<string>();

  constructor() {
    defineCustomElement();
  }
}
