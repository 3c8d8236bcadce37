import { Component, input } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { HeadingComponent } from '../heading/heading.component';
import { ModalBackComponent } from '../modal-back/modal-back.component';

/** What the modals of the feedback flow have in common: a way out, a heading, and room for the rest. */
@Component({
  selector: 'app-experience-frame',
  imports: [HeadingComponent, IonButtons, IonContent, IonHeader, IonToolbar, ModalBackComponent],
  template: `
    <ion-header class="ion-no-border">
      <ion-toolbar>
        <ion-buttons slot="end">
          <app-modal-back icon="zv-close" ariaLabel="close" />
        </ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding">
      <zelvo-heading heading="h2">{{ heading() }}</zelvo-heading>
      <ng-content />
    </ion-content>
  `,
  styles: `
    :host {
      display: contents;
    }
    zelvo-heading {
      margin-top: 0;
    }
    :host ::ng-deep zelvo-button + zelvo-button {
      margin-top: 0.5rem;
    }
  `,
})
export class ExperienceFrameComponent {
  readonly heading = input.required<string>();
}
