import { Component, inject } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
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
      <zelvo-button expand="block" (onClick)="overlays.closeModal()">Done</zelvo-button>
    </app-experience-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class UserExperienceConfirmationModalComponent {
  protected readonly overlays = inject(OverlaysService);
}
