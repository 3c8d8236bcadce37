import { Component, input } from '@angular/core';
import { DialogFrameComponent } from '../dialog-frame/dialog-frame.component';
import { HeadingComponent } from '../heading/heading.component';

/** What the modals of the feedback flow have in common: a way out, a heading, and room for the rest. */
@Component({
  selector: 'app-experience-frame',
  imports: [DialogFrameComponent, HeadingComponent],
  template: `
    <app-dialog-frame>
      <zelvo-heading heading="h2">{{ heading() }}</zelvo-heading>
      <ng-content />
    </app-dialog-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
    zelvo-heading {
      margin-top: 0;
    }
    :host ::ng-deep zelvo-button + zelvo-button {
      margin-top: 0.5rem;
    }
  `,
})
export class ExperienceFrameComponent {
  readonly heading = input.required<string>();
}
