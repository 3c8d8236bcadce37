import { Component, input } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ModalBackComponent } from '../modal-back/modal-back.component';
import { QuietNoticeComponent } from './quiet-notice.component';

/** Stands where a feature's modal will be. */
@Component({
  selector: 'app-quiet-modal',
  imports: [IonButtons, IonContent, IonHeader, IonTitle, IonToolbar, ModalBackComponent, QuietNoticeComponent],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><app-modal-back icon="zv-close" ariaLabel="close" /></ion-buttons>
        <ion-title
          ><h1>{{ title() }}</h1></ion-title
        >
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding"><app-quiet-notice /></ion-content>
  `,
  // The modal lays out what stands in the feature's own component.
  styles: ':host { display: contents; }',
})
export class QuietModalComponent {
  readonly title = input.required<string>();
}
