import { Component, computed, input } from '@angular/core';
import type { ConfirmationPopoverProps } from '@core/overlays/base-page';
import { ButtonComponent } from '../button/button.component';
import { HeadingComponent } from '../heading/heading.component';

/** Asks a question whose answers act by themselves: a handler closes the popover, with or without a result. */
@Component({
  selector: 'app-confirmation-popover',
  imports: [ButtonComponent, HeadingComponent],
  template: `
    @let question = props();
    <section [class.success]="isDone()">
      <zelvo-heading
        color="purple-500"
        headingStyle="h2"
        [heading]="question.header.level || 'h2'"
        [icon]="question.header.icon"
        >{{ question.header.text }}</zelvo-heading
      >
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
  styleUrl: './confirmation-popover.component.scss',
})
export class ConfirmationPopoverComponent {
  readonly props = input.required<ConfirmationPopoverProps>();

  /** There is nothing to ask any more. */
  protected readonly isDone = computed(() => this.props().header.text.startsWith('Success'));
}
