import { booleanAttribute, Component, input } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ModalBackComponent } from '../modal-back/modal-back.component';

/**
 * The frame of a dialog that fills the screen. One with a title leads back from there; one without begins with a heading
 * of its own and has a cross. What carries the class `buttons` stands in the footer.
 */
@Component({
  selector: 'app-dialog-frame',
  imports: [IonButtons, IonContent, IonFooter, IonHeader, IonTitle, IonToolbar, ModalBackComponent],
  template: `
    <ion-header [class.ion-no-border]="!title()">
      <ion-toolbar [color]="color()">
        @if (title(); as text) {
          <ion-buttons slot="start"><app-modal-back [leave]="leave()" /></ion-buttons>
          <ion-title
            ><h1>{{ text }}</h1></ion-title
          >
        } @else {
          <ion-buttons slot="end"><app-modal-back icon="zv-close" ariaLabel="close" [leave]="leave()" /></ion-buttons>
        }
      </ion-toolbar>
    </ion-header>
    <ion-content [class.ion-padding]="!isEdgeToEdge()" [color]="color()">
      <!-- Focusable, so that it scrolls by keyboard. -->
      <div tabindex="0"><ng-content /></div>
    </ion-content>
    <ion-footer><ng-content select=".buttons" /></ion-footer>
  `,
  styles: `
    :host {
      display: contents;
    }
    ion-footer:empty {
      display: none;
    }
  `,
})
export class DialogFrameComponent {
  readonly title = input<string>();
  readonly color = input('white-0');
  readonly isEdgeToEdge = input(false, { transform: booleanAttribute });
  /** What the way out does in place of closing the dialog. */
  readonly leave = input<() => unknown>();
}
