import { Component, input } from '@angular/core';
import type { ConfirmationPopoverProps } from '@core/overlays/base-page';
import { ButtonComponent } from '../button/button.component';
import { HeadingComponent } from '../heading/heading.component';

/** Asks a question whose answers act by themselves: a handler closes the popover, with or without a result. */
@Component({
  selector: 'app-confirmation-popover',
  imports: [ButtonComponent, HeadingComponent],
  template: `
    @let question = props();
    <section>
      <zelvo-heading [heading]="question.header.level || 'h2'" [icon]="question.header.icon">{{
        question.header.text
      }}</zelvo-heading>
      @for (paragraph of question.description; track $index) {
        <p>{{ paragraph }}</p>
      }
    </section>
    <div class="buttons">
      @for (button of question.buttons; track $index) {
        <zelvo-button expand="block" [category]="button.type || 'orange-500'" (onClick)="button.handler($event)">{{
          button.text
        }}</zelvo-button>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
      padding: var(--ion-padding);
      color: var(--zv-grey-500);
    }
    zelvo-heading {
      margin-top: 0;
    }
  `,
})
export class ConfirmationPopoverComponent {
  readonly props = input.required<ConfirmationPopoverProps>();
}
