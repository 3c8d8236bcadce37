import { Component, input, output } from '@angular/core';
import type { EvaluatedWorker } from '@domains/assessments/assessment.service';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';

/** Who and what is evaluated, the questions, and the two ways on. */
@Component({
  selector: 'app-evaluation-frame',
  imports: [ButtonComponent, DialogFrameComponent, UserAvatarGqlComponent],
  template: `
    <app-dialog-frame isEdgeToEdge wayOut="close" [title]="heading()" [subtitle]="period()">
      @if (worker(); as worker) {
        <user-avatar-gql slot="start" [avatar]="worker.avatar" [name]="worker.displayName" />
      }
      <ng-content />
      <div class="buttons">
        <zelvo-button category="outline" expand="block" (onClick)="back.emit()">{{ backLabel() }}</zelvo-button>
        <zelvo-button expand="block" (onClick)="done.emit()">{{ doneLabel() }}</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
    user-avatar-gql {
      margin-inline: 1rem -0.25rem;
    }
    /* The cross brings room of its own, and the title needs it. */
    app-dialog-frame ::ng-deep ion-title {
      padding-inline-end: 0;
    }
  `,
})
export class EvaluationFrameComponent {
  readonly heading = input.required<string>();
  readonly worker = input<EvaluatedWorker>();
  /** When it was. */
  readonly period = input<string>();
  readonly backLabel = input('Back');
  readonly doneLabel = input('Submit');
  readonly back = output();
  readonly done = output();
}
