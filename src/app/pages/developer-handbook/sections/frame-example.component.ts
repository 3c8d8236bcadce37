import { Component, signal } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import { injectCloseOwnModal } from '@core/overlays/own-modal';

/** All that the frame of a dialog bears, with the header of a page below it, which bears the same. */
@Component({
  selector: 'app-frame-example',
  imports: [ButtonComponent, DialogFrameComponent, IonButtons, PageHeaderComponent],
  template: `
    <app-dialog-frame title="A dialog" subtitle="Its second line" [isLoading]="isLoading()">
      <ion-buttons slot="end"
        ><zelvo-button category="header-detailed" (onClick)="toggle()">Load</zelvo-button></ion-buttons
      >
      <p below class="ion-padding-horizontal">What belongs to the header stands under it.</p>
      <app-page-header title="A page" subtitle="Its second line" [isLoading]="isLoading()" [leave]="closeModal">
        <ion-buttons slot="end"
          ><zelvo-button category="header-detailed" (onClick)="toggle()">Load</zelvo-button></ion-buttons
        >
        <p below class="ion-padding-horizontal">What belongs to the header stands under it.</p>
      </app-page-header>
      <div class="buttons">
        <zelvo-button category="outline" expand="block" (onClick)="closeModal()">Cancel</zelvo-button>
        <zelvo-button expand="block" (onClick)="closeModal()">Save</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
})
export class FrameExampleComponent {
  protected readonly closeModal = injectCloseOwnModal();
  protected readonly isLoading = signal(true);

  protected toggle(): void {
    this.isLoading.update(isLoading => !isLoading);
  }
}
