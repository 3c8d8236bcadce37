/*
 * Thanks the person for their feedback in a modal whose one button closes it.
 */
import { Component } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { ButtonComponent } from '../button/button.component';
import { ExperienceFrameComponent } from './experience-frame.component';

@Component({
  selector: 'app-user-experience-confirmation-modal',
  imports: [ButtonComponent, ExperienceFrameComponent],
  template: `
    <app-experience-frame heading="Thanks for your feedback">
      <p>
        Your feedback is valuable to us and we'll use it to make improvements. Thank you for taking the time to share
        your thoughts.
      </p>
      <zelvo-button expand="block" (onClick)="closeModal()">Done</zelvo-button>
    </app-experience-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class UserExperienceConfirmationModalComponent {
  /**
   * Set up once while the component is created; the Done button calls the function it returns, and
   * the template can reach it because it is protected rather than private.
   */
  protected readonly closeModal = injectCloseOwnModal();
}
