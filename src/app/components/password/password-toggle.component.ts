import { Component, model } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { eyeOffOutline, eyeOutline } from 'ionicons/icons';

/** Stands at the end of a password field and shows or hides what was typed. */
@Component({
  selector: 'app-password-toggle',
  imports: [IonButton, IonIcon],
  template: `
    <ion-button fill="clear" aria-label="Show/hide" (click)="isHidden.set(!isHidden())">
      <ion-icon slot="start" [icon]="isHidden() ? eye : eyeOff" aria-hidden="true" />
      {{ isHidden() ? 'Show' : 'Hide' }}
    </ion-button>
  `,
})
export class PasswordToggleComponent {
  readonly isHidden = model.required<boolean>();
  protected readonly eye = eyeOutline;
  protected readonly eyeOff = eyeOffOutline;
}
