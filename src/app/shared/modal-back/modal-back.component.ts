import { Component, input } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@shared/icons/icon.component';

/** The way out of a modal, in its header. */
@Component({
  selector: 'app-modal-back',
  imports: [IonButton, IonIcon],
  template: `
    <ion-button fill="clear" shape="round" (click)="(leave() ?? closeModal)()">
      <ion-icon slot="icon-only" [name]="icon()" [attr.aria-label]="ariaLabel()" />
    </ion-button>
  `,
  styles: `
    ion-button {
      height: 3rem;
      min-width: min(3rem, 16vw);
      margin: 0;
      --color: var(--zv-purple-500);
      --padding-start: min(0.75rem, 4vw);
      --padding-end: min(0.75rem, 4vw);
    }
    ion-icon {
      width: min(1.5rem, 10vw);
      height: min(1.5rem, 10vw);
    }
  `,
})
export class ModalBackComponent {
  readonly icon = input('zv-arrow-ios-backward');
  readonly ariaLabel = input('back');
  /** What it does in place of closing the modal. */
  readonly leave = input<() => unknown>();

  protected readonly closeModal = injectCloseOwnModal();
}
