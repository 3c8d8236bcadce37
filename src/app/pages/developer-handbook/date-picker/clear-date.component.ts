/*
 * Lays a button over the lower right of the positioned element around it and reports taps through
 * `clear`, leaving the clearing to whoever listens. The host is 18px wide and the button reaches
 * 13px beyond each side, so fingers get 18 + 2 × 13 = 44px.
 */
import { Component, output } from '@angular/core';
import { IonIcon } from '@shared/icons/icon.component';

/** Lies over the end of a date field. */
@Component({
  selector: 'app-clear-date',
  imports: [IonIcon],
  template: `
    <button type="button" aria-label="Clear the date" (click)="clear.emit()">
      <ion-icon name="close-circle" class="clearButton" aria-hidden="true" />
    </button>
  `,
  styles: `
    :host {
      position: absolute;
      right: 8px;
      bottom: 30%;
      z-index: 5;
      width: 18px;
      height: 18px;
    }
    :host-context(ion-item) {
      bottom: 12px;
    }
    /* Larger than its sign, for fingers. */
    button {
      position: absolute;
      inset: -13px;
      padding: 13px;
      background: none;
    }
    ion-icon {
      display: block;
      color: #a9a9a9;
      font-size: 18px;
    }
  `,
})
export class ClearDateComponent {
  readonly clear = output();
}
