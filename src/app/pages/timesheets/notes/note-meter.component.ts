import { Component, computed, input } from '@angular/core';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import type { NoteStrength } from './note-strength';

const colours: Record<NoteStrength['category'], string> = {
  '': 'red-500',
  moderate: 'orange-400',
  strong: 'green-500',
};

/** The bar under a text that shows how far it has got. Its words stand below the field, for everybody. */
@Component({
  selector: 'app-note-meter',
  imports: [IonProgressBar],
  template: `<ion-progress-bar aria-hidden="true" [color]="colour()" [value]="strength().percentage" />`,
  styles: `
    :host {
      display: block;
      overflow: hidden;
      border-radius: 0 0 0.3125rem 0.3125rem;
    }
    ion-progress-bar {
      height: 0.375rem;
    }
  `,
})
export class NoteMeterComponent {
  readonly strength = input.required<NoteStrength>();
  protected readonly colour = computed(() => colours[this.strength().category]);
}
