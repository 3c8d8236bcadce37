import { Component, input } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { ButtonComponent } from '../button/button.component';

/** The way out of a modal, in its header. */
@Component({
  selector: 'app-modal-back',
  imports: [ButtonComponent],
  template: `
    <zelvo-button
      category="icon-only"
      color="purple-500"
      [ariaLabel]="ariaLabel()"
      [icon]="icon()"
      (onClick)="(leave() ?? closeModal)()"
    />
  `,
})
export class ModalBackComponent {
  readonly icon = input('zv-arrow-ios-backward');
  readonly ariaLabel = input('back');
  /** What it does in place of closing the modal. */
  readonly leave = input<() => unknown>();

  protected readonly closeModal = injectCloseOwnModal();
}
