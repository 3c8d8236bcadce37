import { Component, input, output } from '@angular/core';
import { IonIcon } from '@shared/icons/icon.component';
import type { StepperStepComponent } from './stepper-step.component';

export interface TabClick {
  event: Event;
  index: number;
}

/** The steps of a stepper by number and name. */
@Component({
  selector: 'zelvo-stepper-header',
  imports: [IonIcon],
  template: `
    <div class="stepper-header" role="tablist">
      @for (step of stepperSteps(); track step.stepId) {
        @let isDone = step.completed();
        @let isSelected = step.selected();
        <button
          type="button"
          role="tab"
          [attr.aria-controls]="'stepper-step-' + step.stepId"
          [attr.aria-selected]="isSelected"
          [class.selected]="isSelected"
          [class.tab-completed]="isDone"
          [disabled]="disabled() && !isDone && !isSelected"
          (click)="tabClick.emit({ event: $event, index: $index })"
        >
          <span class="marker" aria-hidden="true">
            @if (isDone && !isSelected) {
              <ion-icon name="zv-checkmark" />
            } @else {
              {{ $index + 1 }}
            }
          </span>
          <span [id]="'stepper-header-' + step.stepId">
            @if (isDone) {
              <span class="screen-reader-only">Editable</span>
            }
            {{ step.title() }}
          </span>
        </button>
      }
    </div>
  `,
  styleUrl: './stepper-header.component.scss',
})
export class StepperHeaderComponent {
  /** Steps that can't be reached yet don't react. */
  readonly disabled = input(false);
  readonly stepperSteps = input<readonly StepperStepComponent[]>([]);
  readonly tabClick = output<TabClick>();
}
