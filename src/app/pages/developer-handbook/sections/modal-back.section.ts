import { Component } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { SharedModule } from '@shared/shared.module';

@Component({
  selector: 'app-modal-back-section',
  imports: [IonButtons, IonHeader, IonToolbar, SharedModule],
  template: `
    <p>
      A modal closes by a call of its <strong><code>dismiss()</code></strong
      >. This component makes that call: add <code>app-modal-back</code> where the button is to show.
    </p>
    <p>In the header of a page it looks like this:</p>
    <ion-header role="presentation">
      <ion-toolbar>
        <ion-buttons slot="start"><app-modal-back /></ion-buttons>
      </ion-toolbar>
    </ion-header>
    <p>
      <code>[icon]</code> takes another icon, such as <code>zv-close</code> in place of
      <code>zv-arrow-ios-backward</code>.
    </p>
    <p>With an icon of your own, give it an <code>[ariaLabel]</code> of its own, too.</p>
    <ion-header role="presentation">
      <ion-toolbar>
        <ion-buttons slot="start"><app-modal-back icon="zv-close" ariaLabel="close" /></ion-buttons>
      </ion-toolbar>
    </ion-header>
  `,
  styles: `
    ion-header {
      margin-bottom: 1rem;
    }
  `,
})
export default class ModalBackSection {}
