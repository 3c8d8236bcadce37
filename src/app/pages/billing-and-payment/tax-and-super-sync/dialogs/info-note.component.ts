import { Component } from '@angular/core';
import { IonIcon } from '@shared/icons/icon.component';

@Component({
  selector: 'app-info-note',
  imports: [IonIcon],
  template: `<ion-icon aria-hidden="true" name="zv-info-fill" />
    <div><ng-content /></div>`,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 0.25rem 0.625rem;
      margin-block: 1rem;
      padding: 0.75rem;
      border-radius: 0.5rem;
      background: var(--zv-blue-50);
    }
    ion-icon {
      flex: none;
      width: 1.5rem;
      height: 1lh;
      color: var(--zv-blue-500);
    }
    div {
      flex: 1 1 9rem; /* below the icon where words would break */
      min-width: 0;
    }
  `,
})
export class InfoNoteComponent {}
