import { Component, input, output } from '@angular/core';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';

/** What is evaluated, the questions, and the two ways on. */
@Component({
  selector: 'app-evaluation-frame',
  imports: [ButtonComponent, DialogFrameComponent],
  template: `
    <app-dialog-frame isEdgeToEdge wayOut="close" [title]="heading()" [subtitle]="period()">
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
