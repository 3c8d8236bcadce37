import { Component, model } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@shared/icons/icon.component';

/** Stands at the end of a password field and shows or hides what was typed. */
@Component({
  selector: 'app-password-toggle',
  imports: [IonButton, IonIcon],
  template: `
    <ion-button fill="clear" aria-label="Show/hide" (click)="isHidden.set(!isHidden())">
      <ion-icon slot="start" aria-hidden="true" [name]="isHidden() ? 'eye-outline' : 'eye-off-outline'" />
      {{ isHidden() ? 'Show' : 'Hide' }}
    </ion-button>
  `,
  styles: `
    ion-button {
      min-height: 2.75rem;
      margin: 0;
      --color: var(--zv-grey-500);
      --padding-start: 0.5rem;
      --padding-end: 0;
      font-size: 1rem;
      font-weight: 400;
    }
  `,
})
export class PasswordToggleComponent {
  readonly isHidden = model.required<boolean>();
}
