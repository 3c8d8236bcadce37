/*
 * Shows the back button of modals in two sample headers, and opens a real modal on request. The
 * samples live in the template; the button at the end calls openExample, which hands a component
 * class to the overlay service.
 */
import { Component, inject } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { SharedModule } from '@shared/shared.module';
import { FrameExampleComponent } from './frame-example.component';

/**
 * The first sample relies on the component's defaults, and the second sets icon and ariaLabel
 * together, because a label made for the default arrow wouldn't fit another icon.
 */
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
    <p>
      <code>app-dialog-frame</code> brings it along, with the whole frame of a dialog; a page has
      <code>app-page-header</code>.
    </p>
    <zelvo-button category="outline" (onClick)="openExample()">Show all that they bear</zelvo-button>
  `,
  styles: `
    ion-header {
      margin-bottom: 1rem;
    }
  `,
})
export default class ModalBackSection {
  private readonly overlays = inject(OverlaysService);

  /**
   * The template doesn't wait for this promise. It settles with the service's call, whose result
   * is dropped, and an error from there passes on as a rejection.
   */
  protected async openExample(): Promise<void> {
    // The modal gets the class itself and not a tag in the template, which is why
    // FrameExampleComponent isn't in the imports list above.
    await this.overlays.modal({ component: FrameExampleComponent, cssClass: 'fullpage-modal' });
  }
}
