import { Component, input, signal } from '@angular/core';

let count = 0;

/** One step of a stepper. It stays alive while it is hidden, with all that was entered. */
@Component({
  selector: 'zelvo-stepper-step',
  template: '<ng-content />',
  host: {
    role: 'tabpanel',
    '[id]': "'stepper-step-' + stepId",
    '[attr.aria-labelledby]': "'stepper-header-' + stepId",
    '[class.stepper-step-active]': 'selected()',
    '[class.stepper-step-inactive]': '!selected()',
    '[attr.inert]': "selected() ? null : ''",
  },
  styles: `
    :host {
      display: block;
      transition: transform 0.2s ease-in;
    }
    :host(.stepper-step-inactive) {
      height: 0;
      overflow: hidden;
      transform: translateX(100%);
    }
    :host(.no-animation),
    :host-context(.no-animation) {
      transition: none;
    }
  `,
})
export class StepperStepComponent {
  readonly title = input('');
  readonly tab = input.required<string>();
  readonly completed = input(false);

  readonly stepId = count++;
  readonly selected = signal(false);
  /** It has been shown at least once. */
  readonly viewed = signal(false);

  set active(isActive: boolean) {
    this.selected.set(isActive);
    if (isActive) this.viewed.set(true);
  }
}
