import { Component } from '@angular/core';
import { BasePage } from '@core/overlays/base-page';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';

@Component({
  selector: 'app-application-tips-modal',
  imports: [
    ButtonComponent,
    HeadingComponent,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonToolbar,
    ModalBackComponent,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><app-modal-back icon="zv-close" ariaLabel="close" /></ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding">
      <zelvo-heading heading="h3" headingStyle="h2">Application tips</zelvo-heading>
      <ol>
        @for (tip of tips; track tip) {
          <li>{{ tip }}</li>
        }
      </ol>
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <div class="buttons"><zelvo-button expand="block" (onClick)="closeModal()">OK, got it</zelvo-button></div>
      </ion-toolbar>
    </ion-footer>
  `,
  styles: `
    :host {
      display: contents;
    }
    ol {
      max-width: 38rem;
      padding-inline-start: 1.5rem;
    }
    li {
      margin-bottom: 0.75rem;
      padding-inline-start: 0.5rem;
    }
  `,
})
export class ApplicationTipsModalComponent extends BasePage {
  protected readonly tips = [
    'Apply to jobs promptly and aim to be among the first 8 applicants.',
    'Address the client by name.',
    'Let the client know when you are available.',
    'Suggest possible next steps in your application, such as offering a meet and greet.',
    "Tailor your application to show you understand the client's job requirements.",
  ];

  constructor() {
    super('ApplicationTipsModalComponent');
  }
}
