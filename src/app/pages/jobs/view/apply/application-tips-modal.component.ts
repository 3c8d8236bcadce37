/*
 * Shows a worker fixed advice on writing an application, in a dialog that closes itself.
 * `JobResponse` imports it on demand and queues it.
 */
import { Component } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';

/**
 * The host has `display: contents`, so it makes no box of its own and the dialog frame is laid out
 * as if it stood directly in the modal.
 */
@Component({
  selector: 'app-application-tips-modal',
  imports: [ButtonComponent, DialogFrameComponent, HeadingComponent],
  template: `
    <app-dialog-frame>
      <zelvo-heading heading="h3" headingStyle="h2">Application tips</zelvo-heading>
      <ol>
        @for (tip of tips; track tip) {
          <li>{{ tip }}</li>
        }
      </ol>
      <div class="buttons">
        <zelvo-button expand="block" (onClick)="closeModal()">OK, got it</zelvo-button>
      </div>
    </app-dialog-frame>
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
export class ApplicationTipsModalComponent {
  /**
   * Has to be made in an initialiser, where injection is possible; the button calls the result
   * later.
   */
  protected readonly closeModal = injectCloseOwnModal();
  /**
   * The order gives the numbers of the list. Each text is also its own tracking key, so no two may
   * be alike.
   */
  protected readonly tips = [
    'Apply to jobs promptly and aim to be among the first 8 applicants.',
    'Address the client by name.',
    'Let the client know when you are available.',
    'Suggest possible next steps in your application, such as offering a meet and greet.',
    "Tailor your application to show you understand the client's job requirements.",
  ];
}
