import { Component, input, output } from '@angular/core';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';

/** What is evaluated, the questions, and the two ways on. What is marked with `above` stands before it all. */
@Component({
  selector: 'app-evaluation-frame',
  imports: [ButtonComponent, DialogFrameComponent, HeadingComponent, IonIcon],
  template: `
    <app-dialog-frame isEdgeToEdge>
      <ng-content select="[above]" />
      <div class="ion-padding-horizontal">
        <zelvo-heading class="first" heading="h1" headingStyle="h2">{{ heading() }}</zelvo-heading>
        @if (period(); as text) {
          <div class="fact">
            <ion-icon name="zv-calendar-line" aria-hidden="true" />
            <div>{{ text }}</div>
          </div>
        }
      </div>
      <ng-content />
      <div class="buttons">
        <zelvo-button category="outline" expand="block" (onClick)="back.emit()">{{ backLabel() }}</zelvo-button>
        <zelvo-button expand="block" (onClick)="done.emit()">{{ doneLabel() }}</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
  styles: ':host { display: contents; }',
})
export class EvaluationFrameComponent {
  readonly heading = input.required<string>();
  /** When it was. */
  readonly period = input<string>();
  readonly backLabel = input('Back');
  readonly doneLabel = input('Submit');
  readonly back = output();
  readonly done = output();
}
