import { Component, input } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';

/** The frame of a full-page dialog: the way out at the end of its header, the buttons below, the main one last. */
@Component({
  selector: 'app-dialog-frame',
  imports: [IonButtons, IonContent, IonFooter, IonHeader, IonToolbar],
  template: `
    <ion-header class="ion-no-border">
      <ion-toolbar [color]="color()">
        <ion-buttons slot="end"><ng-content select="app-modal-back, [slot=end]" /></ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding" [color]="color()">
      <!-- Focusable, so that it scrolls by keyboard. -->
      <div class="column" tabindex="0"><ng-content /></div>
    </ion-content>
    <ion-footer>
      <div class="buttons"><ng-content select="zelvo-button[footer]" /></div>
    </ion-footer>
  `,
  styles: `
    :host {
      display: contents;
    }
    .column {
      max-width: 40rem;
      margin: 0 auto;
    }
  `,
})
export class DialogFrameComponent {
  readonly color = input('white-0');
}
