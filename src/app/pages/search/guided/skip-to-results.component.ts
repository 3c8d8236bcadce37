import { Component, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonIcon } from '@shared/icons/icon.component';

@Component({
  selector: 'app-skip-to-results',
  imports: [IonButton, IonButtons, IonIcon],
  template: `
    <ion-buttons>
      <ion-button (click)="skip.emit()">
        Skip to results<ion-icon slot="end" name="arrow-forward" aria-hidden="true" />
      </ion-button>
    </ion-buttons>
  `,
  styles: 'ion-button { --color: var(--zv-purple-400); }',
})
export class SkipToResultsComponent {
  readonly skip = output();
}
