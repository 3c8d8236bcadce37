import { Component, input, output } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';

/** The frame of a decision about a Last Minute job. What carries `slot="answer"` stands in place of `yes`. */
@Component({
  selector: 'app-last-minute-dialog',
  imports: [ButtonComponent, IonButtons, IonContent, IonFooter, IonHeader, IonTitle, IonToolbar, ModalBackComponent],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><app-modal-back /></ion-buttons>
        <ion-title><h1>Last Minute job</h1></ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding">
      <ng-content select="[slot=picture]" />
      @if (heading()) {
        <h2 class="h1">{{ heading() }}</h2>
      }
      <ng-content />
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <div class="buttons">
          <zelvo-button category="outline" expand="block" (onClick)="close()">{{ no() }}</zelvo-button>
          @if (yes(); as label) {
            <zelvo-button expand="block" (onClick)="agreed.emit()">{{ label }}</zelvo-button>
          }
          <ng-content select="[slot=answer]" />
        </div>
      </ion-toolbar>
    </ion-footer>
  `,
  styles: ':host { display: contents; }',
})
export class LastMinuteDialogComponent {
  protected readonly close = injectCloseOwnModal();

  readonly heading = input<string>();
  readonly no = input.required<string>();
  readonly yes = input<string>();
  readonly agreed = output();
}
